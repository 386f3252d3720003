/*
 * Paints the hourglass and keeps its moving parts going. Create builds the layers, Show sets the
 * two worlds and their names, and Fill sets how far the line has come; neither of the last two
 * resets what the other has set. Posts, plates and glass depend on their size alone, while mist
 * and sand also read the shared progress and the clock. As long as sand runs, OnUpdate redraws
 * these two. The form of the glass has one source: UpperBulb gives it, LowerBulb mirrors it, and
 * worlds, mist and glass all follow it.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>
/// The hourglass of the eons: above runs out the world as it is, below the next one rises out of the mist. The bright line is how far
/// it has come.
/// </summary>
internal sealed class Hourglass : Component
{
    public const float Width = 664;
    /// <summary>
    /// Two plates and two bulbs fill it exactly: 2 × 78 + 2 × 283 = 722. If one changes alone, the
    /// bulbs no longer meet in the middle, where glass and sand are placed.
    /// </summary>
    public const float Height = 722;

    private const float PlateHeight = 78;
    private const float GlassWidth = 494;
    private const float BulbHeight = 283;
    /// <summary>
    /// The stream of sand, 14 wide, has to pass through here.
    /// </summary>
    private const float WaistWidth = 36;
    private const int Grains = 60;

    private static readonly SKColor GoldLight = SKColor.Parse("#FFE08A");
    private static readonly SKColor Gold = SKColor.Parse("#F5A93A");
    private static readonly SKColor GoldDark = SKColor.Parse("#A9611A");

    private readonly WorldStill _now = new() { Shore = new(0.5f, 0.7f), Scale = 0.68f, Outline = UpperBulb, CatchesPointer = false };
    private readonly WorldStill _next = new() { Shore = new(0.5f, 0.965f), Scale = 0.68f, Outline = LowerBulb, CatchesPointer = false };
    private readonly Label _nowName = new("", Look.Heading with { Size = 32, SmallestSize = 18 }) { FitsWidth = true };
    private readonly Label _nextName = new("", Look.Heading with { Size = 32, SmallestSize = 18 }) { FitsWidth = true };
    private readonly Drawing _mist;
    private readonly Drawing _sand;
    private float _progress;
    private bool _isRunning;
    private bool _isEndless;
    /// <summary>
    /// Only OnUpdate moves it on, so redraws asked for by Show or Fill don't delay the next frame.
    /// </summary>
    private double _lastFrame;

    /// <summary>
    /// Both drawings call instance methods, which a field initializer can't refer to.
    /// </summary>
    public Hourglass()
    {
        _mist = new Drawing(DrawMist) { CatchesPointer = false };
        _sand = new Drawing(DrawSand) { CatchesPointer = false };
    }

    /// <summary>
    /// The order is the order of the layers: mist over the next world, glass over both, plates over
    /// the ends of the posts. The glass is 8 larger than the bulbs, which leaves 4 on each side for
    /// its stroke. The sand's box lies 60 below the middle, and DrawSand takes those 60 back to
    /// find the waist. The tree holds this instance's own components, so call it once for each
    /// instance.
    /// </summary>
    public SceneObject Create() => new SceneObject("Hourglass", this)
    {
        new SceneObject("Posts", new Drawing(static (painter, bounds) => painter.Cached(nameof(Hourglass), bounds, DrawPosts)) { CatchesPointer = false }).Fill(),
        new SceneObject("Now", _now).Size(GlassWidth, BulbHeight).At(Anchor.Top, 0, -PlateHeight),
        new SceneObject("Next", _next).Size(GlassWidth, BulbHeight).At(Anchor.Bottom, 0, PlateHeight),
        new SceneObject("Mist", _mist).Size(GlassWidth, BulbHeight).At(Anchor.Bottom, 0, PlateHeight),
        new SceneObject("Glass", new Drawing(static (painter, bounds) => painter.Cached("Hourglass glass", bounds, DrawGlass)) { CatchesPointer = false })
            .Size(GlassWidth + 8, (2 * BulbHeight) + 8).At(Anchor.Center),
        new SceneObject("Sand", _sand).Size(130, 420).At(Anchor.Center, 0, -60),
        Plate("Upper Plate", "EON_CURRENT", _nowName).At(Anchor.Top),
        Plate("Lower Plate", "EON_NEXT", _nextName).At(Anchor.Bottom),
    }.Size(Width, Height);

    /// <summary>
    /// The name of the next eon comes on its own, because it is shown even when there is no next
    /// age or its world is held back.
    /// </summary>
    public void Show(Age? now, Age? next, string nextName, bool isComingSoon)
    {
        _now.Show(now?.Type, WorldLife.OfPlayer);
        _next.Show(isComingSoon ? null : next?.Type, WorldLife.Full);
        (_nowName.Text, _nextName.Text) = (now?.Name ?? "", nextName);
        // In both cases the mist fills the whole lower bulb and has no line, whatever the progress
        // is.
        _isEndless = next == null || isComingSoon;
        _mist.Redraw();
    }

    /// <param name="isRunning">Before it begins, no sand runs.</param>
    public void Fill(float progress, bool isRunning)
    {
        // One step of 400 moves the line by 0.72 × 283 / 400, about half a unit, so smaller
        // changes cost no redraw: 0.5012 becomes 0.5. Nothing is clamped here; callers must stay
        // between 0 and 1.
        progress = MathF.Round(progress * 400) / 400;
        if (progress == _progress && isRunning == _isRunning)
            return;
        (_progress, _isRunning) = (progress, isRunning);
        _mist.Redraw();
        _sand.Redraw();
    }

    protected override void OnUpdate()
    {
        // A little less than a thirtieth of a second, so that at 60 frames a second every other
        // frame gets through even if it comes slightly early.
        if (!_isRunning || Time.UnscaledNow - _lastFrame < 1 / 31.0)
            return;
        _lastFrame = Time.UnscaledNow;
        _mist.Redraw();
        _sand.Redraw();
    }

    /// <summary>
    /// The label is handed in because Show changes its text later; the caption gets its words from
    /// the tag.
    /// </summary>
    private static SceneObject Plate(string name, string captionTag, Label eon)
    {
        var caption = new Label("", Look.Small with { Size = 19, Color = Look.Gold }) { FitsWidth = true };
        return new SceneObject(name, new Drawing(static (painter, bounds) => painter.Cached("Hourglass plate", bounds, DrawPlate)) { CatchesPointer = false })
        {
            new SceneObject("Words", new Row { Spacing = 16, Align = Align.Center, CrossAlign = Align.Stretch })
            {
                new SceneObject("Caption", caption, new TranslatorBehaviour(captionTag)),
                new SceneObject("Name", eon),
            }.Fill(24, 10, 24, 14),
        }.Size(Width, PlateHeight);
    }

    /// <summary>
    /// Wide and flat at the top, narrowing to the waist at the bottom: with a width of 494 the neck
    /// runs from 229 to 265. The caller owns the path and disposes of it.
    /// </summary>
    private static SKPath UpperBulb(SKSize size)
    {
        using var outline = new SKPathBuilder();
        var (left, right) = ((size.Width - WaistWidth) / 2, (size.Width + WaistWidth) / 2);
        outline.MoveTo(0, 0);
        outline.CubicTo(new SKPoint(4, size.Height * 0.62f), new SKPoint(left, size.Height * 0.66f), new SKPoint(left, size.Height));
        outline.LineTo(right, size.Height);
        outline.CubicTo(new SKPoint(right, size.Height * 0.66f), new SKPoint(size.Width - 4, size.Height * 0.62f), new SKPoint(size.Width, 0));
        outline.Close();
        return outline.Detach();
    }

    private static SKPath LowerBulb(SKSize size)
    {
        using var upper = UpperBulb(size);
        var lower = new SKPath(upper);
        // Mirrors about half the height, so y becomes height − y: the neck comes to the top, where
        // it meets the upper one.
        lower.Transform(SKMatrix.CreateScale(1, -1, 0, size.Height / 2));
        return lower;
    }

    private static void DrawPlate(SKCanvas canvas, SKSize size)
    {
        using var rim = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, size.Height, GoldLight, Gold, GoldDark) };
        canvas.DrawRoundRect(new SKRect(0, 0, size.Width, size.Height - 2), 26, 26, rim);
        using var inside = new SKPaint { IsAntialias = true, Shader = Shades.Down(0, size.Height, SKColor.Parse("#2B1C62"), SKColor.Parse("#473192")) };
        canvas.DrawRoundRect(new SKRect(12, 8, size.Width - 12, size.Height - 12), 18, 18, inside);
    }

    private static void DrawPosts(SKCanvas canvas, SKSize size)
    {
        foreach (var x in (ReadOnlySpan<float>)[34, size.Width - 34])
        {
            using var post = new SKPaint
            {
                IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(x - 8, 0), new SKPoint(x + 8, 0),
                    [GoldDark, GoldLight, Gold, GoldDark], [0, 0.35f, 0.7f, 1], SKShaderTileMode.Clamp),
            };
            // Runs from 60 to 60 before the end, so both ends disappear behind the plates, which
            // are 78 high.
            canvas.DrawRect(x - 8, 60, 16, size.Height - 120, post);
            foreach (var y in (ReadOnlySpan<float>)[88, (size.Height / 2) - 16, (size.Height / 2) + 14, size.Height - 90])
            {
                using var knob = new SKPaint { IsAntialias = true, Shader = Shades.Down(y - 12, y + 12, GoldLight, Gold, GoldDark) };
                canvas.DrawOval(x, y, 17, 12, knob);
            }
        }
    }

    private static void DrawGlass(SKCanvas canvas, SKSize size)
    {
        // Makes up for the margin of 4 that Create adds, so the outlines lie exactly on the
        // worlds.
        canvas.Translate(4, 4);
        var bulb = new SKSize(GlassWidth, BulbHeight);
        using var rim = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4, Color = SKColors.White.WithAlpha(0xE0) };
        using var glow = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 16, Color = SKColor.Parse("#CFE4FF").WithAlpha(0x48), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
        };
        using var shine = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 12, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha(0x70) };
        foreach (var isLower in (ReadOnlySpan<bool>)[false, true])
        {
            using var outline = isLower ? LowerBulb(bulb) : UpperBulb(bulb);
            canvas.Save();
            canvas.Translate(0, isLower ? BulbHeight : 0);
            canvas.Save();
            // Keeps the glow inside the glass. The clip is lifted again before the rim, which
            // would otherwise lose its outer half.
            canvas.ClipPath(outline, SKClipOperation.Intersect, true);
            canvas.DrawPath(outline, glow);
            canvas.Restore();
            canvas.DrawPath(outline, rim);
            using var light = new SKPathBuilder();
            if (isLower)
            {
                light.MoveTo(30, 236);
                light.QuadTo(new SKPoint(34, 176), new SKPoint(74, 138));
            }
            else
            {
                light.MoveTo(24, 24);
                light.QuadTo(new SKPoint(24, 92), new SKPoint(50, 130));
            }

            using var reflection = light.Detach();
            canvas.DrawPath(reflection, shine);
            canvas.Restore();
        }
    }

    /// <summary>Above the line the coming world is only guessed.</summary>
    private void DrawMist(Painter painter, SKRect bounds)
    {
        var canvas = painter.Canvas;
        using var fading = painter.FadeAsOne(bounds);
        canvas.Translate(bounds.Left, bounds.Top);
        using (var outline = LowerBulb(bounds.Size))
            canvas.ClipPath(outline, SKClipOperation.Intersect, true);
        // The mist reaches from the waist down to here, and the line climbs as progress grows:
        // from 0.96 of the height at 0, over 0.6 at one half, to 0.24 at 1.
        var line = _isEndless ? bounds.Height : bounds.Height * (0.96f - (0.72f * _progress));
        var thickness = (byte)(_isEndless ? 0xFF : 0xB8);
        using (var fog = new SKPaint
        {
            Shader = Shades.Down(0, bounds.Height,
                SKColor.Parse("#7A5FE0").WithAlpha(thickness), SKColor.Parse("#B79BF0").WithAlpha(thickness), SKColor.Parse("#5F46B8").WithAlpha(thickness)),
        })
            canvas.DrawRect(0, 0, bounds.Width, line, fog);
        if (_isEndless)
            DrawClouds(canvas, bounds.Size);
        if (!_isEndless && _progress > 0)
        {
            using var wave = new SKPathBuilder();
            wave.MoveTo(0, line);
            // Steps of 13 land exactly on the right edge, 38 × 13 = 494. The wave swings 5 up and
            // down and repeats every three seconds.
            for (var x = 0f; x <= bounds.Width; x += 13)
                wave.LineTo(x, line + (5 * MathF.Sin((x / 46) + (float)(Time.UnscaledNow * Math.Tau / 3))));
            using var bright = wave.Detach();
            // Two wide lines in place of a blur, which would cost more than the whole glass.
            using var halo = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 22, Color = SKColor.Parse("#FFD46B").WithAlpha(0x28) };
            using var glow = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 11, Color = SKColor.Parse("#FFD46B").WithAlpha(0x48) };
            using var core = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 4, Color = SKColor.Parse("#FFF0B8") };
            canvas.DrawPath(bright, halo);
            canvas.DrawPath(bright, glow);
            canvas.DrawPath(bright, core);
        }
    }

    /// <summary>What comes after the last eon nobody knows: clouds, the lower the thicker, with a light behind them.</summary>
    private static void DrawClouds(SKCanvas canvas, SKSize size)
    {
        Puff(size.Width / 2, size.Height * 0.62f, size.Width * 0.42f, SKColor.Parse("#FFE9B8").WithAlpha(0xB0));
        for (var i = 0; i < 46; i++)
        {
            // Runs from 0 to 1 and drives both height and thickness. Lower clouds come later and
            // so lie over the higher ones.
            var low = i / 45f;
            Puff(size.Width * Spread(i, 0.618), size.Height * (0.52f + (0.5f * low)), 26 + (34 * Spread(i, 0.414)),
                (i % 3 == 0 ? SKColor.Parse("#C9B4F8") : SKColors.White).WithAlpha((byte)(0x48 + (0x70 * low))));
        }

        void Puff(float x, float y, float radius, SKColor color)
        {
            using var puff = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(new SKPoint(x, y - (radius * 0.2f)), radius,
                    [color, color.WithAlpha((byte)(color.Alpha * 0.7f)), color.WithAlpha(0)], [0, 0.55f, 1], SKShaderTileMode.Clamp),
            };
            // The gradient's centre is raised by 0.2 of the radius, so 1.2 is just enough to hold
            // all of it, and no hard edge shows.
            canvas.DrawCircle(x, y, radius * 1.2f, puff);
        }
    }

    /// <summary>The stream from the waist down to the line, and the grains around it.</summary>
    private void DrawSand(Painter painter, SKRect bounds)
    {
        // Fill asks for a redraw when running stops, and this then leaves the picture empty.
        if (!_isRunning)
            return;
        var canvas = painter.Canvas;
        using var fading = painter.FadeAsOne(bounds);
        var (middle, waist) = (bounds.MidX, bounds.MidY - 60);
        // The same formula as in DrawMist, so the stream ends at the line. Change both together.
        var end = waist + (BulbHeight * (0.96f - (0.72f * _progress)));
        using (var stream = new SKPaint { IsAntialias = true, Shader = Shades.Down(waist - 30, end, SKColor.Parse("#FFF3C4"), SKColor.Parse("#FFC85A")) })
            canvas.DrawRoundRect(new SKRect(middle - 7, waist - 24, middle + 7, end), 7, 7, stream);
        using var grain = new SKPaint { IsAntialias = true };
        for (var i = 0; i < Grains; i++)
        {
            // Each grain's way from 0 to 1, over and over, at 0.5 to 0.9 rounds a second and with
            // its own start. It comes from the clock alone, so no grain needs to be remembered.
            var share = (float)(((Time.UnscaledNow * (0.5 + (0.4 * Spread(i, 0.618)))) + Spread(i, 0.414)) % 1);
            var isAbove = i % 3 == 0;
            // Every third grain falls towards the waist from 96 above it, drawing in from 54 to
            // the middle. The others fall from the waist to the line and spread from 10 to 36.
            var y = isAbove ? waist - 96 + (share * 90) : waist + (share * (end - waist));
            var reach = isAbove ? 54 * (1 - share) : 10 + (26 * share);
            // Faint at both ends and brightest halfway, so the jump back to the start is hardly
            // seen.
            grain.Color = (i % 2 == 0 ? SKColor.Parse("#FFE9A0") : SKColor.Parse("#FFC04A")).WithAlpha((byte)(230 * MathF.Sin(MathF.PI * Math.Clamp(share, 0.05f, 0.95f))));
            canvas.DrawCircle(middle + (((2 * Spread(i, 0.732)) - 1) * reach), y, 1.6f + (2 * Spread(i, 0.236)), grain);
        }
    }

    /// <summary>
    /// Scatters without chance: the same index and step give the same value, so nothing jumps
    /// between redraws. Index 3 with 0.618 gives 1.854, of which 0.854 is left.
    /// </summary>
    private static float Spread(int index, double step) => (float)(index * step % 1);
}
