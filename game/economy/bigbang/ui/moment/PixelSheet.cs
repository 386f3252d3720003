using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A picture in plain memory. A world in a thousand pieces is drawn here ten times as fast as through a canvas: without a graphics card
/// it would not fall smoothly otherwise. It is seen for a second in an hour: the compiler has no time to find out what is
/// worth its care, and is told.
/// </summary>
internal sealed unsafe class PixelSheet : IDisposable
{
    private readonly SKBitmap _pixels;
    private readonly uint* _first;

    public PixelSheet(int width, int height)
    {
        _pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        _first = (uint*)_pixels.GetPixels();
        (Width, Height) = (width, height);
    }

    public int Width { get; }

    public int Height { get; }

    private Span<byte> Bytes => new(_first, Width * Height * 4);

    /// <summary>Slower, but with everything that a canvas knows.</summary>
    public void Paint(Action<SKCanvas> paint)
    {
        using var canvas = new SKCanvas(_pixels);
        paint(canvas);
    }

    /// <summary>The pixels as they are now, not a copy: it is to be drawn and disposed before they change.</summary>
    public SKImage Show() => SKImage.FromPixels(_pixels.PeekPixels());

    /// <param name="share">How much of the second one, from 0 to 1.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Mix(PixelSheet one, PixelSheet other, float share)
    {
        var weight = (ushort)(256 * Math.Clamp(share, 0, 1));
        if (weight is 0 or 256)
        {
            (weight == 0 ? one : other).Bytes.CopyTo(Bytes);
            return;
        }

        var first = one.Bytes;
        var second = other.Bytes;
        var target = Bytes;
        var (here, there) = (new Vector<ushort>((ushort)(256 - weight)), new Vector<ushort>(weight));
        var at = 0;
        for (; at <= target.Length - Vector<byte>.Count; at += Vector<byte>.Count)
        {
            Vector.Widen(new Vector<byte>(first[at..]), out var firstLow, out var firstHigh);
            Vector.Widen(new Vector<byte>(second[at..]), out var secondLow, out var secondHigh);
            Vector.Narrow(((firstLow * here) + (secondLow * there)) >> 8, ((firstHigh * here) + (secondHigh * there)) >> 8).CopyTo(target[at..]);
        }

        for (; at < target.Length; at++)
            target[at] = (byte)(((first[at] * (256 - weight)) + (second[at] * weight)) >> 8);
    }

    /// <summary>Takes over a part of another sheet, drawn out as its corners say.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Triangle(PixelSheet source, in SheetCorner a, in SheetCorner b, in SheetCorner c)
    {
        var area = ((b.X - a.X) * (c.Y - a.Y)) - ((c.X - a.X) * (b.Y - a.Y));
        if (MathF.Abs(area) < 0.05f)
            return;
        var right = new Vector2(((b.FromX - a.FromX) * (c.Y - a.Y)) - ((c.FromX - a.FromX) * (b.Y - a.Y)), ((b.FromY - a.FromY) * (c.Y - a.Y)) - ((c.FromY - a.FromY) * (b.Y - a.Y))) / area;
        var down = new Vector2(((c.FromX - a.FromX) * (b.X - a.X)) - ((b.FromX - a.FromX) * (c.X - a.X)), ((c.FromY - a.FromY) * (b.X - a.X)) - ((b.FromY - a.FromY) * (c.X - a.X))) / area;
        var (top, middle, low) = (a, b, c);
        if (top.Y > middle.Y)
            (top, middle) = (middle, top);
        if (middle.Y > low.Y)
            (middle, low) = (low, middle);
        if (top.Y > middle.Y)
            (top, middle) = (middle, top);
        var end = Math.Min(Height, (int)MathF.Ceiling(low.Y - 0.5f));
        for (var y = Math.Max(0, (int)MathF.Ceiling(top.Y - 0.5f)); y < end; y++)
        {
            var height = y + 0.5f;
            var one = top.XAt(low, height);
            var other = height < middle.Y ? top.XAt(middle, height) : middle.XAt(low, height);
            // Neighbours overlap a little: rounding must leave no gap between them.
            var from = Math.Max(0, (int)MathF.Ceiling(Math.Min(one, other) - 0.8f));
            var count = Math.Min(Width, (int)MathF.Ceiling(Math.Max(one, other) - 0.2f)) - from;
            if (count > 0)
                Row(source, _first + (y * Width) + from, count, new Vector2(a.FromX, a.FromY) + (right * (from + 0.5f - a.X)) + (down * (height - a.Y)), right);
        }
    }

