using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The ring around the stone. Its lit part is the chance; a spark runs round it until the server has answered, slows down, and stops
/// where the answer says.
/// </summary>
internal sealed class EnhanceRing : Graphic
{
    public const double ShortestRun = 1.4;
    public const double Slowing = 0.8;

    private const double SecondsPerTurn = 0.5;
    private const double Fading = 0.3;
    private const float Thickness = 18;

    /// <summary>From the spark's nearest to its farthest way while it slows down, in turns.</summary>
    private const double ShortestWay = 0.55;

    private static readonly SKColor Lit = SKColor.Parse("#FFC24A");
    private static readonly SKColor LitLight = SKColor.Parse("#FFE6A0");

    private float _chance;
    private float _shownChance;
    private double _start = double.NaN;
    private double _slowing = double.NaN;
    private double _fading = double.NaN;
    private double _from;
    private double _way;

    /// <summary>From 0 to 1.</summary>
    public float Chance { get => _chance; set => Set(ref _chance, value); }

    public bool IsSparkRunning => !double.IsNaN(_start);

    /// <summary>Seconds since the spark began to run.</summary>
    public double Seconds => Time.UnscaledNow - _start;

    public bool IsSlowing => !double.IsNaN(_slowing);

    public bool HasStopped => IsSlowing && Time.UnscaledNow - _slowing >= Slowing;

    public void Run()
    {
        (_start, _slowing, _fading) = (Time.UnscaledNow, double.NaN, double.NaN);
        MarkDirty();
    }

    /// <param name="isLit">The part in which it stops; where in it, is an even draw, and nobody steers it to the border.</param>
    public void SlowDown(bool isLit, Random luck)
    {
        _slowing = Time.UnscaledNow;
        _from = Seconds / SecondsPerTurn;
        var target = isLit ? _chance * luck.NextDouble() : _chance + ((1 - _chance) * luck.NextDouble());
        _way = (((target - _from - ShortestWay) % 1) + 1) % 1 + ShortestWay;
    }

    /// <summary>Without an answer it only goes out.</summary>
    public void Fade() => _fading = Time.UnscaledNow;

    public void Clear()
    {
        (_start, _slowing, _fading) = (double.NaN, double.NaN, double.NaN);
        MarkDirty();
    }

    protected override void OnUpdate()
    {
        if (_shownChance != _chance)
        {
            var step = Time.UnscaledDelta * 1.6f;
            _shownChance = Math.Abs(_chance - _shownChance) <= step ? _chance : _shownChance + (MathF.Sign(_chance - _shownChance) * step);
            MarkDirty();
        }

        if (!double.IsNaN(_fading) && Time.UnscaledNow - _fading > Fading)
            Clear();
        if (IsSparkRunning && !HasStopped)
            MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        painter.Cached("Enhance ring", bounds, DrawTrack);
        var steps = (int)MathF.Round(_shownChance * 100);
        if (steps > 0)
            painter.Cached(("Enhance chance", steps), bounds, (canvas, size) => DrawLit(canvas, size, steps / 100f));
        if (IsSparkRunning)
            DrawSpark(painter, bounds);
    }

    private double Place()
    {
        if (!IsSlowing)
            return Seconds / SecondsPerTurn;
        // It leaves with the speed that it had, and arrives with none.
        var s = Math.Min(1, (Time.UnscaledNow - _slowing) / Slowing);
        return _from + ((((s * s * s) - (2 * s * s) + s) * Slowing / SecondsPerTurn) + (((3 * s * s) - (2 * s * s * s)) * _way));
    }

    private void DrawSpark(Painter painter, SKRect bounds)
    {
        var opacity = painter.Opacity;
        if (!double.IsNaN(_fading))
            painter.Opacity *= (float)Math.Max(0, 1 - ((Time.UnscaledNow - _fading) / Fading));
        var (place, radius) = (Place(), (bounds.Width / 2) - 22);
        var tail = IsSlowing ? 0.02 + (0.13 * Math.Max(0, 1 - ((Time.UnscaledNow - _slowing) / Slowing))) : 0.15;
        for (var i = 9; i >= 0; i--)
        {
            var at = PointAt(place - (tail * i / 9));
            var size = 22 - (1.6f * i);
            painter.Circle(at.X, at.Y, size / 2, SKColors.White.WithAlpha((byte)(150 - (14 * i))));
        }

        var head = PointAt(place);
        painter.Spark(SKRect.Create(head.X - 44, head.Y - 44, 88, 88), SKColor.Parse("#FFF0C0").WithAlpha(0xB0));
        Sparkle.Star(painter, head.X, head.Y, 43, SKColors.White);
        painter.Opacity = opacity;

        SKPoint PointAt(double turn)
        {
            var (sin, cos) = MathF.SinCos((float)(turn % 1 * Math.Tau));
            return new SKPoint(bounds.MidX + (sin * radius), bounds.MidY - (cos * radius));
        }
    }

    private static void DrawTrack(SKCanvas canvas, SKSize size)
    {
        var (middle, radius) = (new SKPoint(size.Width / 2, size.Height / 2), (size.Width / 2) - 22);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true };
        foreach (var (color, width) in (ReadOnlySpan<(string, float)>)[("#4A3A9E", 36), ("#120B3A", 31)])
        {
            (paint.Color, paint.StrokeWidth) = (SKColor.Parse(color), width);
            canvas.DrawCircle(middle, radius, paint);
        }

        (paint.Color, paint.StrokeWidth, paint.StrokeCap) = (SKColor.Parse("#6A4BC0"), 3, SKStrokeCap.Round);
        const int ticks = 72;
        for (var i = 0; i < ticks; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) / ticks * MathF.Tau);
            canvas.DrawLine(middle.X + (sin * (radius - 5)), middle.Y - (cos * (radius - 5)), middle.X + (sin * (radius + 5)), middle.Y - (cos * (radius + 5)), paint);
        }
    }

    private static void DrawLit(SKCanvas canvas, SKSize size, float share)
    {
        var place = SKRect.Inflate(SKRect.Create(size), -22, -22);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = share < 1 ? SKStrokeCap.Round : SKStrokeCap.Butt };
        // The round ends belong to the lit part.
        var cap = share < 1 ? Math.Min(180 * share, Thickness / 2 / (place.Width / 2) * 180 / MathF.PI) : 0;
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
        (paint.Color, paint.StrokeWidth) = (LitLight, 5);
        canvas.DrawPath(arc, paint);
    }
}
