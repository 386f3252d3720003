using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A soft light, and a hand beside it, on what somebody has just asked for: first on the way to the screen, then on the button there.
/// What is paid with taps has its light on the spark in the world, until it can be bought.
/// </summary>
internal sealed class GuidingLight : Component
{
    private const float Margin = 4;
    private const double SecondsBetweenLooks = 0.2;
    private const string World = "Tap Area";

    /// <summary>The light on the world: from so far it closes around the spark, and there it breathes.</summary>
    private const float WidestRing = 190;
    private const float Ring = 76;
    private const float RingAtTap = 84;
    private const float SecondsToClose = 0.6f;

    private const float HandSize = 56;
    private const float SecondsBetweenDips = 1.4f;
    private const float Dip = 12;
    private const float HandBegins = 0.2f;
    private const float HandIsThere = 0.7f;
    private const float DrawsBack = 20;
    private const float SecondsOfRespect = 1;

    private const float SecondsToMove = 0.45f;
    private const float SecondsOfBolt = 0.35f;

    /// <summary>A button that is lower than this has only the window's edge below it.</summary>
    private const float LowButtons = 110;

    private static readonly PerGame<List<GuidingLight>> All = new(static () => []);

    private readonly StoryLight _light;
    private readonly GuidingLight? _later;
    private readonly LightRing _ring = new() { CatchesPointer = false };
    private readonly SceneObject _ringObject;
    private readonly CanvasGroup _shine = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly SceneObject _hand = Look.Icon("point down", HandSize, "Hand").At(Anchor.Center);
    private readonly LightTrail _trail = new() { CatchesPointer = false };
    private Pace _pulse = new(20);
    private SceneObject? _target;
    private SceneObject? _last;
    private double _since;
    private double _lookAgainAt;
    private Vector2 _from;

    /// <param name="later">One thing at a time: while this one shines, the new one doesn't.</param>
    private GuidingLight(StoryLight light, GuidingLight? later)
    {
        (_light, _later) = (light, later);
        _ringObject = new SceneObject("Ring", _ring).At(Anchor.Center);
    }

    /// <summary>One of them asks for the player's attention.</summary>
    public static bool IsAnyShining => All.Value.Exists(static light => light._target != null);

    /// <summary>The player is shown that the world can be tapped.</summary>
    public static bool IsOnWorld => All.Value.Exists(static light => light._target is { } target && IsWorld(target));

    /// <summary>How far the player has come with the taps that he is being asked for, the last one included; none while nobody asks.</summary>
    public static float? ShareOfTaps => All.Value.Find(static light => light._target is { } target && IsWorld(target))?._light switch
    {
        { Until.NumberOfClicks: > 0 and var wanted } => GameManager.Player.NumberOfClicks / (float)wanted,
        { IsPaidByTaps: true, Until.RequiredResearches: [var first, ..] } when GameManager.Researches.GetById(first) is { } research =>
                 (float)(GameManager.Pocket.Jules.Amount / Math.Max(1, research.InventionCost)),
        _ => null,
    };

    private bool IsAnyLaterShining => _later != null && (_later._target != null || _later.IsAnyLaterShining);

    /// <summary>All lights of the story, over every screen.</summary>
    public static SceneObject CreateAll()
    {
        var all = new SceneObject("Lights", new Canvas()).Fill();
        GuidingLight? later = null;
        foreach (var light in GameMaster.ScriptableObjectConfigsManager.StoryLights.OrderByDescending(static light => light.StoryLine))
            all.Add((later = new GuidingLight(light, later)).Create());
        return all;
    }

    /// <summary>Whether this screen sells something that the player is just learning to pay with taps.</summary>
    public static bool IsPaidByTaps(PopAbleType screen) => All.Value.Exists(light => light._light.IsPaidByTaps && light._light.Screen == screen && light._target != null);

    protected override void OnEnable()
    {
        All.Value.Add(this);
        Listen(EventManager.OnEnergyAnimationLaunched, _ => PayOneTap());
    }

