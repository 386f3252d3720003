using SkiaSharp;

namespace Tarvello;

/// <summary>Draws the big bang as it looks at a moment. All of it follows from the time, so that no frame rate changes it.</summary>
internal sealed class BigBangStage : Graphic
{
    private const int Columns = 5;
    private const int Rows = 8;
    private const double WhiteFrom = 1.9;

    /// <summary>How near things are at the bang, and how fast they come: at 0 they pass the viewer.</summary>
    private const float FirstDistance = 1.16f;
    private const float Approach = 0.78f;

    private static readonly SKColor Core = SKColor.Parse("#FFF6D8");

    private static readonly Island[] Islands =
    [
        new(-96, 330, 300, "#3FA85C", "#1F6E45", [("worlds/jurassic/longneck", -26, 170), ("palm", 86, 118)]),
        new(-40, 345, 190, "#E6F2FF", "#8FB3E0", [("mammoth", -18, 96), ("conifer", 56, 62)]),
        new(12, 268, 180, "#4CB06A", "#25744A", [("house", -30, 66), ("tree", 44, 80)]),
        new(52, 372, 170, "#F2A0B5", "#A8506E", [("coral", 44, 60), ("worlds/cambrian/trilobite-blue", -22, 52)]),
        new(94, 330, 270, "#56B25E", "#2A7444", [("cow", -70, 64), ("hut", 0, 96), ("sunflower", 74, 66)]),
        new(148, 290, 190, "#E7B96A", "#A9763A", [("worlds/permian/sailback", -20, 76), ("cactus", 62, 62)]),
        new(194, 262, 190, "#6B3F4F", "#3B2238", [("volcano", 0, 126)]),
    ];

    /// <summary>Who flies by himself. The last ones come so close that the edge cuts them.</summary>
    private static readonly Flyer[] Flyers =
    [
        new("eagle", -62, 560, 110, 10), new("butterfly", -70, 250, 64, 24), new("worlds/silurian/jelly", 204, 190, 52, -20), new("penguin", 62, 200, 50, 30),
        new("dolphin", -8, 440, 92, -12), new("worlds/cretaceous/turtle", 124, 220, 60, 14), new("worlds/carboniferous/dragonfly", -142, 470, 110, -30),
        new("bacteria", 240, 470, 60, 40), new("worlds/devonian/banded", -20, 240, 50, -10), new("worlds/neogene/otter", 172, 500, 80, 20),
        new("whale", 118, 560, 330, -14), new("worlds/cretaceous/tyrant", 62, 600, 360, 4),
    ];

    private double _time;
    private float _dawn;

    /// <summary>The world as it stood when it broke.</summary>
    public SKImage? World
    {
        get;
        set
        {
            field?.Dispose();
            field = value;
        }
    }

    public static void Preload() =>
        _ = PictureStore.Current.PreloadAsync(Islands.SelectMany(static island =>
            island.Things.Select(static thing => thing.Picture)).Concat(Flyers.Select(static flyer => flyer.Picture)), 256);

