/*
 * Runs the glutton's behaviour and turns it into poses for GluttonFigure. Events such as
 * OnItemInserted and OnIconExit begin a short act; Tick ends acts by time and schedules idle
 * waves, and Pose computes the whole pose from the clock, the act and the flags. Acts take
 * precedence over watching or being offered food, which comes before envy, and that before
 * digesting. Callers steer him between acts through Watched and Envied.
 */
using System.Numerics;

namespace Fellcwright;

/// <summary>The glutton himself: he wants, waits, chews, refuses and thanks. He lives where he is shown, whether anybody feeds him or not.</summary>
public sealed class GluttonyCharacterBehaviour : Component
{
    private const double SecondsOfWave = 1.3;
    private const double SecondsOfChewing = 0.9;
    private const double SecondsOfThanks = 1.1;
    private const double SecondsOfGrief = 1.4;

    private static readonly Random _random = new();

    /// <summary>Seconds between two waves.</summary>
    internal Vector2 _minTimeWave = new(4, 16);

    private readonly GluttonFigure _figure = new() { CatchesPointer = false };
    /// <summary>
    /// He is posed at this pace while something happens, and at the calmer one below when he only
    /// breathes.
    /// </summary>
    private Pace _pace = new(24);
    private Pace _calm = new(8);
    private Act _act;
    private double _actStart;
    /// <summary>
    /// Bite sounds already played in the current act; Begin sets it back to 0.
    /// </summary>
    private int _bites;
    private double _nextBlink;
    private double _nextGlance;
    private Vector2 _glance;
    /// <summary>
    /// Null means that the next wait has still to be drawn.
    /// </summary>
    private float? _timeBeforeWave;
    private float _currentTime;
    /// <summary>
    /// The lasting state of digesting, taken from the backend. It is separate from Act.Chew, the
    /// short act after a feeding.
    /// </summary>
    private bool _isChewing;
    private bool _isHoldingFood;

    private enum Act
    {
        Nothing,
        Wave,
        Chew,
        Thank,
        Grieve,
    }

    /// <summary>A point of the whole picture that his eyes follow, such as food on its way.</summary>
    internal Vector2? Watched { get; set; }

    /// <summary>Where somebody carries off what he would have liked. He looks after it, and is sad.</summary>
    internal Func<Vector2>? Envied { get; set; }

    /// <summary>On the whole picture.</summary>
    internal Vector2 Mouth => Vector2.Transform(new Vector2(_figure.Box.ActualSize.X / 2, GluttonFigure.MouthPlace.Y * _figure.Box.ActualSize.Y), _figure.Box.ToWorld);

    internal SceneObject Create(float height) =>
        new SceneObject("Glutton", _figure, this).Size(GluttonFigure.Width / GluttonFigure.Height * height, height);

    public void OnClick()
    {
        var gluttony = GameManager.Backend.Gluttony;
        if (!gluttony.IsMinimumLevelReached)
            AlertManager.Show("REQUAIRED_LEVEL", Gluttony.Config.MinimumLevel);
        else if (GameMaster.PopupManager.IsOpened(PopAbleType.Gluttony))
            Wave();
        else
            Screens.Open(PopAbleType.Gluttony);
    }

    public void OnRefreshed()
    {
        var gluttony = GameManager.Backend.Gluttony;
        // Digesting covers only the time between start and finish; before and after it he idles.
        _isChewing = gluttony.IsStarted && !gluttony.IsFinished;
        _figure.Fullness = gluttony.InsertProgress;
    }

    /// <summary>Something to eat is held out to him.</summary>
    public void OnIconEntered() => _isHoldingFood = true;

    /// <summary>He got it.</summary>
    public void OnItemInserted()
    {
        _isHoldingFood = false;
        Begin(Act.Chew);
    }

    /// <summary>He got nothing.</summary>
    public void OnIconExit()
    {
        // OnItemInserted clears the flag, so an exit that follows a successful feeding brings no
        // grief.
        if (!_isHoldingFood)
            return;
        _isHoldingFood = false;
        Begin(Act.Grieve);
    }

