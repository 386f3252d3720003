/*
 * Builds and fills the slab that InformationPopup uses as its window when a painting is given.
 * Create lays out light, rock, painting, title, text, torch and close button and leaves them
 * hidden; Show puts in the content and sets the height, while the popup switches the slab on or
 * off. Rock and torch are drawn through the painter's Cached, and DrawRock and DrawHandle use
 * nothing that changes but the size they get. Outline gives DrawRock its uneven shape, and
 * OnUpdate touches only the light.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A slab of rock on which somebody has painted what the text below explains. A torch is the only light.</summary>
internal sealed class InformationSlab : Component
{
    private const float Width = 632;
    private const float TopOfPainting = 46;
    private const float PaintingHeight = 316;
    private const float Sides = 44;
    private const float Foot = 56;

    /// <summary>What the rock needs around it for its shadow.</summary>
    private const float Shade = 44;

    private static readonly SKColor Earth = SKColor.Parse("#3A1226");
    private static readonly TextStyle Heading = Look.Title with { Size = 38, Color = Earth, Outline = 0, Shadow = 0 };
    private static readonly TextStyle Writing = Look.Body with { Size = 24, Color = Earth, Align = TextAlign.Center, Place = TextPlace.Top, SmallestSize = 0 };
    private static readonly SoundSource Arrives = new("ground 2");

    private readonly Picture _painting = new() { CatchesPointer = false };
    private readonly Label _title = new("", Heading);
    private readonly Label _text = new("", Writing);
    private readonly CanvasGroup _light = new();
    private Pace _flicker = new(9);

    public SceneObject Create(PopableObject screen) => new SceneObject("Slab", this, new HitArea())
    {
        new SceneObject("Light", _light, new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFB45A").WithAlpha(0x80))) { CatchesPointer = false })
            .Size(620, 620).At(Anchor.Top, 0, 360),
        new SceneObject("Rock", new Drawing(static (painter, bounds) => painter.Cached(nameof(InformationSlab), SKRect.Inflate(bounds, Shade, Shade), DrawRock)) { CatchesPointer = false }).Fill(),
        new SceneObject("Painting", _painting).Size(580, PaintingHeight).At(Anchor.Top, 0, -TopOfPainting),
        new SceneObject("Title", _title).FillTop(52, TopOfPainting + PaintingHeight + 12, Sides, Sides),
        new SceneObject("Text", _text).Fill(Sides, TopOfPainting + PaintingHeight + 76, Sides, 20),
        new SceneObject("Torch", new Drawing(static (painter, bounds) => painter.Cached("Torch", bounds, DrawHandle)) { CatchesPointer = false })
            .Size(56, 84).At(Anchor.Top, 0, 24),
        Look.Icon("fire", 108, "Flame").At(Anchor.Top, 0, 126),
        Look.CloseButton(screen).At(Anchor.TopRight, 8, 14),
    }.Size(Width, 600).At(Anchor.Center, 0, -50).Hidden();

    /// <summary>As high as its text.</summary>
    public void Show(string painting, string title, string text)
    {
        (_painting.Id, _title.Text, _text.Text) = (painting, title, text);
        // The text starts at 46 + 316 + 76 = 438, as in Create, and is measured at the width that
        // Create leaves it, 632 - 2 * 44 = 544. Change either there and here together, or the
        // words no longer fit the rock. A text 100 high gives 438 + 100 + 56 = 594.
        SceneObject.Size(Width, TopOfPainting + PaintingHeight + 76 + TextLayout.Get(text, Writing, Width - (2 * Sides)).Height + Foot);
        Arrives.Play();
    }

    /// <summary>In short, uneven steps.</summary>
    protected override void OnUpdate()
    {
        // Alpha stays between 0.9 and 1: a draw of 0.5 gives 0.95.
        if (_flicker.IsDue())
            _light.Alpha = 0.9f + (0.1f * Luck.Dice.NextSingle());
    }

    private static void DrawHandle(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#4A2430") };
        canvas.DrawRoundRect(SKRect.Create((size.Width / 2) - 11, 10, 22, size.Height - 10), 11, 11, paint);
        paint.Color = SKColor.Parse("#9A6044");
        canvas.DrawRoundRect(SKRect.Create((size.Width / 2) - 8, 14, 9, size.Height - 20), 4, 4, paint);
        paint.Color = SKColor.Parse("#5A3A3C");
        using var cup = new SKPathBuilder();
        // Drawn last, since the cup has to cover the upper end of the handle, which begins at 10
        // while the cup reaches down to 24.
        cup.MoveTo(2, 0);
        cup.LineTo(size.Width - 2, 0);
        cup.LineTo(size.Width - 12, 24);
        cup.LineTo(12, 24);
        cup.Close();
        using var outline = cup.Detach();
        canvas.DrawPath(outline, paint);
    }

    private static void DrawRock(SKCanvas canvas, SKSize whole)
    {
        // The size handed in includes the margin for the shadow on all four sides. A slab 632 wide
        // arrives as 720; the margin is taken off again and the origin moved to the rock's own
        // corner.
        var size = new SKSize(whole.Width - (2 * Shade), whole.Height - (2 * Shade));
        canvas.Translate(Shade, Shade);
        // A fixed seed, so the blotches come out alike at each drawing. One more draw in between
        // would shift all that follow.
        var chance = new Random(4);
        using var outline = Outline(size, 46);
        using var paint = new SKPaint { IsAntialias = true };
        // This first fill is there for its shadow; the gradient below covers its colour.
        using (paint.ImageFilter = SKImageFilter.CreateDropShadow(0, 12, 14, 14, new SKColor(10, 4, 40, 0xB0)))
        {
            paint.Color = SKColor.Parse("#B87848");
            canvas.DrawPath(outline, paint);
        }

        // Without this the gradient fill would cast a second shadow.
        paint.ImageFilter = null;
        using (paint.Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width / 2, size.Height * 0.45f), size.Height * 0.75f,
            [SKColor.Parse("#FFE2B0"), SKColor.Parse("#F2C88E"), SKColor.Parse("#D89A5E")], [0, 0.55f, 1], SKShaderTileMode.Clamp))
            canvas.DrawPath(outline, paint);
        // While a shader is set, the paint's colour counts only by its alpha, so the blotches and
        // cracks would take on the gradient.
        paint.Shader = null;
        canvas.Save();
        // Blotches may have their centre right at the edge, and cracks start on it. The clip cuts
        // off what would stick out, until Restore lifts it.
        canvas.ClipPath(outline, SKClipOperation.Intersect, true);
        paint.Color = SKColor.Parse("#A0683C").WithAlpha(0x1E);
        for (var i = 0; i < 22; i++)
        {
            var (width, height) = (40 + (chance.NextSingle() * 90), 14 + (chance.NextSingle() * 40));
            canvas.DrawOval(chance.NextSingle() * size.Width, chance.NextSingle() * size.Height, width / 2, height / 2, paint);
        }

        (paint.IsStroke, paint.StrokeWidth, paint.StrokeCap, paint.Color) = (true, 4, SKStrokeCap.Round, SKColor.Parse("#8A6058").WithAlpha(0xB0));
        // Start at the left or right edge, height as a share of the whole, and the direction
        // inwards. On a slab of 632 by 600 the second runs from (632, 468) to (586, 564); the
        // third would end at 612, so the clip cuts its tip.
        foreach (var (x, y, way) in new[] { (0f, 0.3f, 1), (size.Width, 0.78f, -1), (0f, 0.86f, 1) })
        {
            using var crack = new SKPathBuilder();
            crack.MoveTo(x, size.Height * y);
            crack.CubicTo(x + (way * 44), (size.Height * y) + 26, x + (way * 10), (size.Height * y) + 74, x + (way * 46), (size.Height * y) + 96);
            using var path = crack.Detach();
            canvas.DrawPath(path, paint);
        }

        canvas.Restore();
    }

    /// <summary>A rectangle that nobody has measured.</summary>
    private static SKPath Outline(SKSize size, float step)
    {
        var chance = new Random(9);
        var points = new List<SKPoint>();
        const float corner = 92;
        const float inset = 14;
        // The edges go clockwise from the top left, and the order of the points is the order of
        // the curve. Each edge stops 92 short of the corner, where a single point, 14 inwards,
        // takes over and makes it round.
        Edge(new(corner, 0), new(size.Width - corner, 0));
        points.Add(new(size.Width - inset, inset));
        Edge(new(size.Width, corner), new(size.Width, size.Height - corner));
        points.Add(new(size.Width - inset, size.Height - inset));
        Edge(new(size.Width - corner, size.Height), new(corner, size.Height));
        points.Add(new(inset, size.Height - inset));
        Edge(new(0, size.Height - corner), new(0, corner));
        points.Add(new(inset, inset));
        using var outline = new SKPathBuilder();
        // The points only pull the curve; it passes through the middles between neighbours.
        // Starting between the last and the first lets the final QuadTo, whose index wraps to 0,
        // end exactly here.
        outline.MoveTo(Between(points[^1], points[0]));
        for (var i = 0; i < points.Count; i++)
            outline.QuadTo(points[i], Between(points[i], points[(i + 1) % points.Count]));
        outline.Close();
        return outline.Detach();

        void Edge(SKPoint from, SKPoint to)
        {
            // At least two pieces, however short the edge. The top of a slab 632 wide is 448 long:
            // 448 / 46 gives 9 pieces and so 10 points.
            var count = Math.Max(2, (int)(SKPoint.Distance(from, to) / step));
            for (var i = 0; i <= count; i++)
            {
                var at = i / (float)count;
                // Each point is moved by up to 4.5 in both directions, x drawn before y.
                points.Add(new SKPoint(from.X + ((to.X - from.X) * at) + ((chance.NextSingle() - 0.5f) * 9), from.Y + ((to.Y - from.Y) * at) + ((chance.NextSingle() - 0.5f) * 9)));
            }
        }

        static SKPoint Between(SKPoint one, SKPoint other) => new((one.X + other.X) / 2, (one.Y + other.Y) / 2);
    }
}
