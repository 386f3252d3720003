using SkiaSharp;

namespace Tarvello;

/// <summary>The way that the badger has dug: from the grass through all chambers to that of today.</summary>
internal sealed class BadgersTunnel : Graphic
{
    /// <summary>By so much its place is wider than the rows on either side: there the tunnel turns.</summary>
    public const float Aside = 60;

    private static readonly (SKColor Color, float Width)[] Layers =
        [(SKColor.Parse("#2A1238"), 46), (SKColor.Parse("#B4602E"), 34), (SKColor.Parse("#E08C46"), 28), (SKColor.Parse("#F2A860").WithAlpha(0x90), 10)];

    /// <summary>From 0.</summary>
    public int Today
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var today = Today;
        painter.Cached((nameof(BadgersTunnel), today), bounds, (canvas, _) =>
        {
            canvas.Translate(Aside, 0);
            using var way = Way(today);
            foreach (var (color, width) in Layers)
            {
                using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round, Color = color };
                canvas.DrawPath(way, paint);
            }
        });
    }

    private static SKPath Way(int today)
    {
        using var way = new SKPathBuilder();
        var (middle, _) = BadgersHill.PlaceOf(0, today);
        way.MoveTo(34, -30);
        way.CubicTo(new SKPoint(-30, 20), new SKPoint(-34, middle.Y), new SKPoint(middle.X, middle.Y));
        for (var day = 1; day <= today; day++)
        {
            var (next, _) = BadgersHill.PlaceOf(day, today);
            if (next.Y == middle.Y)
            {
                way.LineTo(next.X, next.Y);
            }
            else
            {
                // Out at one side of the hill, and back in a week deeper.
                var aside = next.X > BadgersHill.Width / 2 ? BadgersHill.Width + 34 : -34;
                way.CubicTo(new SKPoint(aside, middle.Y), new SKPoint(aside, next.Y), new SKPoint(next.X, next.Y));
            }

            middle = next;
        }

        return way.Detach();
    }
}