    /// <summary>A line that shines: the pen says how.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Line(Vector2 from, Vector2 to, LightPen pen, float strength)
    {
        var way = to - from;
        var isSteep = Math.Abs(way.Y) > Math.Abs(way.X);
        if (isSteep)
            (from, to) = (new(from.Y, from.X), new(to.Y, to.X));
        if (from.X > to.X)
            (from, to) = (to, from);
        var length = to.X - from.X;
        var full = (uint)(256 * Math.Clamp(strength, 0, 1));
        if (length < 0.01f || full == 0)
            return;
        var (along, across) = isSteep ? (Width, 1) : (1, Width);
        var (alongEnd, acrossEnd) = isSteep ? (Height, Width) : (Width, Height);
        var slope = (to.Y - from.Y) / length;
        // Measured at a right angle to the line.
        var steps = LightPen.StepsInPixel / MathF.Sqrt(1 + (slope * slope));
        var reach = pen.Reach / steps * LightPen.StepsInPixel;
        var end = Math.Min(alongEnd, (int)MathF.Ceiling(to.X - 0.5f));
        for (var i = Math.Max(0, (int)MathF.Ceiling(from.X - 0.5f)); i < end; i++)
        {
            var middle = from.Y + (slope * (i + 0.5f - from.X)) - 0.5f;
            var last = Math.Min(acrossEnd - 1, (int)MathF.Floor(middle + reach));
            for (var j = Math.Max(0, (int)MathF.Ceiling(middle - reach)); j <= last; j++)
            {
                var (color, alpha) = pen.At((int)(MathF.Abs(j - middle) * steps));
                var pixel = _first + (i * along) + (j * across);
                *pixel = Blend(*pixel, color, (alpha * full) >> 8);
            }
        }
    }

    public void Dispose() => _pixels.Dispose();

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Row(PixelSheet source, uint* target, int count, Vector2 from, Vector2 step)
    {
        // The last digit of a sum must not lead out of the sheet.
        var limit = new Vector2(source.Width - 1, source.Height - 1);
        var to = Vector2.Clamp(from + (step * (count - 1)), Vector2.Zero, limit);
        from = Vector2.Clamp(from, Vector2.Zero, limit);
        step = count > 1 ? (to - from) / (count - 1) : Vector2.Zero;
        var (x, y, right, down) = ((int)(from.X * 65536), (int)(from.Y * 65536), (int)(step.X * 65536), (int)(step.Y * 65536));
        var pixels = source._first;
        var width = source.Width;
        for (var end = target + count; target < end; target++)
        {
            *target = pixels[((y >> 16) * width) + (x >> 16)];
            x += right;
            y += down;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Blend(uint under, uint over, uint alpha)
    {
        var rest = 256 - alpha;
        return (((((under & 0xFF00FF) * rest) + ((over & 0xFF00FF) * alpha)) >> 8) & 0xFF00FF)
            | (((((under >> 8) & 0xFF) * rest) + (((over >> 8) & 0xFF) * alpha)) & 0xFF00) | 0xFF000000;
    }
}

/// <summary>Where a corner lies now, and where on the sheet that it was torn from.</summary>
internal readonly record struct SheetCorner(float X, float Y, float FromX, float FromY)
{
    /// <summary>Where the way to another corner crosses a height.</summary>
    public float XAt(in SheetCorner other, float height) => X + ((other.X - X) * (height - Y) / (other.Y - Y));
}

/// <summary>How a line shines from its middle outwards.</summary>
internal sealed class LightPen
{
    public const int StepsInPixel = 4;

    private readonly (uint Color, uint Alpha)[] _steps;

    /// <param name="width">Of the bright line, and of its glow, in pixels.</param>
    public LightPen(SKColor color, float width, SKColor glow = default, float glowWidth = 0)
    {
        Reach = (Math.Max(width, glowWidth) / 2) + 0.5f;
        _steps = new (uint, uint)[(int)(Reach * StepsInPixel) + 2];
        for (var i = 0; i < _steps.Length; i++)
        {
            var distance = (i + 0.5f) / StepsInPixel;
            var bright = Math.Clamp((width / 2) + 0.5f - distance, 0, 1) * Math.Min(1, width) * color.Alpha / 255;
            var soft = glowWidth > 0 ? Math.Clamp(1 - (distance / Reach), 0, 1) * glow.Alpha / 255 : 0;
            var alpha = bright + (soft * (1 - bright));
            if (alpha > 0)
                _steps[i] = ((uint)Shades.Mixed(glow, color, bright / alpha).WithAlpha(0xFF), (uint)(256 * alpha));
        }
    }

    /// <summary>In pixels, from the middle.</summary>
    public float Reach { get; }

    public (uint Color, uint Alpha) At(int step) => _steps[Math.Min(step, _steps.Length - 1)];
}
