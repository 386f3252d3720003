/*
 * Paints finished images for things thrown out by a light: pictures, water balls, stones and soft
 * glows. Sizes come in units and are multiplied by the scale only when a surface is made, so the
 * canvases are scaled and the drawing code stays in units. Pictures pass through Shape, which
 * gives size, tilt and margin, and then through Lit, which adds halo, light, shade and rim; a ball
 * of sea is built up in Drop, and its inhabitants take the same two steps inside it. Nothing is
 * kept between calls but the scale and the store, and each finished image is the caller's to
 * dispose.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Paints what the light throws out, each thing once at the size at which it is seen longest: lit from where the light is, with its
/// tilt. Nothing turns in the air, because turned pictures are slow to draw, and upside down nobody is recognised.
/// </summary>
internal sealed class ThrownArtist(float scale, PictureStore store)
{
    /// <summary>Around each thing, for its glow.</summary>
    public const float Margin = 26;

    /// <summary>
    /// The blur's sigma, in units. Such a blur fades out over about three sigmas, here 27, which is
    /// about Margin: a larger bloom needs a larger margin, or the halo is cut off at the image's
    /// edge.
    /// </summary>
    private const float Bloom = 9;
    /// <summary>
    /// How far DrawRim shifts the shape to leave its bright edge, in units. Far things get half of
    /// it, 2.5.
    /// </summary>
    private const float RimWidth = 5;

    private static readonly SKColor Fire = SKColor.Parse("#FFAA3C");
    private static readonly SKColor Rim = SKColor.Parse("#FFF2C0");
    private static readonly SKColor Halo = SKColor.Parse("#FFCF7A");
    private static readonly SKColor Haze = SKColor.Parse("#FF966E");
    /// <summary>
    /// Multiplied over the side away from the light, so a darker colour here means a deeper shadow.
    /// Near things take NearShade instead.
    /// </summary>
    private static readonly SKColor Shade = SKColor.Parse("#B8A0F0");
    private static readonly SKColor Water = SKColor.Parse("#1C50B8");
    private static readonly SKColor NearShade = SKColor.Parse("#8A6AD8");

    /// <param name="at">From the light.</param>
    /// <param name="width">In units, as everything here.</param>
    public SKImage Paint(Thrown thrown, Vector2 at, float width)
    {
        // The light is the origin, so the way back to it is the negated place. A place of exactly
        // zero has no direction and must not be passed.
        var toLight = -Vector2.Normalize(at);
        if (thrown.Sea != null)
            return Drop(thrown, toLight, width);
        // Whoever is close at the right looks inwards.
        var isMirrored = thrown.Spot == ThrownSpot.NearRight;
        using var picture = PictureOf(thrown.Pictures[0], width);
        return Lit(Shape(picture, width, thrown.Spot.Tilt, isMirrored), toLight, thrown.Spot.Depth);
    }

    /// <summary>Water without anybody, as there are many.</summary>
    public SKImage PlainDrop(float width)
    {
        // The surface is larger than the water by Margin on each side, as with lit things, so the
        // image is width + 52 units wide. No light direction enters here, so one image serves
        // wherever it flies.
        using var surface = NewSurface(width, width);
        var canvas = surface.Canvas;
        canvas.Translate(Margin, Margin);
        var middle = new SKPoint(width / 2, width / 2);
        using var outline = Uneven(middle, width / 2, 1);
        using (var water = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(width * 0.56f, width * 0.66f), width * 0.72f,
            [SKColor.Parse("#B8FFF4").WithAlpha(0xE8), SKColor.Parse("#58D4E0").WithAlpha(0xD8), SKColor.Parse("#1C78B4").WithAlpha(0xF0), SKColor.Parse("#14468C")],
            [0, 0.4f, 0.8f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPath(outline, water);
        using (var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 1.4f, Color = SKColor.Parse("#D8FAFF").WithAlpha(0xB0) })
            canvas.DrawPath(outline, line);
        Shine(canvas, width);
        return surface.Snapshot();
    }

    /// <summary>A splinter of the old earth.</summary>
    public SKImage Stone(float width, int seed)
    {
        // The seed fixes all ten random numbers, so the same seed and width give the same outline.
        // Changing the order in which they are drawn changes each stone.
        var chance = new Random(seed);
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 5; i++)
        {
            // Each corner stays in the first 60 % of its own fifth of the circle. So the angles
            // only grow, neighbours are at least 28.8 degrees apart, and the outline cannot cross
            // itself.
            var (sin, cos) = MathF.SinCos((i + (0.6f * chance.NextSingle())) / 5 * MathF.Tau);
            var reach = width / 2 * (0.7f + (0.3f * chance.NextSingle()));
            // Nothing is translated here, so Margin is added by hand. The factor 0.62 flattens the
            // stone.
            var at = new SKPoint(Margin + (width / 2) + (cos * reach), Margin + (width / 2) + (sin * reach * 0.62f));
            if (i == 0)
                outline.MoveTo(at);
            else
                outline.LineTo(at);
        }

        outline.Close();
        using var shape = outline.Detach();
        using var surface = NewSurface(width, width);
        using (var rock = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(0, Margin), new(width, Margin + width),
                [SKColor.Parse("#9A62D0"), SKColor.Parse("#3A1A6A")], SKShaderTileMode.Clamp),
        })
            surface.Canvas.DrawPath(shape, rock);
        // Y grows downwards, so (0, -1) means light from straight above. Lit disposes the snapshot
        // that it is given.
        return Lit(surface.Snapshot(), new Vector2(0, -1), ThrownDepth.Far);
    }

    /// <summary>A picture of its own, as soft light with a bright middle.</summary>
    public SKImage Glow(float width, params ReadOnlySpan<(SKColor Color, float At)> colors)
    {
        // Made without NewSurface: a glow has no margin and fills its square exactly.
        using var surface = Surfaces.Create((int)(width * scale), (int)(width * scale));
        surface.Canvas.Scale(scale);
        // The last stop lies at half the width and is clamped beyond it, so a last colour that is
        // not transparent would fill the square's corners too.
        using var light = new SKPaint { IsDither = true, Shader = SKShader.CreateRadialGradient(new(width / 2, width / 2), width / 2,
            [.. colors.ToArray().Select(static color => color.Color)], [.. colors.ToArray().Select(static color => color.At)], SKShaderTileMode.Clamp) };
        surface.Canvas.DrawRect(0, 0, width, width, light);
        return surface.Snapshot();
    }

    /// <summary>A small thing with a halo, in the middle of a square.</summary>
    public SKImage Shining(string picture, float width)
    {
        using var source = store.Make(picture, width * scale);
        return Lit(Shape(source, width, 0, isMirrored: false), new Vector2(0, -1), ThrownDepth.Middle);
    }

    /// <summary>
    /// Asks for half as many pixels again as the width needs, so that the picture is scaled down
    /// when Shape draws it. The caller disposes what it gets.
    /// </summary>
    private SKImage PictureOf(string picture, float width) => store.Make(Thrown.CloseUpOf(picture, store), width * scale * 1.5f);

    /// <summary>At its size and tilt, in the middle of its place.</summary>
    private SKImage Shape(SKImage picture, float width, float tilt, bool isMirrored)
    {
        var height = width * picture.Height / picture.Width;
        // The room is the upright box around the tilted picture. For 100 by 200 units at 30
        // degrees it is 100 · 0.87 + 200 · 0.5 = 187 wide and 200 · 0.87 + 100 · 0.5 = 223 high.
        // The tilt's sign makes no difference to it, hence Abs.
        var (sin, cos) = MathF.SinCos(Math.Abs(tilt) * MathF.PI / 180);
        var (roomX, roomY) = ((width * cos) + (height * sin), (height * cos) + (width * sin));
        using var surface = NewSurface(roomX, roomY);
        var canvas = surface.Canvas;
        // The last call acts on the picture first: it is mirrored, then tilted, then moved to the
        // middle. So a mirrored picture leans the same way as one that is not.
        canvas.Translate(Margin + (roomX / 2), Margin + (roomY / 2));
        canvas.RotateDegrees(tilt);
        canvas.Scale(isMirrored ? -1 : 1, 1);
        canvas.DrawImage(picture, SKRect.Create(-width / 2, -height / 2, width, height), Sampling.Small);
        return surface.Snapshot();
    }

    /// <summary>
    /// Takes over the shape and disposes it, so a caller must not use it afterwards. The shape must
    /// carry Margin on all sides, since the halo spreads there and the light is measured without
    /// it.
    /// </summary>
    private SKImage Lit(SKImage shape, Vector2 toLight, ThrownDepth depth)
    {
        using (shape)
        {
            var size = new Vector2(shape.Width, shape.Height) / scale;
            using var surface = Surfaces.Create(shape.Width, shape.Height);
            var canvas = surface.Canvas;
            canvas.Scale(scale);
            var place = SKRect.Create(size.X, size.Y);
            using (var halo = new SKPaint
            {
                ColorFilter = SKColorFilter.CreateBlendMode(Halo.WithAlpha(0x90), SKBlendMode.SrcIn), ImageFilter = SKImageFilter.CreateBlur(Bloom, Bloom),
            })
                canvas.DrawImage(shape, place, Sampling.Small, halo);

            // The washes cover the whole rectangle and are cut to the shape at the end. That must
            // happen in a layer of its own, or the cut would take away the halo beneath as well.
            canvas.SaveLayer();
            canvas.DrawImage(shape, place, Sampling.Small);
            var (middle, inner) = (size / 2, size - new Vector2(2 * Margin));
            // The extent of the box without margins along the light. For 100 by 200 units lit from
            // above it is 200, so bright lies at y = 26, the box's upper edge, and dark at y =
            // 226.
            var length = Math.Abs(inner.X * toLight.X) + Math.Abs(inner.Y * toLight.Y);
            var (bright, dark) = (middle + (toLight * length / 2), middle - (toLight * length / 2));
            // Fire fades out after 40 % of the length, and the shade ends at 10 % from the middle
            // towards the light, which is the same line: y = 106 in the example above. So the two
            // washes meet without overlapping.
            Wash(canvas, place, bright, bright - (toLight * length * 0.4f), Fire.WithAlpha(0xD8), Fire.WithAlpha(0), SKBlendMode.Overlay);
            Wash(canvas, place, dark, middle + (toLight * length * 0.1f), depth == ThrownDepth.Near ? NearShade : Shade, SKColors.White, SKBlendMode.Multiply);
            if (depth == ThrownDepth.Far)
                canvas.DrawColor(Haze.WithAlpha(0x24), SKBlendMode.SrcOver);
            // DstIn keeps the layer only where the shape is opaque, which removes what the washes
            // left around it.
            using (var only = new SKPaint { BlendMode = SKBlendMode.DstIn })
                canvas.DrawImage(shape, place, Sampling.Small, only);
            canvas.Restore();
            DrawRim(canvas, shape, place, toLight, depth == ThrownDepth.Far ? RimWidth / 2 : RimWidth);
            return surface.Snapshot();
        }
    }

    /// <summary>The edge that looks at the light: the shape without itself, a little further away.</summary>
    private static void DrawRim(SKCanvas canvas, SKImage shape, SKRect place, Vector2 toLight, float width)
    {
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.2f, 1.2f), Color = SKColors.White.WithAlpha(0xE0) };
        // The blur belongs to the layer's paint, so it works at Restore, on the finished sliver.
        // Blurring the two copies separately would soften the cut between them.
        canvas.SaveLayer(soft);
        using (var bright = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Rim, SKBlendMode.SrcIn) })
            canvas.DrawImage(shape, place, Sampling.Small, bright);
        using (var away = new SKPaint { BlendMode = SKBlendMode.DstOut })
        {
            // Lit from above with a width of 5, the erasing copy lies 5 units lower, and only what
            // sticks out at the top remains. The rectangle is a copy, so the caller's stays where
            // it was.
            place.Offset(-toLight.X * width, -toLight.Y * width);
            canvas.DrawImage(shape, place, Sampling.Small, away);
        }

        canvas.Restore();
    }

    /// <summary>
    /// Colour one fills all that lies before from, other all that lies beyond to. Callers therefore
    /// end on a colour that changes nothing in their mode: a transparent one for Overlay, white for
    /// Multiply.
    /// </summary>
    private static void Wash(SKCanvas canvas, SKRect place, Vector2 from, Vector2 to, SKColor one, SKColor other, SKBlendMode mode)
    {
        using var wash = new SKPaint { BlendMode = mode, Shader = SKShader.CreateLinearGradient(new(from.X, from.Y), new(to.X, to.Y), [one, other], SKShaderTileMode.Clamp) };
        canvas.DrawRect(place, wash);
    }

    /// <summary>A ball of an eon's sea. Its hero is larger than the water that it bursts out of.</summary>
    private SKImage Drop(Thrown thrown, Vector2 toLight, float width)
    {
        var isHero = thrown.Spot == ThrownSpot.SeaHero;
        // For a width of 100 the hero's room is 150, so the ball starts 26 + 25 = 51 units in. The
        // drawing below counts from the ball's own corner, and the room around it takes what
        // reaches over.
        var room = isHero ? width * 1.5f : width * 1.12f;
        using var surface = NewSurface(room, room);
        var canvas = surface.Canvas;
        canvas.Translate(Margin + ((room - width) / 2), Margin + ((room - width) / 2));
        var (middle, radius) = (new SKPoint(width / 2, width / 2), width / 2);
        using var outline = Uneven(middle, radius, thrown.Spot.Width);
        using (var halo = new SKPaint { IsAntialias = true, Color = Halo.WithAlpha(0x70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Bloom) })
            canvas.DrawPath(outline, halo);
        // Sea, edge and crescent are painted as full areas and need this clip to become round. The
        // inhabitants come after Restore, so that they may reach over the water's edge.
        canvas.Save();
        canvas.ClipPath(outline, SKClipOperation.Intersect, true);
        DrawSea(canvas, thrown.Sea!, width);
        using (var edge = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, radius,
                [SKColor.Parse("#0C2A78").WithAlpha(0), SKColor.Parse("#0C2A78").WithAlpha(0x18), SKColor.Parse("#0C2A78").WithAlpha(0xC0)],
                [0, 0.66f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawPaint(edge);
        // Gold lies on the side of the light like a crescent: all but a ball that is moved away from it.
        var away = new SKPoint(middle.X - (toLight.X * radius * 0.42f), middle.Y - (toLight.Y * radius * 0.42f));
        // With a radius of 100 the gradient's middle is moved 42 away from the light, and gold
        // begins 0.62 · 140 = 87 from there. The edge at the light is 142 away and gets the
        // brightest colour; the opposite one is only 58 away and gets none.
        using (var crescent = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(away, radius * 1.4f,
                [Rim.WithAlpha(0), Rim.WithAlpha(0), SKColor.Parse("#FFD2B0").WithAlpha(0xA0), SKColor.Parse("#FFFBEA").WithAlpha(0xF8)],
                [0, 0.62f, 0.84f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawPaint(crescent);
        canvas.Restore();
        using (var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Math.Max(2, width / 110), Color = SKColor.Parse("#DCF4FF").WithAlpha(0xD0) })
            canvas.DrawPath(outline, line);
        Shine(canvas, width);
        DrawInhabitants(canvas, thrown, toLight, width);
        return surface.Snapshot();
    }

    /// <summary>
    /// Fills a square of the ball's width and leaves it to the caller's clip to make it round.
    /// </summary>
    private void DrawSea(SKCanvas canvas, string world, float width)
    {
        const float seen = 400;
        // The ball shows 400 units of the world, so the sheet is asked for at a size at which
        // these fill the ball pixel for pixel. Zoom then turns world units into the pixels of the
        // sheet as it came.
        using var sheet = store.Make($"worlds/{world}/back", WorldPlace.Width * width / seen * scale);
        var zoom = sheet.Width / WorldPlace.Width;
        // From below the surface down to the first stones of the bed.
        canvas.DrawImage(sheet, SKRect.Create((WorldPlace.Width - seen) / 2 * zoom, (WorldPlace.SeaLine + 90) * zoom, seen * zoom, seen * zoom),
            SKRect.Create(width, width), Sampling.Small);
        // Against the fire around it even a pale sea is blue.
        using var water = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, width), [Water.WithAlpha(0x60), Water.WithAlpha(0xB8)], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(0, 0, width, width, water);
    }

    private void DrawInhabitants(SKCanvas canvas, Thrown thrown, Vector2 toLight, float width)
    {
        var isHero = thrown.Spot == ThrownSpot.SeaHero;
        for (var i = 0; i < thrown.Pictures.Count; i++)
        {
            // Size and middle in shares of the ball's width. The hero is wider than the ball, one
            // alone nearly fills it, and of two the first is larger at the lower left, the other
            // smaller at the upper right.
            var (share, x, y) = isHero ? (1.35f, 0.5f, 0.5f) : thrown.Pictures.Count == 1 ? (0.86f, 0.5f, 0.52f) : i == 0 ? (0.6f, 0.4f, 0.64f) : (0.42f, 0.66f, 0.34f);
            using var picture = PictureOf(thrown.Pictures[i], width * share);
            // The higher one is, the smaller it is drawn: all are to fit.
            var own = width * share * Math.Min(1, 1.1f * picture.Width / picture.Height);
            // Lit with the ball's own direction, so that light falls on both from one side. The
            // image has Margin around it on all sides, so centring it centres the one inside.
            using var lit = Lit(Shape(picture, own, isHero ? thrown.Spot.Tilt : 0, isMirrored: false), toLight, ThrownDepth.Middle);
            var size = new SKSize(lit.Width / scale, lit.Height / scale);
            canvas.DrawImage(lit, SKRect.Create((width * x) - (size.Width / 2), (width * y) - (size.Height / 2), size.Width, size.Height), Sampling.Small);
        }
    }

    /// <summary>One long light and a short one at the upper left.</summary>
    private static void Shine(SKCanvas canvas, float width)
    {
        // All measures are shares of the width, so the canvas must have the water's corner at its
        // origin.
        using var white = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(0xE0), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width / 90) };
        canvas.Save();
        canvas.RotateDegrees(-42, width * 0.25f, width * 0.2f);
        canvas.DrawOval(width * 0.25f, width * 0.2f, width * 0.155f, width * 0.042f, white);
        canvas.Restore();
        canvas.DrawOval(width * 0.5f, width * 0.095f, width * 0.036f, width * 0.022f, white);
    }

    /// <summary>
    /// The two waves add up to at most 0.025, so the reach stays between 0.95 and 1 of the radius
    /// and never leaves it. Whole multiples of the angle make the end meet the beginning; own
    /// shifts the waves, so equal values give equal outlines.
    /// </summary>
    private static SKPath Uneven(SKPoint middle, float radius, float own)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 60; i++)
        {
            var angle = i / 60f * MathF.Tau;
            var reach = radius * (0.975f + (0.014f * MathF.Sin((2 * angle) + own)) + (0.011f * MathF.Sin((3 * angle) + (2 * own))));
            var at = new SKPoint(middle.X + (MathF.Cos(angle) * reach), middle.Y + (MathF.Sin(angle) * reach));
            if (i == 0)
                outline.MoveTo(at);
            else
                outline.LineTo(at);
        }

        outline.Close();
        return outline.Detach();
    }

    private SKSurface NewSurface(float width, float height)
    {
        // Rounded up, so that no part of a pixel is lost at the edge: 100 units at a scale of 1.5
        // make 152 · 1.5 = 228 pixels. The origin is the margin's corner, and callers move in by
        // Margin themselves.
        var surface = Surfaces.Create((int)MathF.Ceiling((width + (2 * Margin)) * scale), (int)MathF.Ceiling((height + (2 * Margin)) * scale));
        surface.Canvas.Scale(scale);
        return surface;
    }
}
