/*
 * Paints a treasure chest from shapes alone, in one of three states. Draw picks the wood colours,
 * scales the canvas to a square of 100 and caches the result under the chest's properties;
 * DrawChest then works from back to front. What shines or stands behind the body comes first, then
 * the body with its bands, and last the closed or tilted lid and the lock. The static helpers at
 * the end build the paths, gradients and mixed colours in the same units of 100.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A chest: shut and pale until its score is reached, then in its colours with the lid ajar, and at last open and empty.</summary>
internal sealed class DailyChest : Graphic
{
    private static readonly SKColor Gold = SKColor.Parse("#FFCF5A");
    private static readonly SKColor PaleBand = SKColor.Parse("#B9A2F2");

    /// <summary>From the first chest of a day to the last.</summary>
    private static readonly (SKColor Light, SKColor Dark)[] Colors =
    [
        (SKColor.Parse("#A8683A"), SKColor.Parse("#6E3C22")), (SKColor.Parse("#3FA0DC"), SKColor.Parse("#1C5C98")), (SKColor.Parse("#FF6F8E"), SKColor.Parse("#B3274E")),
        (SKColor.Parse("#3FC98A"), SKColor.Parse("#157A58")), (SKColor.Parse("#B07CFF"), SKColor.Parse("#5E2FB8")),
    ];

    /// <summary>
    /// Used for a shut chest whatever its number, and also during an event.
    /// </summary>
    private static readonly (SKColor Light, SKColor Dark) Pale = (SKColor.Parse("#9479E0"), SKColor.Parse("#5B3FA8"));
    private static readonly (SKColor Light, SKColor Dark) Event = (SKColor.Parse("#FF8AD8"), SKColor.Parse("#A82A8A"));

    public enum Lid
    {
        Shut,
        Ajar,
        Open,
    }

    /// <summary>Which chest of the day, from 0.</summary>
    public int Number
    {
        get;
        set => Set(ref field, value);
    }

    public Lid State
    {
        get;
        set => Set(ref field, value);
    }

    public bool IsEvent
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// The key names all the properties the drawing reads. A new one that changes the look has to
    /// join it, or the cache would return a picture of the old state.
    /// </summary>
    protected override void Draw(Painter painter, SKRect bounds) =>
        painter.Cached((nameof(DailyChest), Number, State, IsEvent), bounds, (canvas, size) =>
        {
            // Width and height are scaled apart, so a place that isn't square stretches the chest.
            canvas.Scale(size.Width / 100, size.Height / 100);
            // Shut comes before event, and event before number. Numbers beyond the five colours
            // begin again: 5 takes the colours of 0.
            DrawChest(canvas, State == Lid.Shut ? Pale : IsEvent ? Event : Colors[Number % Colors.Length]);
        });

    /// <summary>In a square of 100, with room for the shadow.</summary>
    private void DrawChest(SKCanvas canvas, (SKColor Light, SKColor Dark) wood)
    {
        var band = State == Lid.Shut ? PaleBand : Gold;
        using (var shadow = new SKPaint { IsAntialias = true, Color = SKColors.Black.WithAlpha(0x66), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3.5f) })
            canvas.DrawRoundRect(new SKRect(9, 46, 91, 98), 10, 10, shadow);

        var body = new SKRect(8, 50, 92, 95);
        // Lid or light goes down before the body, which then covers its lower part. The light
        // reaches from 40 to 62, but the body starts at 50, so only the strip above that can show.
        if (State == Lid.Open)
            DrawRaisedLid(canvas, wood);
        else if (State == Lid.Ajar)
            Fill(canvas, new SKRect(9, 40, 91, 62), 4, SKColor.Parse("#FFFDE8"), SKColor.Parse("#FFE9A0"));
        Fill(canvas, body, 9, Mix(wood.Light, wood.Dark, 0.35f), wood.Dark, flatTop: true);
        // The bands cover 20 to 32 and 68 to 80, even about the middle at 50. The lid repeats the
        // same places, so they seem to run on across it.
        foreach (var x in (ReadOnlySpan<float>)[20, 68])
            Fill(canvas, new SKRect(x, body.Top, x + 12, body.Bottom - 1.5f), 1, band, Mix(band, wood.Dark, 0.35f));
        Fill(canvas, new SKRect(body.Left, body.Top, body.Right, body.Top + 3), 1, SKColors.White.WithAlpha(0x50), SKColors.White.WithAlpha(0x10));
        // The raised lid was already drawn behind the body, and an open chest has neither front
        // lid nor lock.
        if (State == Lid.Open)
            return;

        canvas.Save();
        if (State == Lid.Ajar)
        {
            // The lid is lifted by 8 and tilted about its middle, with the right side higher. Its
            // lower edge goes from 52 to about 44 there, which opens a gap of some 6 above the
            // body.
            canvas.RotateDegrees(-2.5f, 50, 46);
            canvas.Translate(0, -8);
        }

        using (var lid = RoundLid())
        {
            using var paint = new SKPaint { IsAntialias = true, Shader = Down(8, 50, wood.Light, Mix(wood.Light, wood.Dark, 0.45f)) };
            canvas.DrawPath(lid, paint);
            canvas.Save();
            // Bands are plain upright strips, so the clip cuts them to the round outline. The
            // inner save and restore end the clip before the lid's rim, which is wider than the
            // lid.
            canvas.ClipPath(lid, SKClipOperation.Intersect, true);
            foreach (var x in (ReadOnlySpan<float>)[20, 68])
                Fill(canvas, new SKRect(x, 6, x + 12, 50), 1, Mix(band, SKColors.White, 0.3f), band);
            using var shine = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0x66) };
            canvas.DrawArc(new SKRect(14, 14, 60, 60), 188, 62, false, shine);
            canvas.Restore();
        }

        Fill(canvas, new SKRect(5, 43, 95, 52), 3, Mix(band, SKColors.White, 0.35f), Mix(band, wood.Dark, 0.25f));
        // Ends the tilt, so the lock stays upright in its place on the body.
        canvas.Restore();
        DrawLock(canvas, band, wood.Dark);
    }

    /// <summary>
    /// A bright frame with a dark hollow inside it, 5 to 7 smaller at the edges. Both reach down to
    /// 52, behind the body's edge at 50, so no gap shows between them.
    /// </summary>
    private static void DrawRaisedLid(SKCanvas canvas, (SKColor Light, SKColor Dark) wood)
    {
        using var frame = Trapezoid(12, 20, 8, 52);
        using var rim = new SKPaint { IsAntialias = true, Shader = Down(6, 52, SKColor.Parse("#FFE9A0"), SKColor.Parse("#E8A93A")) };
        canvas.DrawPath(frame, rim);
        using var hollow = Trapezoid(19, 25, 13, 52);
        using var dark = new SKPaint { IsAntialias = true, Shader = Down(12, 52, Mix(wood.Dark, Look.Night, 0.55f), Mix(wood.Dark, Look.Night, 0.85f)) };
        canvas.DrawPath(hollow, dark);
        Fill(canvas, new SKRect(8, 47, 92, 52), 1, Look.Night, Look.Night);
    }

    private static void DrawLock(SKCanvas canvas, SKColor band, SKColor dark)
    {
        // The darker plate is slightly larger than the one drawn over it and remains as an
        // outline.
        Fill(canvas, new SKRect(39, 45, 61, 71), 6, Mix(dark, SKColors.Black, 0.2f), Mix(dark, SKColors.Black, 0.2f));
        Fill(canvas, new SKRect(41, 46, 59, 69), 5, Mix(band, SKColors.White, 0.45f), band);
        using var hole = new SKPaint { IsAntialias = true, Color = Look.Night };
        canvas.DrawCircle(50, 55, 3.6f, hole);
        canvas.DrawRect(new SKRect(48.4f, 55, 51.6f, 64), hole);
    }

    /// <summary>
    /// Mirrored about 50: 7 answers to 93 and 34 to 66. The finished path belongs to the caller,
    /// who disposes of it.
    /// </summary>
    private static SKPath RoundLid()
    {
        using var lid = new SKPathBuilder();
        lid.MoveTo(7, 48);
        lid.CubicTo(new SKPoint(6, 20), new SKPoint(18, 9), new SKPoint(34, 9));
        lid.LineTo(66, 9);
        lid.CubicTo(new SKPoint(82, 9), new SKPoint(94, 20), new SKPoint(93, 48));
        lid.Close();
        return lid.Detach();
    }

    /// <summary>
    /// Takes only the left side and mirrors it with 100 minus x. A left of 12 puts the right foot
    /// at 88, and a topLeft of 20 lets the flat top run from 27 to 73.
    /// </summary>
    private static SKPath Trapezoid(float left, float topLeft, float top, float bottom)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(left, bottom);
        shape.LineTo(topLeft - 2, top + 7);
        shape.QuadTo(new SKPoint(topLeft - 1, top), new SKPoint(topLeft + 7, top));
        shape.LineTo(100 - topLeft - 7, top);
        shape.QuadTo(new SKPoint(101 - topLeft, top), new SKPoint(102 - topLeft, top + 7));
        shape.LineTo(100 - left, bottom);
        shape.Close();
        return shape.Detach();
    }

    private static void Fill(SKCanvas canvas, SKRect place, float corners, SKColor top, SKColor bottom, bool flatTop = false)
    {
        using var paint = new SKPaint { IsAntialias = true, Shader = Down(place.Top, place.Bottom, top, bottom) };
        canvas.DrawRoundRect(place, corners, corners, paint);
        // Squares off the upper corners by a second shape with the same gradient, so no seam
        // shows. This needs opaque colours, as see-through ones would be laid on twice where the
        // shapes overlap.
        if (flatTop)
            canvas.DrawRect(new SKRect(place.Left, place.Top, place.Right, place.Top + corners), paint);
    }

    private static SKShader Down(float from, float to, SKColor top, SKColor bottom) =>
        SKShader.CreateLinearGradient(new SKPoint(0, from), new SKPoint(0, to), [top, bottom], SKShaderTileMode.Clamp);

    /// <summary>
    /// A share of 0 gives the first colour and 1 the second; it must stay within that range for the
    /// bytes to hold. Fractions are cut off: from 168 to 110 at 0.35 gives 147.
    /// </summary>
    private static SKColor Mix(SKColor one, SKColor other, float share)
    {
        return new SKColor(Between(one.Red, other.Red), Between(one.Green, other.Green), Between(one.Blue, other.Blue), Between(one.Alpha, other.Alpha));

        byte Between(byte from, byte to) => (byte)(from + ((to - from) * share));
    }
}
