using SkiaSharp;

namespace Tarvello;

/// <summary>Draws an eon's sky, land and sea for a picture of any width. Slow and exact: the result is kept as one picture.</summary>
internal static class LandscapeArtist
{
    /// <summary>Where the sea begins, below the picture's upper edge.</summary>
    public const float SeaLine = 585;

    public static void Draw(SKCanvas canvas, SKSize size, Landscape landscape)
    {
        using var paint = new SKPaint { IsAntialias = true };
        DrawSky(canvas, size, landscape, paint);
        DrawLand(canvas, size, landscape.Far, paint);
        DrawLand(canvas, size, landscape.Near, paint);
        DrawSea(canvas, size, landscape, paint);
    }

    private static void DrawSky(SKCanvas canvas, SKSize size, Landscape landscape, SKPaint paint)
    {
        var colors = landscape.Sky.Select(Landscape.Color).ToArray();
        using (var shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, landscape.Far.Crest + 40), colors, SKShaderTileMode.Clamp))
        {
            Use(paint, shader);
            canvas.DrawRect(0, 0, size.Width, SeaLine, paint);
            paint.Shader = null;
        }

        var random = new Random(41);
        var count = (int)(size.Width / 720 * 110 * landscape.Stars);
        for (var i = 0; i < count; i++)
        {
            var y = 90 + (random.NextSingle() * random.NextSingle() * 320);
            var brightness = random.NextSingle() * (1 - (y / 480));
            paint.Color = SKColors.White.WithAlpha((byte)(60 + (190 * brightness)));
            canvas.DrawCircle(random.NextSingle() * size.Width, y, 0.6f + (1.7f * random.NextSingle() * brightness), paint);
        }
    }

    private static void DrawLand(SKCanvas canvas, SKSize size, Land land, SKPaint paint)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, SeaLine + 2);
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

    private static float Peak(float at)
    {
        var part = at - MathF.Floor(at);
        return 1 - (2 * Math.Abs(part - 0.5f));
    }

    private static void DrawSea(SKCanvas canvas, SKSize size, Landscape landscape, SKPaint paint)
    {
        var (surface, deep) = (Landscape.Color(landscape.Sea[0]), Landscape.Color(landscape.Sea[1]));
        using (var shader = SKShader.CreateLinearGradient(new SKPoint(0, SeaLine), new SKPoint(0, size.Height), [surface, deep], [0, 0.75f], SKShaderTileMode.Clamp))
        {
            Use(paint, shader);
            canvas.DrawRect(0, SeaLine, size.Width, size.Height - SeaLine, paint);
            paint.Shader = null;
        }

        var random = new Random(7);
        for (var i = 0; i < size.Width / 720 * 26; i++)
        {
            var y = SeaLine + 10 + (random.NextSingle() * random.NextSingle() * 190);
            var length = 26 + (random.NextSingle() * 44);
            var x = (random.NextSingle() * (size.Width + 60)) - 30;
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

        var bed = new Land { Top = landscape.Bed, Bottom = landscape.Bed, Crest = size.Height - 130, Wave = 18, Seed = landscape.Near.Seed };
        using var ground = new SKPathBuilder();
        ground.MoveTo(0, size.Height);
        for (var x = 0f; x <= size.Width + 6; x += 6)
            ground.LineTo(x, bed.Crest - (bed.Wave * HeightAt(bed, x - (size.Width / 2))));
        ground.LineTo(size.Width, size.Height);
        ground.Close();
        using var floor = ground.Detach();
        var color = Landscape.Color(landscape.Bed);
        using var fade = SKShader.CreateLinearGradient(new SKPoint(0, bed.Crest - 20), new SKPoint(0, size.Height),
            [Blend(color, deep, 0.35f), Blend(color, deep, 0.75f)], SKShaderTileMode.Clamp);
        Use(paint, fade);
        canvas.DrawPath(floor, paint);
        paint.Shader = null;
    }

    private static void Use(SKPaint paint, SKShader shader)
    {
        paint.Shader = shader;
        // A shader is seen through the paint's own opacity.
        paint.Color = SKColors.White;
    }

    private static SKColor Blend(SKColor a, SKColor b, float share) => new(
        (byte)(a.Red + ((b.Red - a.Red) * share)), (byte)(a.Green + ((b.Green - a.Green) * share)), (byte)(a.Blue + ((b.Blue - a.Blue) * share)));
}
