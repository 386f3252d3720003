/*
 * Paints one moment of the big bang from two stored numbers, the time and the dawn, with nothing
 * simulated from frame to frame. Show sets both, and Draw picks the phase: before
 * BigBangAnimator.Bang the World picture falls into the middle in pieces, until
 * BigBangAnimator.White the burst flies at the viewer, and a white sheet covers the changes
 * between them. What looks random comes from Spread, which gives the same number for the same
 * index, so a piece keeps its shape and path through the whole scene.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>Draws the big bang as it looks at a moment. All of it follows from the time, so that no frame rate changes it.</summary>
internal sealed class BigBangStage : Graphic
{
    private const int Columns = 5;
    private const int Rows = 8;
    /// <summary>
    /// Counted on the same clock as _time, not from the bang. It has to stay below
    /// BigBangAnimator.White, because the ramp in Draw divides by the difference.
    /// </summary>
    private const double WhiteFrom = 1.9;

    /// <summary>How near things are at the bang, and how fast they come: at 0 they pass the viewer.</summary>
    private const float FirstDistance = 1.16f;
    private const float Approach = 0.78f;

    private static readonly SKColor Core = SKColor.Parse("#FFF6D8");

    private const float PictureSize = 512;
    private const string Art = "things/bigbang/";

    /// <summary>Pieces of the eons, torn out of the earth.</summary>
    private static readonly Island[] Islands =
    [
        new("jurassic", -96, 322, 300), new("pleistocene", -42, 330, 200), new("holocene", 8, 258, 200), new("cambrian", 50, 356, 190),
        new("neogene", 94, 322, 280), new("permian", 146, 300, 210), new("archean", 194, 258, 200),
    ];

    /// <summary>Who flies by himself. The last ones come so close that the edge cuts them.</summary>
    private static readonly Flyer[] Flyers =
    [
        new("stone-1", -70, 190, 26, 160), new("stone-2", -20, 170, 22, -120), new("stone-1", 30, 160, 24, 90), new("stone-2", 74, 200, 28, -150), new("stone-1", 122, 180, 20, 110),
        new("stone-2", 170, 200, 26, 140), new("stone-1", 222, 170, 22, -90), new("stone-2", -118, 420, 30, 130), new("stone-1", 20, 470, 34, -80),
        new("bird", -62, 560, 110, 10), new("butterfly", -66, 250, 64, 24), new("fish", 212, 200, 56, -20), new("auk", 62, 215, 58, 30),
        new("dolphin", -12, 455, 104, -12), new("turtle", 124, 232, 70, 14), new("microbe", 228, 480, 70, 40), new("otter", 172, 500, 90, 20),
        new("whale", 118, 560, 350, -14), new("tyrant", 62, 590, 360, 4),
    ];

    private double _time;
    private float _dawn;

    /// <summary>The world as it stood when it broke.</summary>
    public SKImage? World
    {
        get;
        set
        {
            // The stage owns the picture it is given: a new one disposes of the one before, and
            // null just lets it go. Without a picture DrawFall still paints the night and the
            // light.
            field?.Dispose();
            field = value;
        }
    }

    /// <summary>
    /// Several flyers share a picture, so Distinct asks for each name once, with the same
    /// PictureSize that DrawFlying uses later. Nobody waits for the loading; a picture that the
    /// store doesn't give yet is left out of the frame.
    /// </summary>
    public static void Preload() =>
        _ = PictureStore.Current.PreloadAsync(Islands.Select(static island => Art + island.Picture).Concat(Flyers.Select(static flyer => Art + flyer.Picture)).Distinct(), PictureSize);

    /// <param name="dawn">How far the white has gone again, from 0 to 1.</param>
    public void Show(double time, double dawn)
    {
        Set(ref _time, time);
        Set(ref _dawn, (float)dawn);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        // From White on neither phase is drawn: just the white sheet is left, and as dawn goes
        // from 0 to 1 it uncovers what lies behind this graphic.
        if (_time < BigBangAnimator.Bang)
            DrawFall(painter, bounds, (float)(_time / BigBangAnimator.Bang));
        else if (_time < BigBangAnimator.White)
            DrawBurst(painter, bounds, (float)(_time - BigBangAnimator.Bang));
        // The sheet is full for the first 0.03 s after the bang, as 1 - (-0.03 / 0.07) = 1.43 is
        // cut to 1, and gone after 0.1 s. Between then and WhiteFrom the third case is negative,
        // so nothing is filled; from there it climbs to 1 at White.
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
            // Pieces near the middle start at a share of about 0.26, those in the corners near
            // 0.6, and all arrive at 1. A piece halfway out starts at 0.43; at a share of 0.715 it
            // has used half of its time, and the cube below gives 0.125 of the way.
            var start = 0.26f + (0.34f * SKPoint.Distance(center, middle) / furthest);
            var fall = Math.Clamp((share - start) / (1 - start), 0, 1);
            fall *= fall * fall;
            // By now a piece has shrunk to about 7% and lies in the light, so leaving it out isn't
            // seen.
            if (fall >= 0.99f)
                continue;
            using var outline = new SKPathBuilder();
            outline.AddPoly(corners, true);
            using var shape = outline.Detach();
            canvas.Save();
            // Read from the last call back: the piece is moved so that its center is the origin,
            // shrunk, turned, and set down on its way to the middle. Path and picture can
            // therefore keep their window coordinates.
            canvas.Translate(center.X + ((middle.X - center.X) * fall), center.Y + ((middle.Y - center.Y) * fall));
            canvas.RotateDegrees(fall * (140 + (220 * Spread(piece, 0.618f))) * (piece % 2 == 0 ? 1 : -1));
            // Cracks open before anything falls.
            canvas.Scale((1 - (0.03f * Math.Min(1, share * 3))) * (1 - (0.94f * fall)));
            canvas.Translate(-center.X, -center.Y);
            // The outline is stroked before the clip: its outer half stays visible, and the
            // picture covers the inner half.
            canvas.DrawPath(shape, edge);
            canvas.ClipPath(shape, SKClipOperation.Intersect, true);
            canvas.DrawImage(world, bounds, new SKSamplingOptions(SKFilterMode.Linear));
            canvas.Restore();
        }
    }

    private static SKPoint Corner(int column, int row, SKRect bounds)
    {
        // Each corner of the grid has its own number, so neighbouring pieces get the same point
        // and fit without gaps. Corners on the edge stay on it; inner ones move by at most 0.3 of
        // a cell, too little for two to change places. Column 2, row 1 is number 8: Spread gives
        // 0.944, and x goes from 0.4 to about 0.453.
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
        // Sizes are meant for the design height and follow the window up to 1.2 times. The stretch
        // below works only sideways: 1600 by 900 gives 1.6, an upright window 1.
        var unit = Math.Min(bounds.Height / Screen.DesignSize.Y, 1.2f);
        // A wide window is filled to its sides.
        var wide = Math.Max(1, 0.9f * bounds.Width / bounds.Height);
        // Speeds lie between 0.9 and 1.1 and follow from the distance, so islands overtake one
        // another. They are drawn behind the core, the flyers before it.
        foreach (var island in Islands)
            DrawIsland(painter, middle, island, NearnessAt(since, 0.9f + (0.2f * Spread((int)island.Distance, 0.618f))) * unit, wide);
        DrawCore(painter, middle, 95 + (200 * MathF.Exp(-since * 4)));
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
            // Turn is both the tilt at the bang and the degrees per second: 160 starts at 160 and
            // stands at 240 after half a second.
            canvas.RotateDegrees(flyer.Turn + (since * flyer.Turn));
            DrawFlying(canvas, flyer.Picture, SKRect.Create(-size / 2, -size / 2, size, size));
            canvas.Restore();
        }
    }

    /// <summary>How large something looks that flies towards the viewer; 0 when it has passed him.</summary>
    private static float NearnessAt(float since, float speed)
    {
        // Size is one over distance. At speed 1 it starts at about 0.2, as the last factor begins
        // at 0.25, is 1 at 0.28 s, about 2.5 after a second, and ends at 0 after 1.33 s, when the
        // distance falls below 0.12. That limit also keeps the division away from zero and
        // negative distances.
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
        // The surface lies where things/bigbang has painted it.
        DrawFlying(canvas, island.Picture, SKRect.Create(-0.55f * island.Width, -0.8f * island.Width, 1.1f * island.Width, 1.3f * island.Width));
        canvas.Restore();
    }

    /// <summary>Nothing keeps its size for two frames here: a picture that was kept for one size would be made anew in each.</summary>
    private static void DrawFlying(SKCanvas canvas, string picture, SKRect place)
    {
        if (PictureStore.Current.Get(Art + picture, PictureSize) is { } image)
            canvas.DrawImage(image, Painter.Fit(place, image.Width, image.Height), new SKSamplingOptions(SKFilterMode.Linear));
    }

    private static void DrawCore(Painter painter, SKPoint middle, float reach)
    {
        const float drawn = 180;
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.Scale(reach / drawn);
        painter.Spark(SKRect.Create(-drawn, -drawn, 2 * drawn, 2 * drawn), Core);
        canvas.Restore();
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
            // Rays stand about 10.6 degrees apart, and each moves on by less than 0.6 of that
            // step, so their order stays and the gaps differ: ray 1 lies at 14.5 degrees.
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
            // How far this streak is on its way out; % 1 sends it back to the middle, 0.7 to 1.3
            // times a second. For i = 1 at 0.5 s: 0.948 * 0.5 + 0.732 = 1.206, so 0.206.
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

    /// <summary>
    /// The fraction of index * step: from 0 up to but not including 1 for an index that isn't
    /// negative, and the same on each call. Spread(3, 0.618) is 1.854 % 1 = 0.854. A real random
    /// number here would make everything jump in each frame.
    /// </summary>
    private static float Spread(int index, float step) => index * step % 1;

    /// <param name="Angle">Where it flies to, in degrees, clockwise from the right.</param>
    /// <param name="Distance">From the middle, and all sizes, at the height of the burst.</param>
    private sealed record Island(string Picture, float Angle, float Distance, float Width);

    private sealed record Flyer(string Picture, float Angle, float Distance, float Size, float Turn);
}
