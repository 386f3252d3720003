/*
 * Shows the chance of a try as an arc and plays its outcome with a running spark. The owner sets
 * Chance, calls Run, and later either SlowDown with the outcome or Fade; HasStopped then tells
 * that the spark has arrived, and Clear hides it. Three times hold the state, NaN meaning that the
 * phase hasn't begun, and OnUpdate moves the spark according to them. Spark and arc both count
 * from the top, clockwise, so a place below Chance lies in the lit part.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The ring around the stone. Its lit part is the chance; a spark runs round it until the server has answered, slows down, and stops
/// where the answer says.
/// </summary>
internal sealed class EnhanceRing : Component
{
    public const float Size = 472;
    /// <summary>
    /// This comes to 214. DrawLit reaches the same circle by its own inset of 22, so the two must
    /// change together.
    /// </summary>
    public const float Radius = (Size / 2) - 22;
    public const double ShortestRun = 1.4;
    public const double Slowing = 0.8;

    private const float Thickness = 18;
    private const double SecondsPerTurn = 0.5;
    private const double Fading = 0.3;

    /// <summary>In turns; a shorter way would make the spark turn back.</summary>
    private const double ShortestWay = 0.55;

    /// <summary>
    /// The shortest way follows from the curve in Turn: the spark enters it with 0.8 / 0.5 = 1.6
    /// turns per unit of s, and its speed stays above zero up to the end only if the way is longer
    /// than a third of that, 0.533. Whoever changes Slowing or SecondsPerTurn has to work it out
    /// again.
    /// </summary>
    private static readonly SKColor Lit = SKColor.Parse("#FFC24A");
    private static readonly SKColor LitLight = SKColor.Parse("#FFE6A0");

    private readonly Drawing _lit;
    private readonly Comet _comet = new() { CatchesPointer = false };
    /// <summary>
    /// It trails behind Chance, so that the arc grows or shrinks smoothly instead of jumping.
    /// </summary>
    private float _shownChance;
    private double _start = double.NaN;
    private double _slowing = double.NaN;
    private double _fading = double.NaN;
    private double _from;
    private double _way;

    /// <summary>
    /// The drawing is made here because a field's initializer can't refer to the instance method
    /// DrawChance.
    /// </summary>
    public EnhanceRing() => _lit = new Drawing(DrawChance) { CatchesPointer = false };

    /// <summary>From 0 to 1.</summary>
    public float Chance { get; set; }

    /// <summary>Since the spark began to run.</summary>
    public double Seconds => Time.UnscaledNow - _start;

    public bool IsSlowing => !double.IsNaN(_slowing);

    public bool IsFading => !double.IsNaN(_fading);

    /// <summary>
    /// It stays true after the stop until Run or Clear resets the times.
    /// </summary>
    public bool HasStopped => IsSlowing && Time.UnscaledNow - _slowing >= Slowing;

    /// <summary>How far the spark has come since it began to run.</summary>
    public double Turn
    {
        // Turns are counted on and not wrapped, so 3.8 is the fourth round; Move takes the
        // fraction.
        get
        {
            if (!IsSlowing)
                return Seconds / SecondsPerTurn;
            // It leaves with the speed that it had, and arrives with none.
            var s = Math.Min(1, (Time.UnscaledNow - _slowing) / Slowing);
            // The first term carries the old speed and is zero at both ends, the second one covers
            // the way. At s = 1 exactly _from + _way remains, and the limit on s holds the spark
            // there.
            return _from + (((s * s * s) - (2 * s * s) + s) * Slowing / SecondsPerTurn) + (((3 * s * s) - (2 * s * s * s)) * _way);
        }
    }

    public SceneObject Create() => new SceneObject("Ring", this)
    {
        new SceneObject("Track", new Drawing(static (painter, bounds) => painter.Cached("Enhance ring", bounds, DrawTrack)) { CatchesPointer = false }).Fill(),
        new SceneObject("Lit", _lit).Fill(),
        new SceneObject("Spark", _comet).Size(Comet.Size, Comet.Size).At(Anchor.Center).Hidden(),
    }.Size(Size, Size);

    public void Run()
    {
        (_start, _slowing, _fading) = (Time.UnscaledNow, double.NaN, double.NaN);
        // Move follows at once, so that the spark doesn't appear for a frame where the last run
        // left it.
        _comet.SceneObject.Activate();
        Move();
    }

    /// <param name="isLit">The part in which it stops. Where in it is an even draw; nobody steers it to the border.</param>
    public void SlowDown(bool isLit, Random luck)
    {
        // Run must have come first, or this is NaN. Chance is read only now: if it changes later,
        // the lit part moves but the target doesn't.
        _from = Seconds / SecondsPerTurn;
        _slowing = Time.UnscaledNow;
        var target = isLit ? Chance * luck.NextDouble() : Chance + ((1 - Chance) * luck.NextDouble());
        // The remainder may be negative, hence the added 1 and the second remainder; the way is
        // from 0.55 to below 1.55 turns. From 3.8 to a target of 0.2 the difference is -4.15,
        // which wraps to 0.85, so the way is 1.4 and the spark ends at 5.2, that is at 0.2.
        _way = ((((target - _from - ShortestWay) % 1) + 1) % 1) + ShortestWay;
    }

    /// <summary>Without an answer it only goes out.</summary>
    public void Fade() => _fading = Time.UnscaledNow;

    public void Clear()
    {
        (_start, _slowing, _fading) = (double.NaN, double.NaN, double.NaN);
        _comet.SceneObject.Deactivate();
    }

    protected override void OnUpdate()
    {
        if (_shownChance != Chance)
        {
            // The arc changes by 1.6 per second, so from 0 to 0.8 takes half a second. The last
            // step takes over Chance itself, which ends the redrawing.
            var step = Time.UnscaledDelta * 1.6f;
            _shownChance = Math.Abs(Chance - _shownChance) <= step ? Chance : _shownChance + (MathF.Sign(Chance - _shownChance) * step);
            _lit.Redraw();
        }

        if (IsFading && Time.UnscaledNow - _fading > Fading)
            Clear();
        else if (!double.IsNaN(_start))
            Move();
    }

    private void Move()
    {
        var speed = IsSlowing ? Math.Max(0, 1 - ((Time.UnscaledNow - _slowing) / Slowing)) : 1;
        // The tail shrinks with the speed, from a tenth of a turn to a hundredth.
        _comet.Show((float)(Turn % 1), 0.01f + (0.09f * (float)speed));
        _comet.Color = SKColors.White.WithAlpha((byte)(!IsFading ? 255 : 255 * Math.Clamp(1 - ((Time.UnscaledNow - _fading) / Fading), 0, 1)));
    }

    private void DrawChance(Painter painter, SKRect bounds)
    {
        // Whole percents keep the cached pictures to at most 100. The picture is drawn from the
        // rounded value, as its key knows no other; 0.004 rounds to 0 and draws nothing.
        var steps = (int)MathF.Round(_shownChance * 100);
        if (steps > 0)
            painter.Cached(("Enhance chance", steps), bounds, (canvas, size) => DrawLit(canvas, size, steps / 100f));
    }

    private static void DrawTrack(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true };
        foreach (var (color, width) in (ReadOnlySpan<(string, float)>)[("#4A3A9E", 36), ("#120B3A", 31)])
        {
            (paint.Color, paint.StrokeWidth) = (SKColor.Parse(color), width);
            canvas.DrawCircle(middle, Radius, paint);
        }

        (paint.Color, paint.StrokeWidth, paint.StrokeCap) = (SKColor.Parse("#6A4BC0"), 3, SKStrokeCap.Round);
        const int ticks = 72;
        for (var i = 0; i < ticks; i++)
        {
            // The half step keeps a tick from lying right at the top; they stand 5 degrees apart,
            // the first at 2.5.
            var (sin, cos) = MathF.SinCos((i + 0.5f) / ticks * MathF.Tau);
            canvas.DrawLine(middle.X + (sin * (Radius - 5)), middle.Y - (cos * (Radius - 5)), middle.X + (sin * (Radius + 5)), middle.Y - (cos * (Radius + 5)), paint);
        }
    }

    private static void DrawLit(SKCanvas canvas, SKSize size, float share)
    {
        var place = SKRect.Inflate(SKRect.Create(size), -22, -22);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = share < 1 ? SKStrokeCap.Round : SKStrokeCap.Butt };
        // The round ends belong to the lit part.
        var cap = Math.Min(180 * share, Thickness / 2 / Radius * 180 / MathF.PI);
        // A round end reaches about 2.4 degrees past the arc, so both ends are drawn in by that
        // much: a share of 0.25 sweeps some 85 degrees instead of 90. At 0.01 nothing would be
        // left, hence the least sweep of 0.1. A full ring has no ends and is an oval.
        using var way = new SKPathBuilder();
        if (share < 1)
            way.AddArc(place, -90 + cap, Math.Max(0.1f, (360 * share) - (2 * cap)));
        else
            way.AddOval(place);
        using var arc = way.Detach();
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6))
        {
            (paint.Color, paint.StrokeWidth, paint.MaskFilter) = (Lit.WithAlpha(0x90), Thickness + 6, blur);
            canvas.DrawPath(arc, paint);
            paint.MaskFilter = null;
        }

        (paint.Color, paint.StrokeWidth) = (Lit, Thickness);
        canvas.DrawPath(arc, paint);
        (paint.Color, paint.StrokeWidth) = (LitLight.WithAlpha(0xA0), 4);
        canvas.DrawPath(arc, paint);
    }

    /// <summary>The spark with its tail. It is small and moves as a whole, so that little has to be drawn anew.</summary>
    private sealed class Comet : Graphic
    {
        public const float Size = 250;

        private float _turn;
        private float _tail;

        /// <param name="turn">From the top, clockwise.</param>
        public void Show(float turn, float tail)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            // Positions in the scene count upwards, those in Draw downwards, which is why the
            // cosine is subtracted there.
            Box.Position = new(sin * Radius, cos * Radius);
            Set(ref _turn, turn);
            Set(ref _tail, tail);
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            var opacity = painter.Opacity;
            painter.Opacity *= Color.Alpha / 255f;
            var (headSin, headCos) = MathF.SinCos(_turn * MathF.Tau);
            // The tail is placed relative to the head, as the box already stands at the head. It
            // goes from the far end, small and faint, to the near one, so that the brighter
            // circles lie on top.
            for (var i = 8; i > 0; i--)
            {
                var (sin, cos) = MathF.SinCos((_turn - (_tail * i / 8)) * MathF.Tau);
                painter.Circle(bounds.MidX + ((sin - headSin) * Radius), bounds.MidY - ((cos - headCos) * Radius), 11 - i, SKColors.White.WithAlpha((byte)(190 - (20 * i))));
            }

            painter.Spark(SKRect.Create(bounds.MidX - 44, bounds.MidY - 44, 88, 88), SKColor.Parse("#FFF0C0").WithAlpha(0xB0));
            Sparkle.Star(painter, bounds.MidX, bounds.MidY, 43, SKColors.White);
            // The painter goes on to draw other things, so it gets its opacity back.
            painter.Opacity = opacity;
        }
    }
}
