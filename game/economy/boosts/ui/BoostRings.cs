using SkiaSharp;

namespace Tarvello;

/// <summary>The running boosts as rings in each other. Each is as long as the share of its time that is left.</summary>
internal sealed class BoostRings : Graphic
{
    public const int Most = 4;

    public static readonly SKColor[] Colors = [SKColor.Parse("#6FD0FF"), SKColor.Parse("#FFB04A"), SKColor.Parse("#C08AFF"), SKColor.Parse("#7CE0A0")];

    /// <summary>Nobody sees a smaller change, and each change is a picture.</summary>
    private const int Steps = 90;

    private const float Radius = 35;
    private const float Apart = 6.6f;
    private const float Width = 4.6f;
    private const float Widest = 7;

    private static readonly SKColor Track = SKColor.Parse("#170C42");

    private readonly (int Length, int Width)[] _rings = new (int, int)[Most];

    /// <param name="share">0 shows no ring.</param>
    /// <param name="pulse">From 0 to 1, for one that is about to end.</param>
    public void Set(int ring, float share, float pulse = 0)
    {
        var wanted = (share <= 0 ? 0 : Math.Max(1, (int)MathF.Ceiling(share * Steps)), (int)MathF.Round(pulse * 6));
        if (_rings[ring] == wanted)
            return;
        _rings[ring] = wanted;
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds) =>
        painter.Cached((nameof(BoostRings), _rings[0], _rings[1], _rings[2], _rings[3]), bounds, (canvas, size) =>
        {
            var middle = new SKPoint(size.Width / 2, size.Height / 2);
            using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
            for (var i = 0; i < Most; i++)
            {
                var (length, width) = _rings[i];
                if (length == 0)
                    continue;
                var radius = Radius - (i * Apart);
                (paint.Color, paint.StrokeWidth) = (Track, Width + 0.6f);
                canvas.DrawCircle(middle, radius, paint);
                (paint.Color, paint.StrokeWidth) = (Colors[i], Width + ((Widest - Width) * width / 6));
                canvas.DrawArc(new SKRect(middle.X - radius, middle.Y - radius, middle.X + radius, middle.Y + radius), -90, 360f * length / Steps, false, paint);
            }
        });
}