    protected override void OnDisable()
    {
        All.Value.Remove(this);
        _target = _last = null;
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow >= _lookAgainAt)
        {
            _lookAgainAt = Time.UnscaledNow + SecondsBetweenLooks;
            _target = FindTarget();
        }

        if (_target is not { IsActive: true })
        {
            _shine.Alpha = 0;
            _last = null;
            return;
        }

        if (_target != _last)
            Begin(_target);
        if (!_pulse.IsDue())
            return;
        var (middle, size) = PlaceOf(_target);
        var age = (float)(Time.UnscaledNow - _since);
        Box.Position = SceneObject.Parent!.Box.FromWorld(middle);
        if (IsWorld(_target))
            ShineOnWorld(age);
        else
            ShineOnButton(age, middle, size);
    }

    private SceneObject Create()
    {
        var light = new SceneObject("Light", _shine, this)
        {
            new SceneObject("Trail", _trail).Size(10, 10).At(Anchor.Center), _ringObject, _hand,
        }.At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f);
        var gate = new FeatureSceneObjectEnablerDisabler
        {
            _toEnableOnReqMet = [light], _showWhenPopupEnabled = true, _sideQuest = _light.IsSideQuest,
            _showRequirement = new Requirements { StoryLine = _light.StoryLine },
            _destroyRequirement = _light.Until ?? new Requirements { CustomStoryHelper = _light.StoryLine },
        };
        return new SceneObject($"After Story {_light.StoryLine}", gate, new NewRun(gate)) { light }.Fill();
    }

    /// <summary>The first steps have to be done again, and who still needed help with them needs it again.</summary>
    private sealed class NewRun(FeatureSceneObjectEnablerDisabler gate) : Component
    {
        protected override void OnCreate() => ListenAlways(EventManager.OnBigBangDone, gate.BeginAnew);
    }

    private void Begin(SceneObject target)
    {
        // From the spark the light itself goes on to the button.
        _from = _last != null && IsWorld(_last) && !IsWorld(target) ? PlaceOf(_last).Middle : default;
        _last = target;
        _since = Time.UnscaledNow;
        if (_from != default)
            _trail.Begin();
    }

    private void ShineOnWorld(float age)
    {
        var closing = 1 - Curves.EaseOut(Math.Clamp(age / SecondsToClose, 0, 1));
        var dip = 0.5f - (0.5f * MathF.Cos(age / SecondsBetweenDips * MathF.Tau));
        var radius = Ring + ((RingAtTap - Ring) * dip) + ((WidestRing - Ring) * closing);
        _shine.Alpha = Math.Min(1, age * 5);
        _ringObject.Size(2 * Ring, 2 * Ring);
        _ringObject.Box.Scale = new Vector2(radius / Ring);
        _ring.Corners = 2 * Ring;
        // Its finger ends at the ring, so that the spark can be seen. Who taps needs no advice for a moment.
        var coming = 1 - Curves.EaseOut(Math.Clamp((age - HandBegins) / (HandIsThere - HandBegins), 0, 1));
        var back = Time.UnscaledNow - Input.LastTap < SecondsOfRespect ? DrawsBack : 0;
        ShowHand(new Vector2(130 * coming, Ring + (HandSize / 2) - 2 + (150 * coming) + back + (Dip * (1 - dip))), isBelow: false, age > HandBegins);
    }

    private void ShineOnButton(float age, Vector2 middle, Vector2 size)
    {
        var wave = 0.5f + (0.5f * MathF.Sin((float)(Time.UnscaledNow / SecondsBetweenDips % 1) * MathF.Tau));
        var arrived = _from == default ? 1 : Math.Clamp(age / SecondsToMove, 0, 1);
        _trail.Show(_from == default ? default : SceneObject.Box.FromWorld(_from), age / SecondsToMove);
        _shine.Alpha = 0.6f + (0.4f * wave);
        _ringObject.Size(size.X + (2 * Margin), size.Y + (2 * Margin));
        _ringObject.Box.Scale = arrived < 0.6f ? default : new Vector2(1 + (0.5f * (1 - arrived)));
        _ring.Corners = 22;
        // From below it covers no other button; the lowest ones have none above them.
        var isBelow = middle.Y > LowButtons;
        var away = (size.Y / 2) + (HandSize / 2) + 2 + (10 * wave);
        ShowHand(new Vector2(isBelow ? 14 : 0, isBelow ? -away : away), isBelow, arrived == 1 && PointsIntoScreen);
    }

    /// <summary>Over a screen that has nothing to do with it, the hand would cover what the player uses: there the light is enough.</summary>
    private bool PointsIntoScreen => !GameMaster.PopupManager.IsAnythingOpened() || (_light.Screen is { } screen && GameMaster.PopupManager.IsOpened(screen));

    private void ShowHand(Vector2 place, bool isBelow, bool isShown)
    {
        _hand.ChangeActive(isShown);
        (_hand.Box.Position, _hand.Box.Rotation) = (new Vector2(MathF.Round(place.X), MathF.Round(place.Y)), isBelow ? 180 : 0);
    }

    /// <summary>While something is paid with taps, each tap flies into its button.</summary>
    private void PayOneTap()
    {
        if (_target == null || !IsWorld(_target) || !_light.IsPaidByTaps || _light.Screen is not { } screen || !GameMaster.PopupManager.IsOpened(screen)
            || FindNamed(Scenes.Root, _light.Button) is not { } button)
            return;
        var bolt = Look.Icon("jules", 40, "Bolt").At(Anchor.Center);
        SceneObject.Add(bolt);
        var way = SceneObject.Box.FromWorld(button.Box.WorldCenter);
        new TweenFloat(at =>
        {
            bolt.Box.Position = (way * at) + new Vector2(0, 4 * 90 * at * (1 - at));
            bolt.Box.Scale = new Vector2(1 - (0.3f * at));
        }, 0, 1) { Creator = this, Time = SecondsOfBolt, UnscaledTime = true, OnFinished = bolt.Destroy }.Play();
    }

    private SceneObject? FindTarget()
    {
        // Who knows the game from before was never told to go there.
        if (IsAnyLaterShining || FirstTapHint.IsShown || NpcsManager.IsAnybodySpeaking || GameManager.Player.DisplayedStories?.Contains(_light.StoryLine) != true)
            return null;
        // In a new run the first steps come first again.
        if (GameManager.StoryLine.GetById(_light.StoryLine) is { IsDue: false })
            return null;
        // Where nothing has to be pressed, he needs to be led only once.
        if (_light.Button.Length == 0 && GameManager.Player.DisplayedStoryHelpers?.Contains(_light.StoryLine) == true)
            return null;
        if (_light.Screen is { } screen && GameMaster.PopupManager.IsOpened(screen))
        {
            if (_light.Until == null || _light.Button.Length == 0)
                GameManager.Player.MarkCustomHelperAsDisplayed(_light.StoryLine);
            if (_light.Button.Length == 0)
                return null;
            // A page that is still coming has nothing to press yet.
            if (GameMaster.PopupManager.GetCurrentPopup<PopableObject>() is { CanvasGroup.IsInteractable: false })
                return _target is { } shone && IsWorld(shone) ? shone : null;
            if (Find(Scenes.Root, _light.Button) is { } button)
                return button;
            if (!_light.IsPaidByTaps || GameManager.Researches.IsInventing)
                return null;
            // The page may cover the spark: then the world glides up with it, or the page has to make room.
            WorldView.Current?.KeepSparkInSight();
            return Find(Scenes.Root, World)
                ?? (GameMaster.PopupManager.GetCurrentPopup<Tarvello.Project.Scripts.UI.MinimizablePopup>()?.SceneObject is { } page ? Find(page, "Handle") : null);
        }

        foreach (var step in _light.Way)
        {
            if (Find(Scenes.Root, step) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>What can be seen, whether it can be pressed or not.</summary>
    private static SceneObject? FindNamed(SceneObject above, string name)
    {
        foreach (var child in above.Children)
        {
            if (!child.IsActive)
                continue;
            if (child.IsNamed(name))
                return child;
            if (FindNamed(child, name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>What can be seen and pressed now.</summary>
    private static SceneObject? Find(SceneObject above, string name)
    {
        foreach (var child in above.Children)
        {
            if (!child.IsActive || child.Get<CanvasGroup>() is { Alpha: < 0.5f })
                continue;
            if (child.IsNamed(name) && ButtonOf(child) is { } button && CanBePressed(button))
                return button;
            if (Find(child, name) is { } found)
                return found;
        }

        return null;
    }

    private static SceneObject? ButtonOf(SceneObject named) => IsWorld(named) ? named
        : (named.GetInChildren<Control>(includeInactive: false).FirstOrDefault() ?? named.GetInParents<Control>()) is { CanInteract: true } control ? control.SceneObject : null;

    private static bool CanBePressed(SceneObject button)
    {
        for (var at = HitTest.Find(PlaceOf(button).Middle); at != null; at = at.Parent)
        {
            if (at == button)
                return true;
        }

        return false;
    }

    private static bool IsWorld(SceneObject target) => target.Get<ClickableAreaBehaviour>() != null;

    /// <summary>The world's light is where the spark is in this moment, however the world glides and grows.</summary>
    private static (Vector2 Middle, Vector2 Size) PlaceOf(SceneObject target) => !IsWorld(target) ? (target.Box.WorldCenter, target.Box.ActualSize)
        : (WorldView.Current is { } world ? world.PlaceOf(WorldView.Spark) : new Vector2(Screen.FreeWidth / 2, Screen.Size.Y - WorldView.Spark.Y), new Vector2(2 * Ring));

    /// <summary>The light on its way from the spark to the button: twelve sparks in an arc.</summary>
    private sealed class LightTrail : Graphic
    {
        private const int Sparks = 12;

        private Vector2 _from;
        private float _at = 1;

        public void Begin() => _at = 0;

        public void Show(Vector2 from, float at)
        {
            if (_at >= 1)
                return;
            (_from, _at) = (from, Math.Min(1, at));
            MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            if (_at >= 1)
                return;
            for (var i = 0; i < Sparks; i++)
            {
                var at = Math.Clamp((_at * 1.3f) - (i * 0.025f), 0, 1);
                var place = _from * (1 - at);
                Sparkle.Star(painter,
                    bounds.MidX + place.X + (6 * MathF.Sin(i * 2.4f)), bounds.MidY - place.Y - (4 * 70 * at * (1 - at)) + (6 * MathF.Cos(i * 2.4f)),
                    12 - (0.6f * i), SKColor.Parse("#FFF3C4"));
            }
        }
    }
}

/// <summary>Light around a button, drawn once for each size.</summary>
internal sealed class LightRing : Graphic
{
    private const float Glow = 14;

    private static readonly SKColor Bright = SKColor.Parse("#FFF3C4");

    private float _corners;

    public float Corners
    {
        get => _corners;
        set => Set(ref _corners, value);
    }

    protected override void Draw(Painter painter, SKRect bounds) => painter.Cached((nameof(LightRing), _corners), SKRect.Inflate(bounds, 2 * Glow, 2 * Glow), (canvas, size) =>
    {
        var place = SKRect.Inflate(SKRect.Create(size), -2 * Glow, -2 * Glow);
        var round = Math.Min(_corners, Math.Min(place.Width, place.Height) / 2);
        using var light = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = Glow, Color = Look.Gold, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Glow / 2),
        };
        canvas.DrawRoundRect(place, round, round, light);
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4, Color = Bright };
        canvas.DrawRoundRect(place, round, round, line);
    });
}
