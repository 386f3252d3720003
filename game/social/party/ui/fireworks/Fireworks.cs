using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The fireworks of a place: one after another while somebody is there, now and then when nobody touches anything, and many at once
/// at the end. They are no larger than what there is to see of them, since what lies around is drawn again with them.
/// </summary>
/// <param name="spots">Middles from the upper edge's middle, and how far they open.</param>
internal sealed class Fireworks(params (float X, float Y, float Radius)[] spots) : Graphic
{
    private const int MostAtOnce = 3;
    private const double BetweenTwo = 1.4;
    private const int InFinale = 8;
    private const double SecondsOfFinale = 3;

    /// <summary>A page that is left open has one only so often.</summary>
    private const double BetweenTwoAlone = 20;
    private const double SecondsAfterTouch = 15;

    /// <summary>More would tire the ears.</summary>
    private const int HeardOneOf = 3;

    /// <summary>Outside and heart. Neighbours never share a pair.</summary>
    private static readonly (SKColor Outer, SKColor Inner)[] Pairs =
        [.. new[] { ("#FF3F8C", "#FFC23C"), ("#2A9CFF", "#FF86C8"), ("#FFA52C", "#FF4F6A"), ("#2FE090", "#FFB84C") }.Select(static pair => (SKColor.Parse(pair.Item1), SKColor.Parse(pair.Item2)))];

    private static readonly SoundSource Rises = new("firework rises") { Volume = 0.45f };
    private static readonly SoundSource Bursts = new("firework");

    private readonly List<FireworkShell> _shells = [];
    private Pace _pace = new(30);
    private SKRect _extent;
    private double _lastPicture;
    private double _nextAt;
    private double _touchedAt;
    private double _finaleEnd;
    private int _count;

    /// <summary>When it is not, there is only the finale.</summary>
    public Func<bool> IsFeast { get; init; } = static () => true;

    /// <summary>Seconds until the first ones open; otherwise whoever comes sees that they have begun already.</summary>
    public float OpensAfter { get; init; } = -0.35f;

    private static bool IsSavingPower => GameMaster.Settings.IsLowBatteryUsageEnabled;

    /// <summary>Puts them between a land's sky and its hills.</summary>
    public SceneObject In(SceneObject land)
    {
        CatchesPointer = false;
        land.Add(new SceneObject("Fireworks", this));
        SceneObject.SiblingIndex = land.Find("Hills")!.SiblingIndex;
        return land;
    }

    public void PlayFinale() => (_finaleEnd, _nextAt) = (Time.UnscaledNow + SecondsOfFinale, 0);

    protected override void OnEnable()
    {
        base.OnEnable();
        _shells.Clear();
        _count = 0;
        _touchedAt = _lastPicture = Time.UnscaledNow;
        _nextAt = _touchedAt + BetweenTwo + OpensAfter;
        if (!IsFeast() || IsSavingPower)
            return;
        Launch(FireworkShell.Rise - OpensAfter);
        Launch(FireworkShell.Rise - OpensAfter - 0.2f);
    }

    protected override void OnUpdate()
    {
        var now = Time.UnscaledNow;
        if (Input.WasPointerPressed)
            _touchedAt = now;
        var isFinale = now < _finaleEnd;
        if (now >= _nextAt && !IsSavingPower && (isFinale || (IsFeast() && _shells.Count < MostAtOnce)))
        {
            _nextAt = now + (isFinale ? SecondsOfFinale / InFinale : now - _touchedAt < SecondsAfterTouch ? BetweenTwo : BetweenTwoAlone);
            Launch(0);
        }

        if (!_pace.IsDue())
            return;
        var passed = (float)(now - _lastPicture);
        _lastPicture = now;
        if (_shells.Count == 0)
            return;
        foreach (var shell in _shells)
        {
            if (shell is { IsHeard: true, Age: < FireworkShell.Rise } && shell.Age + passed >= FireworkShell.Rise)
                Bursts.Play();
            shell.Age += passed;
        }

        _shells.RemoveAll(static shell => shell.IsOver);
        _extent = _shells.Count == 0 ? default : _shells.Select(static shell => shell.Extent).Aggregate(SKRect.Union);
        SceneObject.Size(_extent.Width, _extent.Height).At(Anchor.Top, _extent.MidX, -_extent.Top);
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(bounds.Left - _extent.Left, bounds.Top - _extent.Top);
        foreach (var shell in _shells)
            shell.Draw(painter);
        canvas.Restore();
    }

    private void Launch(float age)
    {
        var ((x, y, radius), (outer, inner)) = (spots[_count % spots.Length], Pairs[_count % Pairs.Length]);
        // Never twice at the same place.
        var chance = new Random(_count);
        var isHeard = _count % HeardOneOf == 0;
        _shells.Add(new FireworkShell(new SKPoint(x + chance.Next(-24, 25), y + chance.Next(-20, 21)), radius, outer, inner, _count) { Age = age, IsHeard = isHeard });
        if (isHeard && age == 0)
            Rises.Play();
        _count++;
    }
}
