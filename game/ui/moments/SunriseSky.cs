/*
 * Paints a dusk over land and sea with the light of a sun, and a ring of light that grows.
 * SunriseSky takes its places through Put and its strengths through Dusk and Light; Draw then lays
 * two cached pictures over the bounds, the dusk first, each with its own opacity. DrawDusk and
 * DrawLight paint them at full strength, so a change of strength needs no new picture. Rays are
 * kept above the sea line and shafts below it. RunningRing has no clock: it draws the radius given
 * to Show, and RadiusAfter turns seconds into such a radius.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The light of the great moments: dusk on land and sea, and a sun that stands over the water, with its rays, its road on the sea and its
/// shafts below. Each is painted once; a frame only lays them over the world.
/// </summary>
internal sealed class SunriseSky : Graphic
{
    private const int Rays = 18;
    private const int Stars = 34;
    private const float Unseen = 0.004f;

    /// <summary>Of the window's sharpness: nothing is so soft as light.</summary>
    private const float Softness = 0.4f;

    private static readonly SKColor[] Evening = [SKColor.Parse("#120638").WithAlpha(0xC8), SKColor.Parse("#52128A").WithAlpha(0xA8), SKColor.Parse("#C0307A").WithAlpha(0x80)];
    private static readonly SKColor[] Depth = [SKColor.Parse("#1A0C58").WithAlpha(0x78), SKColor.Parse("#140A48").WithAlpha(0xB4), SKColor.Parse("#0E0636").WithAlpha(0xDC)];
    private static readonly SKColor Rose = SKColor.Parse("#FFC094");
    private static readonly SKColor Pale = SKColor.Parse("#FFF0D0");

    private Vector2 _sun;
    private float _sea;
    private float _scale = 1;
    private float _dusk;
    private float _light;

    /// <summary>From 0 to 1.</summary>
    public float Dusk { set => Set(ref _dusk, MathF.Round(value * 40) / 40); }

    /// <summary>
    /// Rounded to fortieths like Dusk, so 0.51 becomes 20/40 = 0.5 and neighbouring steps of a slow
    /// fade often give the same value.
    /// </summary>
    public float Light { set => Set(ref _light, MathF.Round(value * 40) / 40); }

    /// <param name="sun">Its middle, from the upper left corner.</param>
    /// <param name="sea">Height of the water's edge, from above.</param>
    public void Put(Vector2 sun, float sea, float scale)
    {
        (_sun, _sea, _scale) = (sun, sea, scale);
        MarkDirty();
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        var opacity = painter.Opacity;
        painter.Opacity = opacity * _dusk;
        // The key holds the sea line but not the sun, so moving the sun alone keeps this picture.
        // The strength is applied when the picture is laid down.
        painter.Cached((nameof(SunriseSky), _sea), bounds, DrawDusk);
        // It is painted before anybody sees it: while the world holds its breath nothing moves.
        painter.Opacity = opacity * Math.Max(_light, _dusk > 0 ? Unseen : 0);
        painter.Cached((nameof(SunriseSky), _sun, _sea), bounds, DrawLight);
        painter.Opacity = opacity;
    }

    private void DrawDusk(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint();
        using (var sky = SKShader.CreateLinearGradient(default, new SKPoint(0, _sea), Evening, [0, 0.52f, 1], SKShaderTileMode.Clamp))
        {
            paint.Shader = sky;
            canvas.DrawRect(0, 0, size.Width, _sea, paint);
        }

        using var sea = SKShader.CreateLinearGradient(new SKPoint(0, _sea), new SKPoint(0, size.Height), Depth, SKShaderTileMode.Clamp);
        paint.Shader = sea;
        canvas.DrawRect(0, _sea, size.Width, size.Height - _sea, paint);
    }

    private void DrawLight(SKCanvas canvas, SKSize size)
    {
        // Rays and shafts are painted small: a width of 1000 gets a surface of 400. The canvas is
        // scaled by the same share, so the drawing methods still work in window coordinates.
        using (var soft = Surfaces.Create((int)MathF.Ceiling(size.Width * Softness), (int)MathF.Ceiling(size.Height * Softness)))
        {
            soft.Canvas.Scale(Softness);
            DrawRays(soft.Canvas, new SKPoint(_sun.X, _sun.Y), MathF.Max(size.Width, size.Height));
            // The edge of the water is sharp.
            using var rays = soft.Snapshot();
            DrawPart(canvas, rays, size, new SKRect(0, 0, size.Width, _sea));
            // The snapshot keeps the rays, so the same surface can be emptied and used again for
            // the shafts.
            soft.Canvas.Clear();
            DrawShafts(soft.Canvas);
            using var shafts = soft.Snapshot();
            DrawPart(canvas, shafts, size, new SKRect(0, _sea, size.Width, size.Height));
        }

        using var paint = new SKPaint { IsAntialias = true };
        using (var edge = SKShader.CreateRadialGradient(new SKPoint(_sun.X, _sea), 460 * _scale,
            [SKColors.White.WithAlpha(0xF0), Pale.WithAlpha(0x70), Pale.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp))
        {
            paint.Shader = edge;
            canvas.DrawRect(0, _sea - (2 * _scale), size.Width, 4 * _scale, paint);
        }

        // While a shader is set, only the alpha of paint.Color counts; the road and the stars need
        // its whole colour.
        paint.Shader = null;
        DrawRoad(canvas, paint);
        DrawStars(canvas, paint);
    }

    private static void DrawPart(SKCanvas canvas, SKImage light, SKSize size, SKRect part)
    {
        canvas.Save();
        canvas.ClipRect(part);
        // Divided by Softness rather than stretched to the window, because the surface was rounded
        // up: a width of 1001 gives 401 pixels, drawn 1002.5 wide. So everything keeps its place.
        canvas.DrawImage(light, SKRect.Create(light.Width / Softness, light.Height / Softness), Sampling.Smooth);
        canvas.Restore();
    }

    /// <summary>No two alike, soft at their sides.</summary>
    private void DrawRays(SKCanvas canvas, SKPoint sun, float reach)
    {
        using var shader = SKShader.CreateRadialGradient(sun, 780 * _scale,
            [Pale.WithAlpha(0xD0), Rose.WithAlpha(0xA8), Rose.WithAlpha(0x60), Rose.WithAlpha(0)], [0.1f, 0.36f, 0.72f, 1], SKShaderTileMode.Clamp);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7 * _scale);
        using var light = new SKPaint { IsAntialias = true, Shader = shader, MaskFilter = blur };
        // Each ray has a slot of 1/18 turn. It strays from its place by at most 0.12 of a slot and
        // fills 0.34 to 0.62 of one, so before the blur there is a gap between neighbours.
        for (var i = 0; i < Rays; i++)
            DrawBeam(canvas, light, sun, (i + (0.12f * MathF.Sin(i * 2.4f))) / Rays, (0.24f + (0.07f * MathF.Sin(i * 1.7f))) / Rays, reach);
        light.MaskFilter = null;
        using var glow = SKShader.CreateRadialGradient(sun, 330 * _scale,
            [Pale.WithAlpha(0xB4), SKColor.Parse("#FFC878").WithAlpha(0x78), SKColor.Parse("#FF8A7A").WithAlpha(0)], [0.3f, 0.55f, 1], SKShaderTileMode.Clamp);
        light.Shader = glow;
        canvas.DrawCircle(sun, 330 * _scale, light);
    }

    /// <summary>
    /// Both turn and half are shares of a full circle: 0 points up, 0.25 right, 0.5 down. The beam
    /// is a triangle with its tip at from, sides as long as reach and an opening of twice half.
    /// </summary>
    private static void DrawBeam(SKCanvas canvas, SKPaint light, SKPoint from, float turn, float half, float reach)
    {
        using var outline = new SKPathBuilder();
        outline.AddPoly([from, At(turn - half), At(turn + half)], true);
        using var beam = outline.Detach();
        canvas.DrawPath(beam, light);

        SKPoint At(float share)
        {
            var (sin, cos) = MathF.SinCos(share * MathF.Tau);
            return new SKPoint(from.X + (sin * reach), from.Y - (cos * reach));
        }
    }

    private void DrawRoad(SKCanvas canvas, SKPaint paint)
    {
        // The fixed seed gives the same road at each repaint. Adding or reordering draws from it
        // changes the ovals that follow.
        var chance = new Random(3);
        for (var i = 0; i < 26; i++)
        {
            // Runs from 0 to 25/26. Before scaling, the first oval is 66.5 to 190 wide with alpha
            // 190; the last is at most about 26.5 wide with alpha 7.
            var down = i / 26f;
            var width = ((170 * (1 - down)) + 20) * (0.35f + (0.65f * chance.NextSingle())) * _scale;
            paint.Color = Pale.WithAlpha((byte)(190 * (1 - down)));
            canvas.DrawOval(_sun.X + ((chance.NextSingle() - 0.5f) * 190 * (1 - down) * _scale), _sea + ((6 + (64 * down)) * _scale),
                width / 2, (1.4f + (1.6f * chance.NextSingle())) * _scale, paint);
        }
    }

    /// <summary>Where the sun looks into the water.</summary>
    private void DrawShafts(SKCanvas canvas)
    {
        // The shafts spread from a point above the sea line, so they already stand apart where
        // they enter the water. What lies above that line is cut off by the clip in DrawPart.
        var above = new SKPoint(_sun.X, _sea - (230 * _scale));
        using var shader = SKShader.CreateLinearGradient(new SKPoint(0, _sea), new SKPoint(0, _sea + (560 * _scale)),
            [SKColor.Parse("#9AD8FF").WithAlpha(0x5C), SKColor.Parse("#7AB0FF").WithAlpha(0)], SKShaderTileMode.Clamp);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9 * _scale);
        using var light = new SKPaint { IsAntialias = true, Shader = shader, MaskFilter = blur };
        // Nine shafts around straight down, which is 0.5; a step of 0.036 is about 13 degrees, so
        // the outermost lean by about 52.
        for (var i = -4; i <= 4; i++)
            DrawBeam(canvas, light, above, 0.5f + (i * 0.036f) + (0.008f * MathF.Sin(i * 2.4f)), 0.0065f + (0.003f * MathF.Cos(i * 3.1f)), 1000 * _scale);
    }

    private void DrawStars(SKCanvas canvas, SKPaint paint)
    {
        var chance = new Random(11);
        for (var i = 0; i < Stars; i++)
        {
            var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
            var (away, size) = ((110 + (210 * chance.NextSingle())) * _scale, (4 + (9 * chance.NextSingle())) * _scale);
            using var star = StarAt(_sun.X + (sin * away * 1.15f), _sun.Y - (cos * away), size);
            paint.Color = i % 3 == 0 ? SKColors.White : SKColor.Parse(i % 3 == 1 ? "#FFE9A0" : "#FFD0F0");
            canvas.DrawPath(star, paint);
        }
    }

    /// <summary>
    /// Four tips at the radius with four inner corners between them: a radius of 10 puts these 1.6
    /// across and 1.6 up or down. The caller must dispose of the path.
    /// </summary>
    private static SKPath StarAt(float x, float y, float radius)
    {
        var waist = radius * 0.16f;
        using var outline = new SKPathBuilder();
        outline.AddPoly([
            new(x, y - radius), new(x + waist, y - waist), new(x + radius, y), new(x + waist, y + waist),
            new(x, y + radius), new(x - waist, y + waist), new(x - radius, y), new(x - waist, y - waist),
        ], true);
        return outline.Detach();
    }
}

/// <summary>A thin ring of light that runs out over the world.</summary>
internal sealed class RunningRing : Graphic
{
    private const float First = 60;
    private const float UnitsInSecond = 3000;
    private const float Farthest = 2300;

    private float _radius;
    private Vector2 _middle;

    /// <summary>How far it has come after so many seconds.</summary>
    public static float RadiusAfter(float seconds) => seconds <= 0 ? 0 : First + (UnitsInSecond * seconds);

    /// <param name="middle">From the upper left corner.</param>
    public void Show(Vector2 middle, float radius)
    {
        _middle = middle;
        // Zero stands for no ring, so one past Farthest, about 0.75 seconds after its start, is
        // put out and Draw returns at once.
        Set(ref _radius, radius > Farthest ? 0 : radius);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_radius <= 0)
            return;
        var light = 1 - (_radius / Farthest);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true };
        // Wide and faint first, narrow and bright last, on the same circle. At radius 1150 light
        // is 0.5, so with full opacity the core gets alpha 255 * 0.95 * 0.5, cut to 121.
        foreach (var (width, alpha) in (ReadOnlySpan<(float, float)>)[(30, 0.16f), (16, 0.34f), (5, 0.95f)])
        {
            (paint.StrokeWidth, paint.Color) = (width, SKColor.Parse("#FFF6D8").WithAlpha((byte)(255 * alpha * light * painter.Opacity)));
            painter.Canvas.DrawCircle(_middle.X, _middle.Y, _radius, paint);
        }
    }
}
