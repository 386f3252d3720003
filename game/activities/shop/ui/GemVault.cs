/*
 * Paints a brick wall with an arched hollow, lit from one point above the floor, and lets a layer
 * of light flecks turn slowly over it. Create puts both together: Draw and DrawFlecks paint
 * through the painter's cache, and Turning only changes the rotation of the fleck layer. Draw
 * works from back to front with one shared paint: bricks, dark opening, arch stones, side blocks,
 * hollow, glow, shade at the floor. The helpers set the shader and sometimes the colour of that
 * paint, so their order matters. The random numbers have fixed seeds, so a repaint at the same
 * size gives the same picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>The wall behind the chest. Nothing lights it but the gems, and they throw flecks all over it.</summary>
internal static class GemVault
{
    /// <summary>Of the wall above the chest's floor.</summary>
    public const float Height = 430;

    /// <summary>Where the light comes from, above the floor.</summary>
    private const float Heart = 196;
    private const float Reach = 430;
    private const float BrickHeight = 48;
    private const float BrickWidth = 104;
    /// <summary>
    /// Radii of the hollow and of the outer edge of its frame: the stones have the 46 between them.
    /// </summary>
    private const float Inside = 233;
    private const float Outside = 279;
    /// <summary>
    /// Height above the floor at which the straight sides of the arch turn into its half circle.
    /// </summary>
    private const float Spring = 134;
    private const int Stones = 19;
    private const int Flecks = 46;

    private static readonly SKColor Light = SKColor.Parse("#78E2FF");

    public static SceneObject Create() => new SceneObject("Vault", new Mask(),
        new Drawing(static (painter, bounds) => painter.Cached(nameof(GemVault), bounds, Draw)) { CatchesPointer = false })
    {
        // The square's centre has to lie on the light, because it turns about its middle: its
        // lower edge is 184 below the floor, and 380, half its size, above that is 196. The mask
        // cuts off what reaches past the wall.
        new SceneObject("Flecks", new Turning(), new Drawing(static (painter, bounds) => painter.Cached("Gems' flecks", bounds, DrawFlecks)) { CatchesPointer = false })
            .Size(760, 760).At(Anchor.Bottom, 0, Heart - 380).PivotAt(0.5f, 0.5f),
    };

    private static void Draw(SKCanvas canvas, SKSize size)
    {
        var (middle, floor) = (size.Width / 2, size.Height);
        var heart = new SKPoint(middle, floor - Heart);
        canvas.Clear(SKColor.Parse("#120D48"));
        using var paint = new SKPaint { IsAntialias = true };
        // The bricks, wedges and blocks draw from this in turn, so one more or one fewer of them
        // changes the shade of those that follow.
        var chance = new Random(3);
        // Builds from the floor upward, so that the lowest row stands whole on it at any height.
        // At a height of 430 the rows run from 0 to 9.
        for (var row = 0; floor - (row * BrickHeight) > -BrickHeight; row++)
        {
            // Odd rows begin 52 further left, half a brick, which staggers the joints. Both begin
            // outside the left edge to leave no gap there. Each brick is drawn 2 smaller on every
            // side, so joints are 4 wide.
            for (var x = row % 2 == 0 ? -40f : -92f; x < size.Width; x += BrickWidth)
                DrawStone(canvas, paint, new SKRect(x + 2, floor - ((row + 1) * BrickHeight) + 2, x + BrickWidth - 2, floor - (row * BrickHeight) - 2), heart, chance.NextSingle());
        }

        // The arch, and the hollow in which the chest stands.
        using var opening = Arch(Outside);
        // A shader would win over the colour, so it has to go before the plain fill. The dark
        // opening stays visible as the joints between the stones drawn on it.
        paint.Shader = null;
        // The paint's alpha also weakens shaders, so the wedges, blocks, hollow and floor shade
        // that follow count on this opaque colour.
        paint.Color = SKColor.Parse("#150F52");
        canvas.DrawPath(opening, paint);
        var center = new SKPoint(middle, floor - Spring);
        for (var i = 0; i < Stones; i++)
        {
            canvas.Save();
            canvas.Translate(center.X, center.Y);
            // Spreads the stones over the half circle, about 9.5 degrees each: the first is turned
            // by about -85 degrees, and stone 9 of 0 to 18 by 0, upright at the crown.
            canvas.RotateDegrees(-90 + ((i + 0.5f) * 180 / Stones));
            DrawWedge(canvas, paint, chance.NextSingle());
            canvas.Restore();
        }

        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Each block is centred in the frame, 256 from the middle, and 42 wide, which leaves 2
            // on either side. Steps of 44 with blocks 40 high leave joints of 4. With the floor at
            // 430 the tops are 299, 343 and 387.
            for (var top = floor - Spring + 3; top < floor; top += BrickHeight - 4)
                DrawBlock(canvas, paint, new SKRect(middle + (side * (Inside + 23)) - 21, top, middle + (side * (Inside + 23)) + 21, top + BrickHeight - 8), chance.NextSingle());
        }

        using var hollow = Arch(Inside);
        // Centred on the light, not on the arch. The radius is about 291, while the lower corners
        // lie about 304 away, so they get the last colour through the clamp.
        paint.Shader = SKShader.CreateRadialGradient(heart, Inside * 1.25f,
            [SKColor.Parse("#4FA0F4"), SKColor.Parse("#2F5FD8"), SKColor.Parse("#2338A8"), SKColor.Parse("#191F78")], [0, 0.5f, 0.8f, 1], SKShaderTileMode.Clamp);
        canvas.DrawPath(hollow, paint);
        Glow.Paint(canvas, heart, Reach, Light.WithAlpha(0x70));
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, floor - 46), new SKPoint(0, floor),
            [SKColor.Parse("#0C0A3A").WithAlpha(0), SKColor.Parse("#0C0A3A").WithAlpha(0x80)], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, floor - 46, size.Width, 46, paint);

        SKPath Arch(float radius)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(middle - radius, floor);
            outline.LineTo(middle - radius, floor - Spring);
            outline.ArcTo(new SKRect(middle - radius, floor - Spring - radius, middle + radius, floor - Spring + radius), 180, 180, false);
            outline.LineTo(middle + radius, floor);
            outline.Close();
            return outline.Detach();
        }
    }

    /// <summary>The nearer to the gems, the more of their light it has.</summary>
    private static void DrawStone(SKCanvas canvas, SKPaint paint, SKRect place, SKPoint heart, float shade)
    {
        // Runs from 1 at the light to 0 at a distance of 560 and beyond; 280 away gives 0.5.
        var near = 1 - Math.Min(1, Vector2.Distance(new Vector2(place.MidX, place.MidY), new Vector2(heart.X, heart.Y)) / 560);
        // Nearness counts for most, chance for a little: near 0.5 and shade 0.5 give 0.485. The
        // sum stays below 1.
        var color = Shades.Mixed(SKColor.Parse("#2A2288"), SKColor.Parse("#4A4CD0"), (near * 0.85f) + (shade * 0.12f));
        // The brick before has left a translucent white in the paint, which would make this one's
        // gradient translucent as well.
        paint.Color = SKColors.White;
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, place.Top), new SKPoint(0, place.Bottom),
            [Shades.Mixed(color, SKColors.White, 0.05f), Shades.Mixed(color, SKColors.Black, 0.18f)], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(place, 8, 8, paint);
        paint.Shader = null;
        paint.Color = SKColors.White.WithAlpha((byte)(20 + (36 * near)));
        canvas.DrawRoundRect(place.Left + 6, place.Top + 3, place.Width - 12, 2, 1, 1, paint);
    }

    /// <summary>
    /// Draws one arch stone as if it stood at the crown, with the arch's centre at the origin; the
    /// caller has moved and turned the canvas.
    /// </summary>
    private static void DrawWedge(SKCanvas canvas, SKPaint paint, float shade)
    {
        var half = MathF.PI / Stones / 2;
        using var outline = new SKPathBuilder();
        outline.AddPoly([At(Inside + 2, -half, 2), At(Outside - 2, -half, 2), At(Outside - 2, half, -2), At(Inside + 2, half, -2)], true);
        using var wedge = outline.Detach();
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, -Inside), new SKPoint(0, -Outside),
            [Shades.Mixed(SKColor.Parse("#6C7CF0"), SKColor.Parse("#5A5CDC"), shade), SKColor.Parse("#4644BC")], SKShaderTileMode.Clamp);
        canvas.DrawPath(wedge, paint);

        // Angle 0 points straight up, hence the minus before the cosine. The gap shifts the point
        // sideways, inward on both edges, so neighbours stay about 4 apart.
        static SKPoint At(float radius, float angle, float gap) => new((MathF.Sin(angle) * radius) + gap, -MathF.Cos(angle) * radius);
    }

    private static void DrawBlock(SKCanvas canvas, SKPaint paint, SKRect place, float shade)
    {
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, place.Top), new SKPoint(0, place.Bottom),
            [Shades.Mixed(SKColor.Parse("#5C60DC"), SKColor.Parse("#5254CC"), shade), SKColor.Parse("#4240B4")], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(place, 6, 6, paint);
    }

    private static void DrawFlecks(SKCanvas canvas, SKSize size)
    {
        var chance = new Random(11);
        using var fleck = new SKPaint { IsAntialias = true };
        canvas.Translate(size.Width / 2, size.Height / 2);
        for (var i = 0; i < Flecks; i++)
        {
            // A share of half the layer's width: between 0.52 and 0.98, so at a size of 760 the
            // centres lie some 198 to 372 from the middle, which stays free of flecks.
            var far = 0.52f + (0.46f * chance.NextSingle());
            // Each fleck has its own sector of about 7.8 degrees and strays over at most 0.7 of
            // it, so two never share an angle. Those further out are larger, from about 9.7 to
            // 13.8.
            var (angle, large) = ((i + (0.7f * chance.NextSingle())) * 360 / Flecks, 5 + (far * 9));
            canvas.Save();
            canvas.RotateDegrees(angle);
            canvas.Translate(far * size.Width / 2, 0);
            canvas.RotateDegrees(chance.Next(-35, 35));
            using var outline = new SKPathBuilder();
            outline.AddPoly([new SKPoint(-large, 0), new SKPoint(-large * 0.1f, -large * 0.44f), new SKPoint(large, large * 0.1f), new SKPoint(large * 0.1f, large * 0.5f)], true);
            using var diamond = outline.Detach();
            var color = i % 3 == 0 ? SKColors.White : Light;
            // A wide faint copy under a smaller stronger one gives the fleck a soft edge.
            foreach (var (wide, strength) in (ReadOnlySpan<(float, float)>)[(1.35f, 0.24f), (1, 0.4f)])
            {
                canvas.Save();
                canvas.Scale(wide);
                // Fades outward: the inner copy has an alpha of about 74 at 0.52 and about 27 at
                // 0.98.
                fleck.Color = color.WithAlpha((byte)(255 * strength * (1.25f - far)));
                canvas.DrawPath(diamond, fleck);
                canvas.Restore();
            }

            canvas.Restore();
        }
    }

    /// <summary>One degree a second, while somebody is there.</summary>
    private sealed class Turning : Component
    {
        private const int PicturesPerSecond = 12;

        private Liveliness _pace = new(PicturesPerSecond);

        protected override void OnEnable() => _pace.Begin();

        protected override void OnUpdate()
        {
            // At a speed of 1 each picture turns the layer by a twelfth of a degree. The remainder
            // keeps the angle from growing without end and doesn't show, since a full turn looks
            // the same.
            if (_pace.IsDue(out var speed))
                Box.Rotation = (Box.Rotation - (speed / PicturesPerSecond)) % 360;
        }
    }
}
