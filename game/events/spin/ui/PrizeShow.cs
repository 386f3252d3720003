using SkiaSharp;

namespace Tarvello;

/// <summary>What was won shows itself: it comes, hangs in the light for a moment and flies to the counters.</summary>
internal abstract class PrizeShow : Graphic
{
    private const double SecondsOfFlight = 0.5;

    /// <summary>Until the pictures are there that it is painted from.</summary>
    private const double SecondsToFetch = 0.3;

    private double _flight;
    private int _prepared = int.MaxValue;
    private double _preparesFrom;
    private Action? _onFlight;
    private Action? _onOver;

    /// <summary>Takes taps while something is shown. A tap leads to the last picture, and from there it flies on.</summary>
    public SceneObject? Surface { get; init; }

    public bool IsShowing => Items.Count > 0;

    private protected List<Item> Items { get; private set; } = [];

    /// <summary>Seconds since it began.</summary>
    private protected double Age { get; private set; }

    /// <summary>Of the flight to the counters, from 0 to 1.</summary>
    private protected float Flown { get; private set; }

    private protected double Start { get; private set; }

    /// <summary>Seconds until all of them hang there.</summary>
    private protected abstract double SecondsToCome { get; }

    private protected abstract double SecondsOfRest { get; }

    /// <summary>More for many, which leave one after the other.</summary>
    private protected virtual double SecondsToLeave => SecondsOfFlight;

    /// <param name="items">In the order in which they come out.</param>
    /// <param name="onFlight">The counters are wanted.</param>
    public void Show(IEnumerable<Item> items, Action? onFlight = null, Action? onOver = null)
    {
        End();
        (Items, Start, _onFlight, _onOver) = ([.. items], Time.UnscaledNow, onFlight, onOver);
        if (Items.Count == 0)
            return;
        // Who saves his battery sees the last picture at once.
        if (GameMaster.Settings.IsLowBatteryUsageEnabled)
            Start -= SecondsToCome;
        _flight = Start + SecondsToCome + SecondsOfRest;
        _prepared = int.MaxValue;
        Surface.ChangeActive(true);
        Begin();
        Move();
    }

    /// <summary>
    /// Paints what will be seen, a part in each frame, while the wheel is so fast that nobody misses the time.
    /// </summary>
    public void Prepare(IEnumerable<Item> items)
    {
        var pictures = Pictures.ToList();
        foreach (var item in items)
            RewardThing.Prepare(item, PrizeSize);
        foreach (var (id, size) in pictures)
            _ = PictureStore.Current.PreloadAsync([id], size * Screen.PixelScale);
        (_prepared, _preparesFrom) = (-1, Time.UnscaledNow + SecondsToFetch);
    }

    public void Hurry()
    {
        if (!IsShowing)
            return;
        var early = SecondsToCome - Age;
        if (early > 0)
            (Start, _flight) = (Start - early, _flight - early);
        else
            _flight = Math.Min(_flight, Time.UnscaledNow);
    }

    public void End()
    {
        if (!IsShowing)
            return;
        Items = [];
        Surface.ChangeActive(false);
        Leave();
        MarkDirty();
        Tell(ref _onFlight);
        Tell(ref _onOver);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        CatchesPointer = false;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        var wasShowing = IsShowing;
        Items = [];
        if (!wasShowing)
            return;
        Surface.ChangeActive(false);
        Leave();
    }

    protected override void OnUpdate()
    {
        if (!IsShowing)
        {
            if (_prepared < Parts.Length && Time.UnscaledNow >= _preparesFrom)
            {
                _prepared++;
                MarkDirty();
            }

            return;
        }

        Move();
        if (Flown > 0)
            Tell(ref _onFlight);
        if (Flown >= 1)
            End();
    }

    protected sealed override void Draw(Painter painter, SKRect bounds)
    {
        if (IsShowing)
        {
            Paint(painter, bounds);
        }
        else if (_prepared >= 0 && _prepared < Parts.Length)
        {
            // Kept, but not seen yet.
            using (painter.Clip(SKRect.Create(bounds.Left, bounds.Top, 1, 1)))
            {
                painter.Canvas.Translate(bounds.MidX, bounds.MidY);
                Parts[_prepared](painter, bounds);
            }
        }
    }

    private protected abstract void Paint(Painter painter, SKRect bounds);

    private protected abstract float PrizeSize { get; }

    /// <summary>All that it shows besides the prizes, and how large; and what is slow to paint from them.</summary>
    private protected virtual IEnumerable<(string Id, float Size)> Pictures => [];

    private protected virtual Action<Painter, SKRect>[] Parts => [];

    /// <summary>Everything else moves along.</summary>
    private protected virtual void Begin()
    {
    }

    private protected virtual void Follow()
    {
    }

    /// <summary>It is over, also when it was cut short.</summary>
    private protected virtual void Leave()
    {
    }

    /// <param name="size">Of the thing.</param>
    /// <param name="scale">Of all.</param>
    /// <param name="below">The amount's middle, from the thing's.</param>
    /// <param name="turn">Of the thing around itself, until it rests at 1.</param>
    private protected static void DrawPrize(Painter painter, Item item, float x, float y, float size, float scale, TextStyle style, float below, float amountScale = 1, float turn = 1, float lean = 0)
    {
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        canvas.RotateDegrees(lean);
        RewardThing.Draw(painter, item.Graphic, turn, SKRect.Create(-size / 2, -size / 2, size, size));
        canvas.Translate(0, below);
        canvas.Scale(amountScale);
        var amount = ItemIcon.AmountOf(item) is { Length: > 0 } text ? text.StartsWith('x') ? "+" + text[1..] : text : "+1";
        var written = TextLayout.Get(amount, style);
        if (amountScale > 0)
            painter.Text(written, -written.Width / 2, -written.Height / 2);
        canvas.Restore();
    }

    private protected static float Mix(float from, float to, float share) => from + ((to - from) * share);

    /// <summary>The part of a movement that has passed, from 0 to 1.</summary>
    private protected float Share(double begin, double seconds) => (float)Math.Clamp((Age - begin) / seconds, 0, 1);

    /// <summary>Fast first, and then slower and slower.</summary>
    private protected static float Out(float share) => 1 - ((1 - share) * (1 - share) * (1 - share));

    private void Move()
    {
        var now = Time.UnscaledNow;
        (Age, Flown) = (now - Start, (float)Math.Clamp((now - _flight) / SecondsToLeave, 0, 1));
        Follow();
        MarkDirty();
        Screen.ShowEveryPicture(0.1);
    }

    private static void Tell(ref Action? once)
    {
        var told = once;
        once = null;
        told?.Invoke();
    }
}
