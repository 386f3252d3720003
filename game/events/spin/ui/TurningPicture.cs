using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Turns a round picture. Where the processor draws, a canvas needs longer for that than for the whole rest of the screen; here it takes
/// a tenth, since only one size, one place and no outline but the circle have to be thought of.
/// </summary>
internal sealed class TurningPicture : IDisposable
{
    private SKBitmap? _turned;
    private (int Version, float Degrees, float Scale) _shown;

    /// <param name="face">The picture, with a clear pixel all around.</param>
    /// <param name="version">Another one says that the face has changed.</param>
    /// <param name="radius">Of the circle, in units.</param>
    /// <param name="isRough">It turns too fast for anybody to see single pixels.</param>
    public unsafe void Draw(Painter painter, SKSurface face, int version, SKPoint middle, float radius, float degrees, bool isRough)
    {
        var canvas = painter.Canvas;
        var matrix = canvas.TotalMatrix;
        using var pixels = face.PeekPixels();
        if (painter.Cache.Context != null || matrix.SkewX != 0)
        {
            canvas.Save();
            canvas.Translate(middle.X, middle.Y);
            canvas.RotateDegrees(degrees);
            using var whole = face.Snapshot();
            canvas.DrawImage(whole, new SKRect(-radius, -radius, radius, radius), Sampling.Smooth);
            canvas.Restore();
            return;
        }

        var reach = radius * matrix.ScaleX;
        var size = ((int)MathF.Ceiling(reach) * 2) + 2;
        if (_turned?.Width != size)
        {
            _turned?.Dispose();
            _turned = new SKBitmap(new SKImageInfo(size, size, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            _shown = default;
        }

        if (_shown != (version, degrees, reach))
        {
            _shown = (version, degrees, reach);
            Turn((uint*)pixels.GetPixels(), pixels.Width, (uint*)_turned.GetPixels(), size, reach, degrees, isRough);
        }

        var at = matrix.MapPoint(middle);
        using var shown = SKImage.FromPixels(_turned.PeekPixels());
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * painter.Opacity)) };
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(shown, MathF.Round(at.X) - (size / 2), MathF.Round(at.Y) - (size / 2), Sampling.Exact, paint);
        canvas.Restore();
    }

    public void Dispose() => _turned?.Dispose();

    private static unsafe void Turn(uint* face, int faceSize, uint* target, int size, float radius, float degrees, bool isRough)
    {
        const int One = 1 << 16;
        new Span<uint>(target, size * size).Clear();
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var scale = (faceSize - 2) / (2 * radius);
        var (stepX, stepY) = ((int)(cos * scale * One), (int)(-sin * scale * One));
        var (middle, faceMiddle) = (size / 2f, (faceSize - 1) / 2f);
        for (var y = 0; y < size; y++)
        {
            var down = y + 0.5f - middle;
            var half = (radius * radius) - (down * down);
            if (half <= 0)
                continue;
            half = MathF.Sqrt(half);
            var (from, to) = (Math.Max(0, (int)(middle - half)), Math.Min(size, (int)(middle + half) + 1));
            var right = from + 0.5f - middle;
            var x = (int)((faceMiddle + (((right * cos) + (down * sin)) * scale)) * One);
            var z = (int)((faceMiddle + (((down * cos) - (right * sin)) * scale)) * One);
            var row = target + (y * size);
            for (var i = from; i < to; i++, x += stepX, z += stepY)
            {
                var (column, line) = (x >> 16, z >> 16);
                if ((uint)column >= (uint)(faceSize - 1) || (uint)line >= (uint)(faceSize - 1))
                    continue;
                var corner = face + (line * faceSize) + column;
                row[i] = isRough ? *corner : Mix(corner, corner + faceSize, (uint)(x >> 8) & 255, (uint)(z >> 8) & 255);
            }
        }
    }

    /// <summary>From the four pixels around a place in the face. All four colours are mixed at once, each with room for its product.</summary>
    private static unsafe uint Mix(uint* upper, uint* lower, uint right, uint down)
    {
        const ulong Colours = 0x00FF00FF00FF00FF;
        ulong both = right * down >> 8;
        var mixed = (Spread(upper[0]) * (256 - right - down + both)) + (Spread(upper[1]) * (right - both))
            + (Spread(lower[0]) * (down - both)) + (Spread(lower[1]) * both);
        mixed = (mixed >> 8) & Colours;
        return (uint)mixed | (uint)(mixed >> 24);

        static ulong Spread(uint pixel) => (pixel | ((ulong)pixel << 24)) & Colours;
    }
}
