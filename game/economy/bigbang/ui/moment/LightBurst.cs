/*
 * Paints all pictures of a bang once, then composes them for any moment after it. PrepareAsync
 * reads the screen and the world's state, builds the burst in a background task and hands it to
 * the caller, who draws with it and disposes it at the end. Draw takes the seconds since the bang
 * and keeps no clock: NearnessAt turns them into one scale that pieces, crumbs and sparks follow,
 * while light, shock, core and cross have curves of their own. The paint and the corner arrays are
 * shared and refilled while drawing, so two calls of Draw must not overlap.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The new light, and the whole run that flies out of it: at once, then held for a breath, so that it can be read, then past the viewer.
/// Its pictures are painted beside the game; a frame only copies and stretches them.
/// </summary>
internal sealed class LightBurst : IDisposable
{
    public const float Out = 0.3f;
    /// <summary>
    /// Counted from the bang, not from Out: the held breath lasts 0.8 seconds.
    /// </summary>
    public const float Held = 1.1f;

    private const int Rays = 64;
    private const int Sparks = 380;
    private const int Drops = 54;
    private const int Stones = 15;
    private const int Stars = 15;
    private const float SecondsOfShock = 1.2f;
    private const float Blinding = 0.14f;

    /// <summary>So far the light's sheet grows until everything is white.</summary>
    private const float Growth = 0.08f;

    private readonly SKSize _window;
    private readonly Vector2 _core;
    private readonly float _reach;
    private readonly SKImage _light;
    private readonly SKImage _glow;
    /// <summary>
    /// In painting order, as the thrown things came; Draw looks here for the first near one to
    /// place the core.
    /// </summary>
    private readonly List<Piece> _pieces = [];
    private readonly List<Piece> _crumbs = [];
    private readonly (Vector2 Way, float Distance, float Size)[] _sparks = new (Vector2, float, float)[Sparks];
    /// <summary>
    /// Six corners for each spark, two triangles, filled anew at each drawing instead of being
    /// allocated.
    /// </summary>
    private readonly SKPoint[] _corners = new SKPoint[6 * Sparks];
    private readonly SKColor[] _colors = new SKColor[6 * Sparks];
    /// <summary>
    /// Whoever changes its stroke or blend mode puts it back; its colour is left as it is, so each
    /// user sets that first.
    /// </summary>
    private readonly SKPaint _paint = new() { IsAntialias = true };
    private readonly bool _isSea;

    private LightBurst(IReadOnlyList<Thrown> thrown, AgeType eon, Vector2 window, float scale, PictureStore store)
    {
        _window = new SKSize(window.X, window.Y);
        _core = new Vector2(window.X / 2, window.Y * (window.X > window.Y ? 0.56f : 0.515f));
        _reach = WorldFall.FurthestFrom(new SKPoint(_core.X, _core.Y), _window);
        _isSea = thrown.Any(static one => one.Spot == ThrownSpot.SeaHero);
        var artist = new ThrownArtist(scale, store);
        // PaintLight reads the window, the core and the reach, so these must be set before.
        _light = PaintLight(scale, ColorsOf(eon, _isSea));
        _glow = artist.Glow(256, (SKColors.White, 0), (SKColors.White, 0.27f),
            (SKColor.Parse("#FFF4E0").WithAlpha(0xC8), 0.38f), (SKColor.Parse("#FFD08A").WithAlpha(0x48), 0.62f), (SKColor.Parse("#FFB060").WithAlpha(0), 1));
        foreach (var one in thrown.Where(static one => one.Pictures.Count > 0))
        {
            var (at, width) = one.Spot.In(window);
            var picture = artist.Paint(one, at, width);
            _pieces.Add(new Piece(picture, at, new Vector2(picture.Width, picture.Height) / scale, one.Spot.Depth));
        }

        // A fixed seed gives the same scattering each time. All crumbs and sparks draw from this
        // one sequence, so another count or order here moves everything that comes after.
        var chance = new Random(11);
        // All 54 drops if the sea's hero is among the thrown, otherwise 9.
        Scatter(Drops / (_isSea ? 1 : 6), artist.PlainDrop(48), 48, 8, 44);
        Scatter(Stones / 2, artist.Stone(34, 1), 34, 12, 34);
        Scatter(Stones / 2, artist.Stone(34, 4), 34, 12, 34);
        Scatter(Stars, artist.Shining("experience", 48), 48, 18, 46);
        for (var i = 0; i < Sparks; i++)
        {
            var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            // The root spreads the sparks evenly over the area instead of crowding them at the
            // core. Multiplying two chances makes most of them small, with sizes from 0.25 to 1.
            _sparks[i] = (new Vector2(cos, sin), _reach * (0.12f + (0.95f * MathF.Sqrt(chance.NextSingle()))), 0.25f + (0.75f * chance.NextSingle() * chance.NextSingle()));
        }

        void Scatter(int count, SKImage picture, float width, float smallest, float largest)
        {
            for (var i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
                // The root of at least 0.06 keeps the inner quarter of the ellipse free, so that
                // no crumb starts in the core.
                var at = new Vector2(cos * window.X * 0.56f, sin * window.Y * 0.5f) * MathF.Sqrt(0.06f + (0.94f * chance.NextSingle()));
                var size = smallest + ((largest - smallest) * MathF.Pow(chance.NextSingle(), 1.6f));
                // The picture is larger than its body because of the glow, so it is scaled by body
                // widths: a drop painted at 48 and wanted at 24 is shown at half its size. Crumbs
                // above the middle size count as near and later fly faster.
                _crumbs.Add(new Piece(picture, at, new Vector2(picture.Width, picture.Height) / scale * size / width,
                    size > (smallest + largest) / 2 ? ThrownDepth.Near : ThrownDepth.Far));
            }
        }
    }

    public static Task<LightBurst> PrepareAsync(AgeType eon, WorldLife life)
    {
        // Screen, store and life are read here, before the task starts; the task gets only the
        // results. The cap of 1.5 keeps the pictures small on very dense screens.
        var (window, scale, store) = (Screen.Size, Math.Min(Screen.PixelScale, 1.5f), PictureStore.Current);
        var thrown = Thrown.OutOf(eon, life, window.X);
        var work = OutsideWork.Begin();
        return Task.Run(() =>
        {
            using (work)
            {
                var burst = new LightBurst(thrown, eon, window, scale, store);
                // What is compiled now costs no frame later.
                using var trial = Surfaces.Create(8, 8);
                // At 0.1 seconds the shock is running as well, so this one call goes through
                // sparks, shock, pieces, core and cross.
                burst.Draw(trial.Canvas, 0.1f);
                return burst;
            }
        });
    }

    /// <summary>How large everything looks, in shares of its size in the held breath.</summary>
    /// <param name="since">Seconds since the bang.</param>
    public static float NearnessAt(float since)
    {
        // Fast at first, then slowing down: 0.03 at the bang, 0.79 after half of the time, 0.9 at
        // the end.
        if (since < Out)
            return 0.03f + (0.87f * (1 - MathF.Pow(1 - (since / Out), 3)));
        if (since < Held)
            return 0.9f + (0.2f * (since - Out) / (Held - Out));
        var past = since - Held;
        // Starts at the 1.1 where the breath ended and at nearly the same speed, so no jump is
        // seen. The square then takes over: half a second later it is about 4.6.
        return 1.1f * MathF.Exp((0.25f * past) + (5.2f * past * past));
    }

    public void Draw(SKCanvas canvas, float since)
    {
        var near = NearnessAt(since);
        canvas.Save();
        // From here on everything is measured from the core, which is also the point that all
        // growth starts from.
        canvas.Translate(_core.X, _core.Y);
        // Never below 1 from the bang on, so the sheet always covers the window; it is full grown
        // after 1.7 seconds.
        var grown = 1 + (Growth * Math.Min(1, since / 1.7f));
        canvas.DrawImage(_light, SKRect.Create(-_core.X * grown, -_core.Y * grown, _window.Width * grown, _window.Height * grown), Sampling.Smooth);
        DrawSparks(canvas, since, near);
        DrawShock(canvas, since);
        foreach (var crumb in _crumbs)
            Draw(canvas, crumb, near);
        // At first nobody can be made out in the light; then it shines below the great island, and before nobody who is near.
        var coreBefore = since < Blinding ? _pieces.Count : _isSea ? 0 : _pieces.FindIndex(static piece => piece.Depth == ThrownDepth.Near);
        // Runs one step past the last piece, so that the core can also come after all of them.
        for (var i = 0; i <= _pieces.Count; i++)
        {
            if (i == coreBefore)
                DrawCore(canvas, since);
            if (i < _pieces.Count)
                Draw(canvas, _pieces[i], near);
        }

        DrawCross(canvas, since);
        canvas.Restore();
    }

    public void Dispose()
    {
        // The crumbs of one Scatter share a single picture, which must be disposed only once.
        foreach (var picture in _pieces.Concat(_crumbs).Select(static piece => piece.Picture).Append(_light).Append(_glow).Distinct())
            picture.Dispose();
        _paint.Dispose();
    }

    /// <summary>
    /// Four common colours and four by case, where the sea goes before the eon. Their number must
    /// match the eight stops in PaintLight.
    /// </summary>
    private static SKColor[] ColorsOf(AgeType eon, bool isSea) =>
    [
        SKColors.White, SKColor.Parse("#FFFBE0"), SKColor.Parse("#FFDF84"), SKColor.Parse("#FF9E58"),
        .. (isSea ? "#E8588A #6A3CC0 #1C50B8 #06103C"
            : eon >= AgeType.QuaternaryPleistocene ? "#F0605E #9A2F98 #2A1F86 #080830"
            : "#EA4470 #8A28A4 #35147C #12073A").Split(' ').Select(SKColor.Parse),
    ];

    private void Draw(SKCanvas canvas, Piece piece, float near)
    {
        var growth = piece.Depth switch { ThrownDepth.Near => 1.4f, ThrownDepth.Far => 0.85f, _ => 1 };
        // Up to 0.9 all depths move as one; only what lies beyond is stretched. At 1.1 a near
        // piece stands at 1.18 and a far one at 1.07, which gives the flight its depth.
        if (near > 0.9f)
            near = 0.9f + ((near - 0.9f) * growth);
        var size = piece.Size * near;
        var place = SKRect.Create((piece.At.X * near) - (size.X / 2), (piece.At.Y * near) - (size.Y / 2), size.X, size.Y);
        // Late in the flight many pieces are huge and far outside; those that miss the window are
        // not drawn.
        if (place.IntersectsWith(SKRect.Create(-_core.X, -_core.Y, _window.Width, _window.Height)))
            canvas.DrawImage(piece.Picture, place, Sampling.Smooth);
    }

    /// <summary>Bright heads and thin tails, that never quite stand still.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void DrawSparks(SKCanvas canvas, float since, float near)
    {
        // From 1 down to 0 on the way out, 0 in the held breath, and back to 1 within half a
        // second. It only lengthens the tails, up to three times.
        var speed = since < Out ? 1 - (since / Out) : since < Held ? 0 : Math.Min(1, (since - Held) * 2);
        for (var i = 0; i < _sparks.Length; i++)
        {
            var (way, distance, size) = _sparks[i];
            // Nearness counts up to 3 only. The last part does not depend on it: up to 46 units a
            // second, which keeps the sparks drifting while everything else is held.
            var head = way * (distance * (0.25f + (0.75f * Math.Min(near, 3))) + (since * 46 * size));
            var length = (22 + (84 * size)) * (1 + (2 * speed));
            var side = new Vector2(-way.Y, way.X) * (0.5f + (1.5f * size));
            // The widest place lies a tenth behind the head. One triangle runs from there back to
            // the clear tail, the other forward to the tip.
            var (tail, wide) = (head - (way * length), head - (way * length * 0.1f));
            var color = (i % 3 == 0 ? new SKColor(0xFF, 0xE9, 0xA0) : SKColors.White).WithAlpha((byte)(140 + (110 * size)));
            Corner(6 * i, tail, color.WithAlpha(0));
            Corner((6 * i) + 1, wide + side, color);
            Corner((6 * i) + 2, wide - side, color);
            Corner((6 * i) + 3, wide + side, color);
            Corner((6 * i) + 4, wide - side, color);
            Corner((6 * i) + 5, head, color);
        }

        _paint.Color = SKColors.White;
        // The corners bring their own colours, which Dst keeps. The arrays are copied, so the next
        // drawing may overwrite them.
        using var sparks = SKVertices.CreateCopy(SKVertexMode.Triangles, _corners, null, _colors);
        canvas.DrawVertices(sparks, SKBlendMode.Dst, _paint);

        void Corner(int number, Vector2 at, SKColor color) => (_corners[number], _colors[number]) = (new SKPoint(at.X, at.Y), color);
    }

    /// <summary>One flat wave that runs out and is gone.</summary>
    private void DrawShock(SKCanvas canvas, float since)
    {
        // The upper bound also protects the power below: past it the base would be negative and
        // the result not a number.
        if (since is < 0.03f or > SecondsOfShock)
            return;
        var radius = 60 + (_reach * 1.6f * MathF.Pow(since, 0.8f));
        var light = MathF.Pow(1 - (since / SecondsOfShock), 1.4f);
        canvas.Save();
        canvas.RotateDegrees(-9);
        // The circle is flattened first and then tilted, as the canvas applies the last call
        // first.
        canvas.Scale(1, 0.74f);
        _paint.IsStroke = true;
        // A broad faint ring first, then the thin bright one over it.
        foreach (var (width, alpha) in (ReadOnlySpan<(float, float)>)[(15, 0.22f), (4.5f, 0.85f)])
        {
            (_paint.StrokeWidth, _paint.Color) = (width, SKColor.Parse("#FFE8FF").WithAlpha((byte)(255 * alpha * light)));
            canvas.DrawCircle(0, 0, radius, _paint);
        }

        _paint.IsStroke = false;
        canvas.Restore();
    }

    private void DrawCore(SKCanvas canvas, float since)
    {
        var calm = _isSea ? 180 : 125;
        // Starts 900 wider than its calm size and has lost most of that when Blinding ends: 318
        // instead of 1025 away from the sea. After the held breath it swells again, by 80 in the
        // first half second.
        var radius = calm + (900 * MathF.Exp(-since * 11)) + (since > Held ? 320 * (since - Held) * (since - Held) : 0);
        // Added, not laid over: what lies in the light shines instead of growing pale. That is slow, and a larger light hides all anyway.
        (_paint.Color, _paint.BlendMode) = (SKColors.White, radius < 200 && !_isSea ? SKBlendMode.Plus : SKBlendMode.SrcOver);
        canvas.DrawImage(_glow, SKRect.Create(-radius, -radius, 2 * radius, 2 * radius), Sampling.Smooth, _paint);
        _paint.BlendMode = SKBlendMode.SrcOver;
    }

    /// <summary>Two thin beams over everything, as an eye sees them that looks into the light.</summary>
    private void DrawCross(SKCanvas canvas, float since)
    {
        var length = 210 + (900 * MathF.Exp(-since * 9));
        canvas.Save();
        canvas.RotateDegrees(7);
        SKColor[] colors = [SKColors.White.WithAlpha(0xE0), SKColors.White.WithAlpha(0xE0), SKColors.White.WithAlpha(0)];
        _paint.Color = SKColors.White;
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0, -1.3f), (0, 1.2f), (-1.1f, 0), (1.1f, 0)])
        {
            // Swapping x and y gives the base at a right angle, which holds only because one of
            // them is zero. For (0, -1.3) the base runs from -3.9 to 3.9 and the tip lies 1.3
            // lengths above the core.
            SKPoint[] beam = [new(y * 3, x * 3), new(-y * 3, -x * 3), new(x * length, y * length)];
            using var shape = SKVertices.CreateCopy(SKVertexMode.Triangles, beam, null, colors);
            canvas.DrawVertices(shape, SKBlendMode.Dst, _paint);
        }

        canvas.Restore();
    }

    private SKImage PaintLight(float scale, SKColor[] colors)
    {
        // Sized in pixels, while everything after the scaling is given in window units. It is
        // opaque, as it lies beneath all the rest.
        using var surface = SKSurface.Create(new SKImageInfo((int)(_window.Width * scale), (int)(_window.Height * scale), SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        var canvas = surface.Canvas;
        canvas.Scale(scale);
        var core = new SKPoint(_core.X, _core.Y);
        using (var light = new SKPaint { IsDither = true, Shader = SKShader.CreateRadialGradient(core, _reach * 1.08f, colors,
            [0, 0.08f, 0.19f, 0.32f, 0.47f, 0.65f, 0.82f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(light);
        // A sequence of its own, so changes to the crumbs leave the rays as they are.
        var chance = new Random(3);
        for (var i = 0; i < Rays; i++)
        {
            // A few broad and soft, most of them thin and bright near the core.
            var isBroad = i % 4 == 0;
            // The chance moves a ray by at most 0.8 of its own slot of 5.6 degrees, so the rays
            // stay in order and no large gaps open.
            var angle = (i + (0.8f * chance.NextSingle())) / Rays * MathF.Tau;
            var half = isBroad ? 0.022f + (0.05f * chance.NextSingle()) : 0.004f + (0.012f * chance.NextSingle());
            var reach = _reach * (isBroad ? 1.1f : 0.3f + (0.5f * chance.NextSingle()));
            using var ray = new SKPaint
            {
                IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, isBroad ? 6 : 1.6f), BlendMode = isBroad ? SKBlendMode.SrcOver : SKBlendMode.Plus,
                Shader = SKShader.CreateRadialGradient(core, reach, isBroad
                    ? [SKColor.Parse("#FFF6D0").WithAlpha(0x90), SKColor.Parse("#FFE0A8").WithAlpha(0x58), SKColor.Parse("#FFC8F0").WithAlpha(0x34), SKColor.Parse("#D8B0FF").WithAlpha(0)]
                    : [SKColor.Parse("#FFF0A0"), SKColor.Parse("#FFD84A").WithAlpha(0xE0), SKColor.Parse("#FFB83A").WithAlpha(0x80), SKColor.Parse("#FF9A4A").WithAlpha(0)],
                        [0, 0.3f, 0.6f, 1], SKShaderTileMode.Clamp),
            };
            using var outline = new SKPathBuilder();
            outline.MoveTo(core);
            // The outer edge is straight, but the colours have faded out by then, so it does not
            // show.
            outline.LineTo(core.X + (MathF.Cos(angle - half) * reach), core.Y + (MathF.Sin(angle - half) * reach));
            outline.LineTo(core.X + (MathF.Cos(angle + half) * reach), core.Y + (MathF.Sin(angle + half) * reach));
            outline.Close();
            using var shape = outline.Detach();
            canvas.DrawPath(shape, ray);
        }

        return surface.Snapshot();
    }

    /// <param name="At">From the core, when everything has its own size.</param>
    /// <param name="Size">With its glow.</param>
    private sealed record Piece(SKImage Picture, Vector2 At, Vector2 Size, ThrownDepth Depth);
}
