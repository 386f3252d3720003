/*
 * Builds and animates the vessel of a recipe row. Fill is given the state and passes it on: the
 * level and liquid to the glass, a matching heat and colour to the fire. Cook adds a short flare
 * and flash on top without changing that state. The tripod, the shine and the soup are painted
 * through the painter's cache, while the flash is drawn fresh over the glass, since it changes
 * from frame to frame.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A round glass on its tripod over the fire. Its soup rises as a recipe comes together, is golden when it can be made, and blue while
/// the recipe rests. What comes out stands in it.
/// </summary>
internal sealed class CraftVessel : Component
{
    /// <summary>
    /// In units of the layout. The glass's box is twice this wide and high, and the shine uses the
    /// same box and place, so both follow when it changes.
    /// </summary>
    public const float Radius = 49;

    /// <summary>From the row's upper edge.</summary>
    public const float Middle = 63;

    private const float SecondsOfFlash = 0.4f;

    private readonly Glass _glass = new() { CatchesPointer = false };
    private readonly KitchenFire _fire = new() { CatchesPointer = false };
    private readonly SceneObject _things = new SceneObject("Things").Fill();

    /// <summary>What is in it tells how things stand.</summary>
    public enum Liquid
    {
        /// <summary>
        /// Gets no fire, as Fill turns it into a heat of 0.
        /// </summary>
        Missing,
        Ready,
        Resting,
    }

    /// <summary>What stands in it, behind the shine of the glass.</summary>
    public SceneObject Things => _things;

    /// <summary>Its box is as high as the row; the middle of the glass lies in its middle.</summary>
    public SceneObject Create() => new SceneObject("Vessel", this)
    {
        new SceneObject("Tripod", new Drawing(static (painter, bounds) => painter.Cached("Tripod of a vessel", bounds, DrawTripod)) { CatchesPointer = false }).FillTop(150, -8),
        new SceneObject("Fire", _fire).Size(56, 48).At(Anchor.Top, 0, -93),
        new SceneObject("Glass", _glass).Size(2 * Radius, 2 * Radius).At(Anchor.Top, 0, Radius - Middle),
        _things,
        new SceneObject("Shine", new Drawing(static (painter, bounds) => painter.Cached("Vessel's shine", bounds, DrawShine)) { CatchesPointer = false })
            .Size(2 * Radius, 2 * Radius).At(Anchor.Top, 0, Radius - Middle),
    };

    /// <param name="heat">From 0 to 1, as the salamander blows.</param>
    public void Fill(float level, Liquid liquid, float heat)
    {
        _glass.Fill(level, liquid);
        // A ready vessel burns between 0.6 and 1: a heat of 0.5 gives 0.8. A resting one keeps a
        // steady 0.42 and ignores the heat, and anything else gets 0, which puts the fire out.
        _fire.Burn(liquid switch { Liquid.Ready => 0.6f + (0.4f * heat), Liquid.Resting => 0.42f, _ => 0 }, liquid == Liquid.Resting);
    }

    /// <summary>Something goes in: the fire flares, the glass shines.</summary>
    public void Cook()
    {
        // A flare only multiplies the heat that is there, so over a fire that is out nothing but
        // the flash of the glass is seen.
        _fire.Flare();
        _glass.Flash();
    }

    private static void DrawTripod(SKCanvas canvas, SKSize size)
    {
        // Widths are measured from the middle and heights from the upper edge in fixed units, so a
        // wider row moves the tripod without stretching it.
        var middle = size.Width / 2;
        SalamanderStove.DrawPipe(canvas, new SKRect(middle - 9, 0, middle + 9, 24));
        using var legs = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 6, StrokeCap = SKStrokeCap.Round, Color = SKColor.Parse("#8A4430") };
        // The two signs mirror one leg: each starts 30 from the middle and ends 39 from it, so the
        // legs spread towards the floor.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            canvas.DrawLine(middle + (side * 30), 110, middle + (side * 39), 141, legs);
        using var cap = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#CFC4EE") };
        canvas.DrawRoundRect(new SKRect(middle - 19, 13, middle + 19, 20), 3.5f, 3.5f, cap);
    }

    private static void DrawShine(SKCanvas canvas, SKSize size)
    {
        using var path = new SKPathBuilder();
        // Angles run clockwise from the right, so 192 starts just above the leftmost point and a
        // sweep of 52 ends at 244, on the upper left.
        path.AddArc(new SKRect(size.Width * 0.12f, size.Height * 0.12f, size.Width * 0.88f, size.Height * 0.88f), 192, 52);
        using var arc = path.Detach();
        using var shine = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = size.Width * 0.05f, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0xC8),
        };
        canvas.DrawPath(arc, shine);
        // The stroke is 5% of the width and the radius 2%, so the ring closes over its own hole
        // and looks like a solid dot.
        canvas.DrawCircle(size.Width * 0.43f, size.Height * 0.125f, size.Width * 0.02f, shine);
    }

    /// <summary>The hollow with the soup.</summary>
    private sealed class Glass : Graphic
    {
        /// <summary>
        /// The level is cut down to whole steps from 0 to 50, so a liquid needs at most 51 pictures
        /// of one size. A level of 0.37 gives 18.5 and is kept as 18.
        /// </summary>
        private const int Steps = 50;

        private int _level;
        private Liquid _liquid = Liquid.Missing;
        /// <summary>
        /// Infinitely long ago, so that no flash shows before the first call of Flash.
        /// </summary>
        private double _flashed = double.NegativeInfinity;

        public void Fill(float level, Liquid liquid)
        {
            // Almost full is not full.
            Set(ref _level, (int)(Math.Clamp(level, 0, 1) * Steps));
            Set(ref _liquid, liquid);
        }

        public void Flash() => _flashed = Time.UnscaledNow;

        protected override void OnUpdate()
        {
            // The extra tenth of a second asks for a redraw after the flash has ended; otherwise
            // its last faint picture could stay on the glass.
            if (Time.UnscaledNow - _flashed < SecondsOfFlash + 0.1)
                MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            // The key has to name all that changes the picture besides its size. Whatever else
            // Paint comes to depend on belongs in it too, or an outdated picture would be shown.
            painter.Cached((nameof(CraftVessel), _level, _liquid), bounds, (canvas, size) => Paint(canvas, size, _level / (float)Steps, _liquid));
            // Falls from 1 to 0 over the flash: after 0.1 seconds it is 0.75, which gives an alpha
            // of 168. Once it is 0 or less nothing is drawn, so the cast to a byte never sees a
            // negative number.
            var flash = 1 - ((float)(Time.UnscaledNow - _flashed) / SecondsOfFlash);
            if (flash > 0)
                painter.Circle(bounds.MidX, bounds.MidY, bounds.Width / 2, SKColor.Parse("#FFFBE0").WithAlpha((byte)(0xE0 * flash)));
        }

        private static void Paint(SKCanvas canvas, SKSize size, float level, Liquid liquid)
        {
            var (middle, radius) = (new SKPoint(size.Width / 2, size.Height / 2), size.Width / 2);
            // Missing takes the last colours, as would any liquid added later without a case of
            // its own.
            var (light, dark, rim) = liquid switch
            {
                Liquid.Ready => ("#FFE48A", "#F9A62A", "#FFF0B8"),
                Liquid.Resting => ("#7CC8FF", "#3A86E0", "#BFE4FF"),
                _ => ("#9A78EE", "#6A48CC", "#B8A2F4"),
            };
            using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse(rim) };
            canvas.DrawCircle(middle, radius, paint);
            paint.Color = SKColor.Parse("#170B40");
            canvas.DrawCircle(middle, radius - 3, paint);
            using var inside = new SKPathBuilder();
            inside.AddCircle(middle.X, middle.Y, radius - 3);
            using var hollow = inside.Detach();
            // The soup is a box with a wavy top, as wide as the whole glass. This clip gives it
            // its round sides and hides the box's corners, so it has to come before the soup and
            // the bubbles, and after the rim, which lies outside it.
            canvas.ClipPath(hollow, SKClipOperation.Intersect, true);
            // The last drop stays in sight, and so does the surface of a full vessel.
            var surface = size.Height * (0.94f - (0.84f * level));
            // The surface lies at 94% of the height when empty and at 10% when full. In a glass 98
            // high, level 0.5 puts it at about 51.
            using var outline = new SKPathBuilder();
            outline.MoveTo(0, size.Height);
            outline.LineTo(0, surface);
            outline.CubicTo(new SKPoint(size.Width * 0.3f, surface - 6), new SKPoint(size.Width * 0.6f, surface + 7), new SKPoint(size.Width, surface - 1));
            outline.LineTo(size.Width, size.Height);
            outline.Close();
            using var soup = outline.Detach();
            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, surface), new SKPoint(0, size.Height), [SKColor.Parse(light), SKColor.Parse(dark)], SKShaderTileMode.Clamp);
            canvas.DrawPath(soup, paint);
            // A shader takes the place of the paint's colour, so it has to go before the same
            // paint draws the white outline and the bubbles.
            paint.Shader = null;
            (paint.IsStroke, paint.StrokeWidth, paint.Color) = (true, 2, SKColors.White.WithAlpha(0xA8));
            canvas.DrawPath(soup, paint);
            (paint.StrokeWidth, paint.Color) = (1.6f, SKColors.White.WithAlpha(0x80));
            foreach (var (x, y, size2) in (ReadOnlySpan<(float, float, float)>)[(0.14f, 0.62f, 3), (0.82f, 0.4f, 3.6f), (0.74f, 0.74f, 2.2f), (0.28f, 0.84f, 2)])
            {
                // A bubble shows only when its middle is more than 8 below the surface. With the
                // surface at 51 in a glass 98 high, the one at 0.62 lies at 60.8 and is drawn; the
                // one at 0.4 lies at 39.2 and is left out.
                if (y * size.Height > surface + 8)
                    canvas.DrawCircle(x * size.Width, y * size.Height, size2, paint);
            }
        }
    }
}