    /// <param name="dawn">How far the white has gone again, from 0 to 1.</param>
    public void Show(double time, double dawn)
    {
        Set(ref _time, time);
        Set(ref _dawn, (float)dawn);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_time < BigBangAnimator.Bang)
            DrawFall(painter, bounds, (float)(_time / BigBangAnimator.Bang));
        else if (_time < BigBangAnimator.White)
            DrawBurst(painter, bounds, (float)(_time - BigBangAnimator.Bang));
        var white = _time < BigBangAnimator.Bang ? 0
            : _time < BigBangAnimator.Bang + 0.1 ? 1 - ((_time - BigBangAnimator.Bang - 0.03) / 0.07)
            : _time < BigBangAnimator.White ? (_time - WhiteFrom) / (BigBangAnimator.White - WhiteFrom)
            : 1 - _dawn;
        if (white > 0)
            painter.Fill(bounds, SKColors.White.WithAlpha((byte)(255 * Math.Min(1, white))));
    }

    /// <summary>The pieces fall into the middle, the nearest first, faster and faster.</summary>
    private void DrawFall(Painter painter, SKRect bounds, float share)
    {
        painter.Cached("Before the bang", bounds, static (canvas, size) =>
        {
            using var night = new SKPaint { Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width / 2, size.Height / 2), size.Height * 0.7f,
                [SKColor.Parse("#5A2F9E"), SKColor.Parse("#2A1466"), SKColor.Parse("#120930")], SKShaderTileMode.Clamp) };
            canvas.DrawRect(SKRect.Create(size), night);
        });
        var middle = new SKPoint(bounds.MidX, bounds.MidY);
        var light = 60 + (460 * share * share);
        painter.Spark(SKRect.Create(middle.X - (light / 2), middle.Y - (light / 2), light, light), SKColor.Parse("#FFC861"));
        if (World is not { } world)
            return;
        var canvas = painter.Canvas;
        var furthest = MathF.Sqrt((bounds.Width * bounds.Width) + (bounds.Height * bounds.Height)) / 2;
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 3,
            Color = SKColor.Parse("#FFE2A0").WithAlpha((byte)(220 * Math.Min(1, share * 1.5f))) };
        for (var piece = 0; piece < Columns * Rows; piece++)
        {
            var (column, row) = (piece % Columns, piece / Columns);
            SKPoint[] corners = [Corner(column, row, bounds), Corner(column + 1, row, bounds), Corner(column + 1, row + 1, bounds),
                Corner(column, row + 1, bounds)];
            var center = new SKPoint(corners.Average(static corner => corner.X), corners.Average(static corner => corner.Y));
            var start = 0.26f + (0.34f * SKPoint.Distance(center, middle) / furthest);
            var fall = Math.Clamp((share - start) / (1 - start), 0, 1);
            fall *= fall * fall;
            if (fall >= 0.99f)
                continue;
            using var outline = new SKPathBuilder();
            outline.AddPoly(corners, true);
            using var shape = outline.Detach();
            canvas.Save();
            canvas.Translate(center.X + ((middle.X - center.X) * fall), center.Y + ((middle.Y - center.Y) * fall));
            canvas.RotateDegrees(fall * (140 + (220 * Spread(piece, 0.618f))) * (piece % 2 == 0 ? 1 : -1));
            // Cracks open before anything falls.
            canvas.Scale((1 - (0.03f * Math.Min(1, share * 3))) * (1 - (0.94f * fall)));
            canvas.Translate(-center.X, -center.Y);
            canvas.DrawPath(shape, edge);
            canvas.ClipPath(shape, SKClipOperation.Intersect, true);
            canvas.DrawImage(world, bounds, new SKSamplingOptions(SKFilterMode.Linear));
            canvas.Restore();
        }
    }

    private static SKPoint Corner(int column, int row, SKRect bounds)
    {
        var number = (row * (Columns + 1)) + column;
        var (x, y) = ((float)column / Columns, (float)row / Rows);
        if (column is > 0 and < Columns)
            x += (Spread(number, 0.618f) - 0.5f) * 0.6f / Columns;
        if (row is > 0 and < Rows)
            y += (Spread(number, 0.414f) - 0.5f) * 0.6f / Rows;
        return new SKPoint(bounds.Left + (x * bounds.Width), bounds.Top + (y * bounds.Height));
    }

    private static void DrawBurst(Painter painter, SKRect bounds, float since)
    {
        var middle = new SKPoint(bounds.MidX, bounds.MidY);
        painter.Cached("Big bang", bounds, DrawLight);
        DrawStreaks(painter, bounds, middle, since);
        DrawShock(painter, bounds, middle, since);
        var unit = Math.Min(bounds.Height / Screen.DesignSize.Y, 1.2f);
        // A wide window is filled to its sides.
        var wide = Math.Max(1, 0.9f * bounds.Width / bounds.Height);
        foreach (var island in Islands)
            DrawIsland(painter, middle, island, NearnessAt(since, 0.9f + (0.2f * Spread((int)island.Distance, 0.618f))) * unit, wide);
        var core = 150 + (210 * MathF.Exp(-since * 3));
        painter.Spark(SKRect.Create(middle.X - core, middle.Y - core, 2 * core, 2 * core), Core);
        foreach (var flyer in Flyers)
        {
            var near = NearnessAt(since, 1) * unit;
            var (sin, cos) = MathF.SinCos(flyer.Angle * MathF.PI / 180);
            var size = flyer.Size * near;
            if (near <= 0 || size > 900)
                continue;
            var canvas = painter.Canvas;
            canvas.Save();
            canvas.Translate(middle.X + (cos * flyer.Distance * near * wide), middle.Y + (sin * flyer.Distance * near));
            canvas.RotateDegrees(flyer.Turn + (since * flyer.Turn));
            painter.Picture(PictureStore.Current.Get(flyer.Picture, 256), SKRect.Create(-size / 2, -size / 2, size, size));
            canvas.Restore();
        }
    }

    /// <summary>How large something looks that flies towards the viewer; 0 when it has passed him.</summary>
    private static float NearnessAt(float since, float speed)
    {
        var distance = FirstDistance - (Approach * speed * since);
        // At 0.28 s everything has the size that it was drawn for.
        return distance < 0.12f ? 0 : (FirstDistance - (Approach * 0.28f)) / distance * Math.Min(1, 0.25f + (since * 2.7f));
    }

    private static void DrawIsland(Painter painter, SKPoint middle, Island island, float near, float wide)
    {
        if (near is <= 0 or > 6)
            return;
        var canvas = painter.Canvas;
        var (sin, cos) = MathF.SinCos(island.Angle * MathF.PI / 180);
        canvas.Save();
        canvas.Translate(middle.X + (cos * island.Distance * near * wide), middle.Y + (sin * island.Distance * near));
        // Tops outwards.
        canvas.RotateDegrees(island.Angle + 90);
        canvas.Scale(near);
        var (width, height) = (island.Width, island.Width * 0.8f);
        painter.Cached((nameof(Island), island.Angle), SKRect.Create(-width / 2, -width * 0.17f, width, height), (target, size) =>
            DrawRock(target, size, island));
        foreach (var (picture, x, size) in island.Things)
        {
            if (PictureStore.Current.Get(picture, 256) is not { } image)
                continue;
            var place = Painter.Fit(SKRect.Create(x - (size * 0.8f), -size, size * 1.6f, size), image.Width, image.Height);
            place.Offset(0, 8 - place.Bottom);
            painter.Picture(image, place);
        }

        canvas.Restore();
    }

    /// <summary>A piece of ground, torn out of the earth, with the light of the bang on its underside.</summary>
    private static void DrawRock(SKCanvas canvas, SKSize size, Island island)
    {
        var (width, top) = (size.Width, size.Width * 0.17f);
        using var outline = new SKPathBuilder();
        outline.AddPoly(
        [
            new(width * 0.03f, top), new(width * 0.12f, top + (width * 0.2f)), new(width * 0.24f, top + (width * 0.22f)),
                new(width * 0.36f, top + (width * 0.42f)), new(width * 0.5f, size.Height - 2),
            new(width * 0.6f, top + (width * 0.44f)), new(width * 0.72f, top + (width * 0.32f)), new(width * 0.86f, top + (width * 0.24f)),
                new(width * 0.97f, top),
        ], true);
        using var body = outline.Detach();
        using (var rock = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, size.Height),
            [SKColor.Parse("#3A2148"), SKColor.Parse("#7A3A4E"), SKColor.Parse("#FF9A4A"), SKColor.Parse("#FFE08A")], [0, 0.35f, 0.75f, 1],
                SKShaderTileMode.Clamp) })
            canvas.DrawPath(body, rock);
        canvas.Save();
        canvas.ClipPath(body, SKClipOperation.Intersect, true);
        for (var i = 0; i < 7; i++)
        {
            using var facet = new SKPathBuilder();
            var x = width * ((i + 0.4f) / 7);
            facet.AddPoly([new(x, top), new(x + (width * 0.09f), top), new(x + (width * 0.05f) + ((width / 2) - x) * 0.5f, size.Height * 0.95f)], true);
            using var face = facet.Detach();
            using var light = new SKPaint { IsAntialias = true, Color = (i % 2 == 0 ? SKColors.White : SKColors.Black).WithAlpha(0x1E) };
            canvas.DrawPath(face, light);
        }

        canvas.Restore();
        using var under = new SKPaint { IsAntialias = true, Color = SKColor.Parse(island.Shade) };
        canvas.DrawOval(width / 2, top + 5, width / 2, top - 2, under);
        using var ground = new SKPaint { IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, 2 * top), [SKColor.Parse(island.Ground), SKColor.Parse(island.Shade)],
                SKShaderTileMode.Clamp) };
        canvas.DrawOval(width / 2, top, width / 2, top - 2, ground);
    }

    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        var reach = MathF.Sqrt((middle.X * middle.X) + (middle.Y * middle.Y));
        using (var fire = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(middle, reach,
                [SKColors.White, SKColor.Parse("#FFE9A6"), SKColor.Parse("#FFAA4E"), SKColor.Parse("#F0566E"), SKColor.Parse("#8A2F9E"),
                    SKColor.Parse("#3A1A80")], [0, 0.14f, 0.32f, 0.55f, 0.78f, 1], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(SKRect.Create(size), fire);
        using var ray = new SKPaint
        {
            IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
            Shader = SKShader.CreateRadialGradient(middle, reach,
                [SKColor.Parse("#FFF3C8").WithAlpha(0xD0), SKColor.Parse("#FFD08A").WithAlpha(0x50), SKColor.Parse("#FFB0E0").WithAlpha(0x18)],
                    [0, 0.5f, 1], SKShaderTileMode.Clamp),
        };
        for (var i = 0; i < 34; i++)
        {
            var angle = (i + (0.6f * Spread(i, 0.618f))) / 34 * MathF.Tau;
            var half = 0.012f + (0.045f * Spread(i, 0.414f));
            using var outline = new SKPathBuilder();
            outline.MoveTo(middle);
            outline.LineTo(middle.X + (MathF.Cos(angle - half) * reach), middle.Y + (MathF.Sin(angle - half) * reach));
            outline.LineTo(middle.X + (MathF.Cos(angle + half) * reach), middle.Y + (MathF.Sin(angle + half) * reach));
            outline.Close();
            using var path = outline.Detach();
            canvas.DrawPath(path, ray);
        }
    }

    /// <summary>Dust and stars that rush past.</summary>
    private static void DrawStreaks(Painter painter, SKRect bounds, SKPoint middle, float since)
    {
        var reach = bounds.Height * 0.75f;
        for (var i = 0; i < 110; i++)
        {
            var share = ((since * (0.7f + (0.6f * Spread(i, 0.414f)))) + Spread(i, 0.732f)) % 1;
            var (sin, cos) = MathF.SinCos(Spread(i, 0.618f) * MathF.Tau);
            var (from, length) = ((60 + (reach * share * share)), 8 + (70 * share));
            var color = (i % 3 == 0 ? SKColor.Parse("#FFD46B") : SKColors.White).WithAlpha((byte)(210 * Math.Min(1, share * 3)));
            painter.Line(middle.X + (cos * from), middle.Y + (sin * from), middle.X + (cos * (from + length)), middle.Y + (sin * (from + length)), color,
                1 + (2.5f * share));
        }
    }

    private static void DrawShock(Painter painter, SKRect bounds, SKPoint middle, float since)
    {
        var radius = 1650 * MathF.Pow(since, 0.95f);
        if (radius < 20 || radius > bounds.Width + bounds.Height)
            return;
        foreach (var (inside, width, alpha) in (ReadOnlySpan<(float, float, int)>)[(34, 60, 0x28), (16, 34, 0x50), (4, 12, 0xD0), (-12, 4, 0x60)])
            painter.Circle(middle.X, middle.Y, radius - inside, SKColor.Parse("#FFF0FF").WithAlpha((byte)alpha), width);
    }

    private static float Spread(int index, float step) => index * step % 1;

    /// <param name="Angle">Where it flies to, in degrees, clockwise from the right.</param>
    /// <param name="Distance">From the middle, and all sizes, at the height of the burst.</param>
    /// <param name="Things">Who and what stands on it: picture, place beside its middle, height.</param>
    private sealed record Island(float Angle, float Distance, float Width, string Ground, string Shade, (string Picture, float X, float Size)[] Things);

    private sealed record Flyer(string Picture, float Angle, float Distance, float Size, float Turn);
}
