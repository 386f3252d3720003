/*
 * Paints a backdrop from back to front: sky and stars, haze, trees, two lines of land, grass or
 * pebbles, then the sea and its ground. The order matters, because later steps hide the lower
 * edges of earlier ones. One paint goes through all of them, so a step that sets a shader or a
 * stroke style puts it back before the next one draws. The random generators have fixed seeds or
 * take them from the landscape, so equal size and landscape repeat the same scatter.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Draws an eon's sky, land and sea for a picture of any width. Slow and exact: the result is kept as one picture.</summary>
internal static class LandscapeArtist
{
    /// <summary>Where the sea begins, below the picture's upper edge.</summary>
    public const float SeaLine = 585;

    /// <summary>
    /// Heights above the water are fixed distances from the upper edge, while a wider picture gets
    /// more stars, clouds and tufts instead of stretched ones; only the water follows size.Height.
    /// </summary>
    public static void Draw(SKCanvas canvas, SKSize size, Landscape landscape)
    {
        using var paint = new SKPaint { IsAntialias = true };
        DrawSky(canvas, size, landscape, paint);
        DrawHaze(canvas, size, landscape, paint);
        // Trees go before the far land, which then covers their feet.
        DrawForest(canvas, size, landscape, paint);
        DrawLand(canvas, size, landscape.Far, paint);
        DrawLand(canvas, size, landscape.Near, paint);
        DrawGround(canvas, size, landscape, paint);
        // Hides the two units by which the land and the wet sand reach below SeaLine.
        DrawSea(canvas, size, landscape, paint);
        DrawDeep(canvas, size, landscape, paint);
    }

    private static void DrawSky(SKCanvas canvas, SKSize size, Landscape landscape, SKPaint paint)
    {
        var colors = landscape.Sky.Select(Landscape.Color).ToArray();
        // The gradient ends 40 below the far crest; from there to SeaLine the clamp repeats the
        // last colour, so valleys in the land show no gap.
        using (var shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, landscape.Far.Crest + 40), colors, SKShaderTileMode.Clamp))
        {
            Use(paint, shader);
            canvas.DrawRect(0, 0, size.Width, SeaLine, paint);
            paint.Shader = null;
        }

        var random = new Random(41);
        // A clear night has 110 stars for each 720 of width; a width of 1440 with Stars at 0.5
        // gives 110 as well.
        var count = (int)(size.Width / 720 * 110 * landscape.Stars);
        for (var i = 0; i < count; i++)
        {
            // The product of two random numbers leans towards zero, so stars crowd near 90 and
            // thin out towards 410.
            var y = 90 + (random.NextSingle() * random.NextSingle() * 320);
            // Lower stars are dimmer: the limit falls from about 0.81 at 90 to 0.15 at 410, which
            // keeps the alpha below between 60 and 214.
            var brightness = random.NextSingle() * (1 - (y / 480));
            paint.Color = SKColors.White.WithAlpha((byte)(60 + (190 * brightness)));
            canvas.DrawCircle(random.NextSingle() * size.Width, y, 0.6f + (1.7f * random.NextSingle() * brightness), paint);
        }
    }

    /// <summary>The light that lies over the horizon, and thin clouds in it.</summary>
    private static void DrawHaze(SKCanvas canvas, SKSize size, Landscape landscape, SKPaint paint)
    {
        // Reads the last colour of the sky, so Sky must not be empty.
        var light = Blend(Landscape.Color(landscape.Sky[^1]), SKColors.White, 0.5f);
        using (var glow = SKShader.CreateRadialGradient(new SKPoint(size.Width * 0.56f, landscape.Far.Crest + 20), 420, [light.WithAlpha(0x50), light.WithAlpha(0)], SKShaderTileMode.Clamp))
        {
            Use(paint, glow);
            canvas.DrawRect(0, 0, size.Width, SeaLine, paint);
            paint.Shader = null;
        }

        var random = new Random(landscape.Far.Seed);
        for (var i = 0; i < size.Width / 110; i++)
        {
            // Clouds lie between 190 and 40 above the far crest.
            var (x, y) = (random.NextSingle() * size.Width, landscape.Far.Crest - 190 + (random.NextSingle() * 150));
            var (width, height) = (90 + (random.NextSingle() * 190), 5 + (random.NextSingle() * 7));
            paint.Color = light.WithAlpha((byte)(0x14 + random.Next(0x1C)));
            canvas.DrawRoundRect(x - (width / 2), y, width, height, height / 2, height / 2, paint);
            canvas.DrawRoundRect(x - (width / 4), y - (height * 0.8f), width * 0.55f, height, height / 2, height / 2, paint);
        }
    }

    /// <summary>Trees on the far crest, small and pale with distance.</summary>
    private static void DrawForest(SKCanvas canvas, SKSize size, Landscape landscape, SKPaint paint)
    {
        if (landscape.Forest == Forest.None)
            return;
        var random = new Random(landscape.Far.Seed * 3);
        var color = Landscape.Color(landscape.Far.Top);
        // Steps are between 9 and 35 wide, and the loop starts and ends 10 outside the picture so
        // that trees can be cut by its edges.
        for (var x = -10f; x < size.Width + 10; x += 9 + (random.NextSingle() * 26))
        {
            // Trees stand in groups with clearings between them.
            if (MathF.Sin((x - (size.Width / 2)) / 84) + (0.4f * MathF.Sin(x / 23)) < 0.15f)
                continue;
            // Uses the same height formula as DrawLand, with x taken from the middle, so a tree
            // follows the hill; the 5 sinks its foot into the land that is painted next.
            var foot = landscape.Far.Crest - (landscape.Far.Wave * HeightAt(landscape.Far, x - (size.Width / 2))) + 5;
            var height = 16 + (random.NextSingle() * 20);
            paint.Color = Blend(color, Landscape.Color(landscape.Far.Bottom), 0.2f + (random.NextSingle() * 0.5f));
            if (landscape.Forest == Forest.Pointed)
            {
                using var tree = new SKPathBuilder();
                tree.MoveTo(x - (height * 0.28f), foot);
                tree.LineTo(x, foot - height);
                tree.LineTo(x + (height * 0.28f), foot);
                tree.Close();
                using var path = tree.Detach();
                canvas.DrawPath(path, paint);
            }
            else
            {
                canvas.DrawRect(x - 1.5f, foot - (height * 0.6f), 3, height * 0.6f, paint);
                canvas.DrawOval(x, foot - (height * 0.72f), height * 0.36f, height * 0.32f, paint);
            }
        }
    }

    /// <summary>Grass or pebbles on the near land, and the wet sand where it meets the sea.</summary>
    private static void DrawGround(SKCanvas canvas, SKSize size, Landscape landscape, SKPaint paint)
    {
        var random = new Random(landscape.Near.Seed);
        var (top, bottom) = (Landscape.Color(landscape.Near.Top), Landscape.Color(landscape.Near.Bottom));
        // One tuft for each 5 of width, or one pebble for each 11 where no forest grows.
        for (var i = 0; i < size.Width / (landscape.Forest == Forest.None ? 11 : 5); i++)
        {
            var x = random.NextSingle() * size.Width;
            var crest = landscape.Near.Crest - (landscape.Near.Wave * HeightAt(landscape.Near, x - (size.Width / 2)));
            // Keeps clear of both borders: with the crest at 500, y runs from 506 to 577, which is
            // 8 above SeaLine.
            var y = crest + 6 + (random.NextSingle() * (SeaLine - crest - 14));
            // Every third mark is darkened from the lower colour, the others are lightened from
            // the upper one.
            paint.Color = Blend(i % 3 == 0 ? bottom : top, i % 3 == 0 ? SKColors.Black : SKColors.White, 0.14f + (random.NextSingle() * 0.12f)).WithAlpha(0xA0);
            if (landscape.Forest == Forest.None)
            {
                canvas.DrawOval(x, y, 2 + (random.NextSingle() * 5), 1.5f + (random.NextSingle() * 1.5f), paint);
                continue;
            }

            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeCap = SKStrokeCap.Round;
            paint.StrokeWidth = 2;
            // Blades grow longer further down the slope, as if nearer: 70 below the crest adds
            // 4.9.
            var height = 4 + ((y - crest) * 0.07f) + (random.NextSingle() * 3);
            canvas.DrawLine(x - 3, y, x - 5, y - height, paint);
            canvas.DrawLine(x, y, x, y - (height * 1.4f), paint);
            canvas.DrawLine(x + 3, y, x + 5, y - height, paint);
            // Back to filling, which the shore and the later steps rely on.
            paint.Style = SKPaintStyle.Fill;
        }

        using var shore = SKShader.CreateLinearGradient(new SKPoint(0, SeaLine - 16), new SKPoint(0, SeaLine),
            [Landscape.Color(landscape.Bed).WithAlpha(0), Blend(Landscape.Color(landscape.Bed), SKColors.White, 0.25f).WithAlpha(0xC0)], SKShaderTileMode.Clamp);
        Use(paint, shore);
        canvas.DrawRect(0, SeaLine - 16, size.Width, 18, paint);
        paint.Shader = null;
    }

    /// <summary>
    /// Closes the crest line into a shape that reaches 2 below SeaLine, so no seam shows at the
    /// water.
    /// </summary>
    private static void DrawLand(SKCanvas canvas, SKSize size, Land land, SKPaint paint)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, SeaLine + 2);
        // Going 6 beyond the width makes the last point lie past the right edge, whatever the
        // width is.
        for (var x = 0f; x <= size.Width + 6; x += 6)
            outline.LineTo(x, land.Crest - (land.Wave * HeightAt(land, x - (size.Width / 2))));
        outline.LineTo(size.Width, SeaLine + 2);
        outline.Close();
        using var path = outline.Detach();
        var top = land.Crest - land.Wave;
        using var shader = SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, SeaLine),
            [Landscape.Color(land.Top), Landscape.Color(land.Bottom)], SKShaderTileMode.Clamp);
        Use(paint, shader);
        canvas.DrawPath(path, paint);
        paint.Shader = null;
        // A thin light on the crest lifts the land off the sky.
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 2;
        paint.Color = SKColors.White.WithAlpha(0x1C);
        canvas.DrawPath(path, paint);
        paint.Style = SKPaintStyle.Fill;
    }

    /// <summary>
    /// Height of the land as a share of Wave, positive upwards; hills stay within 1.1 either way.
    /// Callers pass x from the picture's middle, so a wider picture shows more land at both sides
    /// without moving what stands in the middle. Seed only shifts the waves sideways.
    /// </summary>
    private static float HeightAt(Land land, float x)
    {
        var turn = land.Seed * 1.7f;
        return land.Shape switch
        {
            LandShape.Peaks => (Peak((x / 190) + turn) * 0.9f) + (Peak((x / 74) + (turn * 2)) * 0.35f) - 0.4f,
            LandShape.Dunes => (Math.Abs(MathF.Sin((x / 210) + turn)) * 1.1f) - 0.3f + (0.2f * MathF.Sin((x / 95) + turn)),
            _ => (0.75f * MathF.Sin((x / 130) + turn)) + (0.35f * MathF.Sin((x / 61) + (turn * 1.9f))),
        };
    }

    /// <summary>
    /// A zigzag between 0 and 1 that repeats with each whole number: 0 gives 0, 0.25 gives 0.5 and
    /// 0.5 gives 1. Floor keeps it even left of the middle, where -0.25 becomes 0.75 and gives 0.5.
    /// </summary>
    private static float Peak(float at)
    {
        var part = at - MathF.Floor(at);
        return 1 - (2 * Math.Abs(part - 0.5f));
    }

    private static void DrawSea(SKCanvas canvas, SKSize size, Landscape landscape, SKPaint paint)
    {
        // Sea must hold at least two colours, surface first.
        var (surface, deep) = (Landscape.Color(landscape.Sea[0]), Landscape.Color(landscape.Sea[1]));
        // The deep colour is reached at three quarters of the way down and stays from there.
        using (var shader = SKShader.CreateLinearGradient(new SKPoint(0, SeaLine), new SKPoint(0, size.Height), [surface, deep], [0, 0.75f], SKShaderTileMode.Clamp))
        {
            Use(paint, shader);
            canvas.DrawRect(0, SeaLine, size.Width, size.Height - SeaLine, paint);
            paint.Shader = null;
        }

        // Foam along the shore.
        for (var x = 0f; x < size.Width; x += 26)
        {
            paint.Color = SKColors.White.WithAlpha(0x70);
            // Ovals 34 wide stand 26 apart, so they overlap into one band of uneven thickness.
            canvas.DrawOval(x, SeaLine + 1, 17, 2.2f + (1.4f * MathF.Sin(x / 37)), paint);
        }

        // The glints and the beams share this generator, so another number of draws for the glints
        // would also move the beams.
        var random = new Random(7);
        for (var i = 0; i < size.Width / 720 * 26; i++)
        {
            var y = SeaLine + 10 + (random.NextSingle() * random.NextSingle() * 190);
            var length = 26 + (random.NextSingle() * 44);
            var x = (random.NextSingle() * (size.Width + 60)) - 30;
            // Glints fade with depth, from alpha 77 at 10 below SeaLine to 30 at 200.
            paint.Color = SKColors.White.WithAlpha((byte)(0x50 - ((y - SeaLine) / 4)));
            canvas.DrawRoundRect(x, y, length, 3, 1.5f, 1.5f, paint);
        }

        // Beams of light that fade on their way down.
        for (var i = 0; i < size.Width / 150; i++)
        {
            var x = random.NextSingle() * size.Width;
            var width = 20 + (random.NextSingle() * 50);
            using var beam = new SKPathBuilder();
            beam.MoveTo(x, SeaLine);
            beam.LineTo(x + width, SeaLine);
            // The foot of the beam lies further left and is wider than its top: a width of 20
            // becomes 74.
            beam.LineTo(x + (width * 1.2f) - 120, SeaLine + 420);
            beam.LineTo(x - 170, SeaLine + 420);
            beam.Close();
            using var path = beam.Detach();
            using var shader = SKShader.CreateLinearGradient(new SKPoint(0, SeaLine), new SKPoint(0, SeaLine + 420),
                [SKColors.White.WithAlpha(0x1C), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
            Use(paint, shader);
            canvas.DrawPath(path, paint);
            paint.Shader = null;
        }

    }

    /// <summary>What lies below the beams of light: floating specks, dunes one behind the other, and what grows on them.</summary>
    private static void DrawDeep(SKCanvas canvas, SKSize size, Landscape landscape, SKPaint paint)
    {
        // Also handed to DrawKelp, so the specks drawn first influence where the weed stands.
        var random = new Random(landscape.Near.Seed * 5);
        for (var i = 0; i < size.Width / 9; i++)
        {
            var y = SeaLine + 60 + (random.NextSingle() * (size.Height - SeaLine - 200));
            paint.Color = SKColors.White.WithAlpha((byte)(0x10 + random.Next(0x24)));
            canvas.DrawCircle(random.NextSingle() * size.Width, y, 1 + (random.NextSingle() * random.NextSingle() * 3.5f), paint);
        }

        var deep = Landscape.Color(landscape.Sea[1]);
        // From the furthest dune to the nearest.
        for (var layer = 0; layer < 3; layer++)
        {
            // Each nearer dune lies 50 lower and is flatter, with waves of 26, 22 and 18; Shape is
            // left at its default, Hills.
            var bed = new Land { Crest = size.Height - 230 + (layer * 50), Wave = 26 - (layer * 4), Seed = landscape.Near.Seed + (layer * 3) };
            // Distance mixes in the water's colour: the crests take 78, 58 and 38 percent of it.
            var (near, far) = (Blend(Landscape.Color(landscape.Bed), deep, 0.78f - (layer * 0.2f)), Blend(Landscape.Color(landscape.Bed), deep, 0.92f - (layer * 0.08f)));
            if (landscape.Kelp.Length > 0)
                DrawKelp(canvas, size, bed, Blend(Landscape.Color(landscape.Kelp), deep, 0.7f - (layer * 0.24f)), random, paint);
            // After the weed of the same layer, so that the dune buries its feet.
            DrawDune(canvas, size, bed, near, far, paint);
        }
    }

    /// <summary>
    /// Built like DrawLand, but filled down to the picture's lower edge and without the light on
    /// the crest.
    /// </summary>
    private static void DrawDune(SKCanvas canvas, SKSize size, Land bed, SKColor top, SKColor bottom, SKPaint paint)
    {
        using var ground = new SKPathBuilder();
        ground.MoveTo(0, size.Height);
        for (var x = 0f; x <= size.Width + 6; x += 6)
            ground.LineTo(x, bed.Crest - (bed.Wave * HeightAt(bed, x - (size.Width / 2))));
        ground.LineTo(size.Width, size.Height);
        ground.Close();
        using var floor = ground.Detach();
        using var fade = SKShader.CreateLinearGradient(new SKPoint(0, bed.Crest - 20), new SKPoint(0, size.Height), [top, bottom], SKShaderTileMode.Clamp);
        Use(paint, fade);
        canvas.DrawPath(floor, paint);
        paint.Shader = null;
    }

    /// <summary>Bushels of weed that reach for the light.</summary>
    private static void DrawKelp(SKCanvas canvas, SKSize size, Land bed, SKColor color, Random random, SKPaint paint)
    {
        paint.Color = color;
        // The first bushel starts within 120 of the left edge, and the gaps after it are 130 to
        // 300.
        for (var bushel = random.NextSingle() * 120; bushel < size.Width; bushel += 130 + (random.NextSingle() * 170))
        {
            for (var strand = 0; strand < 4; strand++)
            {
                var x = bushel + (strand * 13) - 20;
                var foot = bed.Crest - (bed.Wave * HeightAt(bed, x - (size.Width / 2))) + 8;
                var (height, turn) = (60 + (random.NextSingle() * 110), random.NextSingle() * MathF.Tau);
                using var outline = new SKPathBuilder();
                outline.MoveTo(x - 5, foot);
                // Up one side and down the other: the strand is 10 wide at its foot and narrows to
                // a point as at nears 1.
                for (var at = 0f; at <= 1; at += 0.1f)
                    outline.LineTo(x - (5 * (1 - at)) + Sway(at), foot - (height * at));
                for (var at = 1f; at >= 0; at -= 0.1f)
                    outline.LineTo(x + (5 * (1 - at)) + Sway(at), foot - (height * at));
                outline.Close();
                using var path = outline.Detach();
                canvas.DrawPath(path, paint);

                // Grows with at, so the foot stays in place and the tip bends by up to 12; turn
                // gives each strand its own bend.
                float Sway(float at) => at * 12 * MathF.Sin((at * 5) + turn);
            }
        }
    }

    /// <summary>
    /// Callers set paint.Shader back to null afterwards, because a shader left in place would
    /// replace the plain colours that later steps set.
    /// </summary>
    private static void Use(SKPaint paint, SKShader shader)
    {
        paint.Shader = shader;
        // A shader is seen through the paint's own opacity.
        paint.Color = SKColors.White;
    }

    /// <summary>
    /// The result is opaque whatever the alpha of a and b, so callers apply WithAlpha afterwards;
    /// share runs from 0 for a to 1 for b.
    /// </summary>
    private static SKColor Blend(SKColor a, SKColor b, float share) => new(
        (byte)(a.Red + ((b.Red - a.Red) * share)), (byte)(a.Green + ((b.Green - a.Green) * share)), (byte)(a.Blue + ((b.Blue - a.Blue) * share)));
}