    internal void Wave()
    {
        // A wave gives way to whatever act is running, whereas chewing and grief replace it
        // through Begin.
        if (_act == Act.Nothing)
            Begin(Act.Wave);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnGluttonyRefreshed, OnRefreshed);
        // Events raised while he was disabled may have been missed, so the state is read afresh.
        // Leftover acts and flags are dropped before the first pose is set.
        OnRefreshed();
        (_act, _isHoldingFood, Watched) = (Act.Nothing, false, null);
        Pose();
    }

    protected override void OnUpdate()
    {
        // Runs on every update, so acts end and waits count on time even when no new pose is due.
        Tick();
        // When nothing happens to him, he only breathes.
        if (_act == Act.Nothing && !_isHoldingFood && Watched == null ? _calm.IsDue() : _pace.IsDue())
            Pose();
    }

    private void Tick()
    {
        var now = Time.UnscaledNow;
        if (_act != Act.Nothing && now - _actStart > LengthOf(_act))
        {
            // Chewing leads on to thanks; the other acts end in idling.
            if (_act == Act.Chew)
                Begin(Act.Thank);
            else
                _act = Act.Nothing;
        }

        if (_timeBeforeWave == null)
        {
            _currentTime = 0;
            // Both divisions are in whole numbers: with 4 and 16, Next gives 400 to 1599, and the
            // wait comes out as 4 to 15 full seconds.
            _timeBeforeWave = _random.Next((int)_minTimeWave.X * 100, (int)_minTimeWave.Y * 100) / 100;
            return;
        }

        _currentTime += Time.UnscaledDelta;
        if (_currentTime < _timeBeforeWave)
            return;
        // Cleared even if he is too busy to wave, so a missed wave is not made up for but waits
        // for a new draw.
        _timeBeforeWave = null;
        if (!_isHoldingFood && !_isChewing)
            Wave();
    }

    private static double LengthOf(Act act) => act switch
    {
        Act.Wave => SecondsOfWave,
        Act.Chew => SecondsOfChewing,
        Act.Thank => SecondsOfThanks,
        _ => SecondsOfGrief,
    };

    private void Begin(Act act)
    {
        (_act, _actStart) = (act, Time.UnscaledNow);
        _bites = 0;
    }

    private void Pose()
    {
        var now = Time.UnscaledNow;
        var since = (float)(now - _actStart);
        var breath = MathF.Sin((float)(now / 3.4 % 1 * Math.Tau));
        // One breath takes 3.4 s. Breath takes whole steps from -2 to 2 and the arms half degrees
        // from -4 to 4, so neighbouring moments often share a pose.
        var pose = new GluttonPose { Breath = (int)MathF.Round(breath * 2), Look = InPixels(Look(now)), LeftArm = MathF.Round(8 * breath) / 2 };
        pose.RightArm = -pose.LeftArm;
        if (now > _nextBlink)
        {
            // Eyes stay shut for about 0.13 s, then the next blink is set 1.8 to 5.8 s ahead. The
            // acts below may override the lids.
            pose.Lids = GluttonLids.Closed;
            if (now > _nextBlink + 0.13)
                _nextBlink = now + 1.8 + (4 * _random.NextDouble());
        }

        switch (_act)
        {
            case Act.Wave:
                // Three swings in 1.3 s, between -30 and 14 degrees.
                pose.RightArm = -8 + (22 * MathF.Sin(since * 3 / (float)SecondsOfWave * MathF.Tau));
                pose.Look = new(0, 0.1f);
                pose.Squash = -0.012f * MathF.Sin(since / (float)SecondsOfWave * MathF.PI);
                break;
            case Act.Chew:
                var bites = since / (float)SecondsOfChewing * 3;
                Chew(ref pose, bites);
                // Bites run from 0 to 3 over 0.9 s, so the sound comes at about 0, 0.3 and 0.6 s.
                // The count keeps it from repeating on each pose within a bite.
                if (bites >= _bites && _bites < 3)
                {
                    _bites++;
                    AudioManagerBehaviour.PlayNpcCloudSwitch();
                }

                break;
            case Act.Thank:
                pose.Lids = GluttonLids.Closed;
                (pose.LeftArm, pose.RightArm) = (-14, -14);
                // Two hops of 30 within 0.7 s; Min then holds him on the ground for the rest of
                // the act. The squash is in step: flattest on landing, at 0.35 s, and stretched at
                // the top, at 0.175 s.
                pose.Hop = 30 * MathF.Abs(MathF.Sin(MathF.Min(1, since / 0.7f) * MathF.Tau));
                pose.Squash = since < 0.7f ? 0.03f * MathF.Cos(since / 0.35f * MathF.Tau) : 0;
                break;
            case Act.Grieve:
                (pose.Mouth, pose.Lids, pose.Look) = (GluttonMouth.Sad, GluttonLids.Sad, new(0, 0.8f));
                (pose.LeftArm, pose.RightArm) = (24, 24);
                pose.Squash = 0.03f * MathF.Min(1, since * 5);
                break;
            // The order of these guarded cases is the order of precedence; the first that holds
            // wins.
            case Act.Nothing when Watched != null || _isHoldingFood:
                pose.Lids = GluttonLids.Awake;
                // Food in flight keeps his mouth open. Food only held out lets it half close for
                // 0.3 s in every 1.6.
                pose.Mouth = Watched == null && now % 1.6 < 0.3 ? GluttonMouth.Half : GluttonMouth.Open;
                (pose.LeftArm, pose.RightArm) = (-10 + (7 * MathF.Sin((float)now * 9)), -10 + (7 * MathF.Cos((float)now * 9)));
                break;
            case Act.Nothing when Envied != null:
                (pose.Mouth, pose.Lids) = (GluttonMouth.Sad, GluttonLids.Sad);
                (pose.LeftArm, pose.RightArm) = (12, 12);
                break;
            case Act.Nothing when _isChewing:
                // A round of 5.2 s: four bites of 0.6 s, then 2.8 s of rest.
                Digest(ref pose, (float)(now % 5.2));
                break;
        }

        _figure.Pose = pose;
    }

    /// <summary>Now in one cheek, now in the other.</summary>
    private static void Chew(ref GluttonPose pose, float bites)
    {
        pose.Mouth = bites % 1 < 0.5f ? GluttonMouth.Left : GluttonMouth.Right;
        pose.Lids = GluttonLids.Awake;
        pose.Squash = 0.03f * MathF.Sin(bites * MathF.Tau);
    }

    /// <summary>A few bites, then a rest with closed eyes.</summary>
    private static void Digest(ref GluttonPose pose, float time)
    {
        (pose.LeftArm, pose.RightArm) = (30, 30);
        if (time < 2.4f)
            Chew(ref pose, time / 0.6f);
        else
            pose.Lids = GluttonLids.Closed;
    }

    /// <summary>Whoever hardly moves is not drawn anew.</summary>
    private static Vector2 InPixels(Vector2 look) => new(MathF.Round(8 * look.X) / 8, MathF.Round(8 * look.Y) / 8);

    private Vector2 Look(double now)
    {
        // Watched food comes before the envied thief. The offset is measured in 0.6 of his height,
        // its y is flipped because Look counts downwards, and anything longer than 1 is cut to 1,
        // so his pupils stay within their range.
        if ((Watched ?? Envied?.Invoke()) is { } point)
        {
            var way = (point - _figure.Box.WorldCenter) / (_figure.Box.ActualSize.Y * 0.6f);
            way = new Vector2(way.X, -way.Y);
            return way.Length() > 1 ? Vector2.Normalize(way) : way;
        }

        // With nothing to follow he keeps a random glance for 0.9 to 3.3 s before choosing
        // another.
        if (now > _nextGlance)
        {
            // Most often down, where the food is.
            _glance = _random.Next(3) == 0 ? new(1.4f * (_random.NextSingle() - 0.5f), -0.3f) : new(1.2f * (_random.NextSingle() - 0.5f), 0.75f);
            _nextGlance = now + 0.9 + (2.4 * _random.NextDouble());
        }

        return _glance;
    }
}
