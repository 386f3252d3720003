/*
 * Paints the ring around a player's face and, from a certain size on, an ornament behind it. Draw
 * chooses the reach and gives painter.Cached a callback that moves the origin to the ring's
 * centre, calls the ornament and then DrawRing. The ornament methods work alike: for each piece
 * they save the canvas, rotate, move out along the negative y axis, draw with "up" pointing away
 * from the face, and restore. Measures are shares of the radius, so the drawing grows with the
 * ring.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A frame for a player's face: a ring, and around it whatever the VIP likes. It is drawn, so it is sharp at every size.</summary>
internal sealed class AvatarFrame(int id, string light, string middle, string dark, Action<SKCanvas, float>? ornament = null)
{
    /// <summary>How far the ornaments reach, in the ring's own widths.</summary>
    private const float Reach = 1.42f;

    /// <summary>The plain ring's shadow falls beside it.</summary>
    private const float PlainReach = 1.08f;

    /// <summary>Below this width nobody could tell leaves from flames.</summary>
    private const float SmallestOrnate = 80;

    private static readonly SKColor Ink = SKColor.Parse("#7A3E0A");

    /// <summary>Their places are their ids. The first one is everybody's.</summary>
    public static readonly IReadOnlyList<AvatarFrame> All =
    [
        new(0, "#FFE9A8", "#FFC24A", "#B5701A"),
        new(1, "#FFEFB5", "#F2B33C", "#A8620F", DrawLaurel),
        new(2, "#A5F0FF", "#38B6DC", "#146E9E", DrawCoral),
        new(3, "#FFC07A", "#E8563A", "#8E1F24", DrawFlames),
        new(4, "#E2D0FF", "#8E6BE8", "#4A2FA8", DrawStars),
        new(5, "#FFFFFF", "#9CCBFF", "#4F86D9", DrawIce),
    ];

    public int Id => id;

    /// <summary>For what stands beside the face, such as the bar of experience.</summary>
    public SKColor DetailsColor { get; } = SKColor.Parse(middle);

    /// <param name="ring">The square that the ring fills; the ornaments stand around it.</param>
    public void Draw(Painter painter, SKRect ring)
    {
        var isOrnate = ornament != null && ring.Width >= SmallestOrnate;
        var reach = isOrnate ? Reach : PlainReach;
        // The area grows by half the surplus at each side: a ring of 100 gets 21 more for
        // ornaments (142 in all) and 4 when plain (108). An ornament must stay within 1.42 radii.
        // Coral comes closest: 0.95 + 0.4 plus half its widest stroke is about 1.41.
        var place = SKRect.Inflate(ring, ring.Width * (reach - 1) / 2, ring.Height * (reach - 1) / 2);
        // isOrnate belongs to the key because one frame has two different pictures, with and
        // without ornament.
        painter.Cached((nameof(AvatarFrame), id, isOrnate), place, (canvas, size) =>
        {
            // Taken from the ring and not from the enlarged area, so the ring meets the face's
            // edge with either reach.
            var radius = ring.Width / 2;
            canvas.Translate(size.Width / 2, size.Height / 2);
            // The ornament comes first, so that the ring covers the roots of its pieces.
            if (isOrnate)
                ornament!(canvas, radius);
            DrawRing(canvas, radius);
        });
    }

    private void DrawRing(SKCanvas canvas, float radius)
    {
        // The ring is 11.5 wide at a radius of 100. Below a radius of about 35 the minimum of 4
        // takes over, so it doesn't thin out on small faces.
        var width = Math.Max(4, radius * 0.115f);
        using var shadow = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, Color = new SKColor(0, 0, 0, 0x60),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width / 3) };
        canvas.DrawCircle(0, width / 5, radius - (width / 2), shadow);
        using var ring = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, Shader = Shades.Down(-radius, radius, light, middle, dark) };
        // A stroke spreads to both sides of its line, so half the width is taken off to let the
        // outer edge end exactly at the radius.
        canvas.DrawCircle(0, 0, radius - (width / 2), ring);
        using var shine = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width / 5, StrokeCap = SKStrokeCap.Round,
            Color = SKColors.White.WithAlpha(0xB0) };
        // Angles run clockwise from the right, so the shine goes from just above the left end,
        // over the top, to the upper right.
        canvas.DrawArc(Square(radius - (width * 0.3f)), 200, 110, false, shine);
    }

    /// <summary>Two branches from below, open at the top.</summary>
    private static void DrawLaurel(SKCanvas canvas, float radius)
    {
        using var fill = new SKPaint { IsAntialias = true };
        using var edge = Edge(radius, Ink);
        for (var i = 0; i < 9; i++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                canvas.Save();
                // Angles count from the top. The first pair sits at 172 degrees, almost at the
                // bottom, and the ninth at 172 - 140 = 32, which leaves a gap of 64 degrees above.
                // side mirrors the branch.
                canvas.RotateDegrees(side * (172 - (i * 17.5f)));
                canvas.Translate(0, -radius * 1.08f);
                // Turned back by 52 degrees after the move, a leaf lies along the branch and
                // points to the open top instead of straight outwards.
                canvas.RotateDegrees(side * -52);
                // Leaves get shorter towards the top, from 0.33 to 0.266 of the radius.
                var length = radius * (0.33f - (0.008f * i));
                using var leaf = Leaf(length, length * 0.27f);
                fill.Shader = Shades.Down(-length, length * 0.2f, "#FFF0B8", "#F5B942", "#C77E1C");
                canvas.DrawPath(leaf, fill);
                canvas.DrawPath(leaf, edge);
                canvas.DrawLine(0, -length * 0.1f, 0, -length * 0.7f, edge);
                canvas.Restore();
            }
        }
    }

    private static void DrawCoral(SKCanvas canvas, float radius)
    {
        string[] colors = ["#FF8A5C", "#FF6F91", "#FFB05C"];
        for (var i = 0; i < 13; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 360f / 13);
            // The ring covers about 0.885 to 1 of the radius, so a root at 0.95 is hidden beneath
            // it. The move must follow the rotation, or all pieces would be shifted to the same
            // side.
            canvas.Translate(0, -radius * 0.95f);
            var length = radius * (i % 2 == 0 ? 0.4f : 0.3f);
            using var branch = new SKPathBuilder();
            branch.MoveTo(0, 0);
            branch.LineTo(0, -length);
            branch.MoveTo(0, -length * 0.4f);
            branch.LineTo(-length * 0.34f, -length * 0.78f);
            branch.MoveTo(0, -length * 0.55f);
            branch.LineTo(length * 0.34f, -length * 0.92f);
            using var shape = branch.Detach();
            // The same path is stroked three times, from wide to narrow: the dark one remains as
            // an outline, the colour lies on it and a thin pale line lights the middle. Another
            // order would hide the narrower strokes.
            foreach (var (color, width) in (ReadOnlySpan<(SKColor, float)>)[(SKColor.Parse("#8E2F4A"), 0.115f), (SKColor.Parse(colors[i % 3]), 0.08f),
                (SKColors.White.WithAlpha(0x58), 0.022f)])
            {
                using var stroke = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = radius * width, StrokeCap = SKStrokeCap.Round,
                    StrokeJoin = SKStrokeJoin.Round, Color = color };
                canvas.DrawPath(shape, stroke);
            }

            canvas.Restore();
        }
    }

    private static void DrawFlames(SKCanvas canvas, float radius)
    {
        using var edge = Edge(radius, SKColor.Parse("#9E2A14"));
        for (var i = 0; i < 15; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 24);
            canvas.Translate(0, -radius * 0.92f);
            // A flame is 0.4 of the radius wide at its foot, while neighbours stand about 0.385
            // apart, so they overlap slightly and close the circle.
            var (height, half) = (radius * (i % 2 == 0 ? 0.44f : 0.34f), radius * 0.2f);
            using var outline = new SKPathBuilder();
            outline.MoveTo(-half, 0);
            // The tip lies right of the middle, so all flames lean clockwise.
            outline.CubicTo(new SKPoint(-half, -height * 0.5f), new SKPoint(half * 0.1f, -height * 0.55f), new SKPoint(half * 0.6f, -height));
            outline.CubicTo(new SKPoint(half * 0.6f, -height * 0.6f), new SKPoint(half * 1.3f, -height * 0.4f), new SKPoint(half, 0));
            outline.Close();
            using var flame = outline.Detach();
            using var fire = new SKPaint { IsAntialias = true, Shader = Shades.Down(-height, 0, "#FFE08A", "#FF9A3C", "#F0502E") };
            canvas.DrawPath(flame, fire);
            canvas.DrawPath(flame, edge);
            canvas.Restore();
        }
    }

    private static void DrawStars(SKCanvas canvas, float radius)
    {
        for (var i = 0; i < 12; i++)
        {
            var isGreat = i % 3 == 0;
            canvas.Save();
            canvas.RotateDegrees(i * 30);
            // At 1.16 the small stars float free of the ring, while the lower points of the great
            // ones just reach its edge.
            canvas.Translate(0, -radius * 1.16f);
            var size = radius * (isGreat ? 0.2f : 0.125f);
            using var outline = new SKPathBuilder();
            // Ten corners, 36 degrees apart, clockwise from the top: even ones lie on the full
            // size, odd ones on half of it, which gives five points.
            for (var point = 0; point < 10; point++)
            {
                var (sin, cos) = MathF.SinCos(point * MathF.PI / 5);
                var reach = point % 2 == 0 ? size : size * 0.5f;
                if (point == 0)
                    outline.MoveTo(sin * reach, -cos * reach);
                else
                    outline.LineTo(sin * reach, -cos * reach);
            }

            outline.Close();
            using var star = outline.Detach();
            using var fill = new SKPaint { IsAntialias = true, Shader = isGreat ? Shades.Down(-size, size, "#FFF0A8", "#FFD046", "#F09A1C")
                : Shades.Down(-size, size, "#FFFFFF", "#E2D6FF", "#BFA6FF") };
            using var edge = Edge(radius, isGreat ? Ink : SKColor.Parse("#5B3BC0"));
            // Here the edge is drawn before the fill, which covers its inner half, so the small
            // stars keep their full size.
            canvas.DrawPath(star, edge);
            canvas.DrawPath(star, fill);
            canvas.Restore();
        }
    }

    private static void DrawIce(SKCanvas canvas, float radius)
    {
        using var edge = Edge(radius, SKColor.Parse("#3F6FC4"));
        for (var i = 0; i < 24; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 15);
            canvas.Translate(0, -radius * 0.96f);
            // Of 24 spikes, every sixth is long (at 0, 90, 180 and 270 degrees), the other
            // multiples of three are middling, and the rest are short.
            var (height, half) = (radius * (i % 6 == 0 ? 0.44f : i % 3 == 0 ? 0.3f : 0.17f), radius * 0.075f);
            using var outline = new SKPathBuilder();
            outline.AddPoly([new(-half, 0), new(0, -height), new(half, 0)], true);
            using var spike = outline.Detach();
            // The gradient runs across the spike, not along it, so its left side looks lit and its
            // right side shaded.
            using var ice = new SKPaint { IsAntialias = true,
                Shader = SKShader.CreateLinearGradient(new SKPoint(-half, 0), new SKPoint(half, 0), [SKColors.White, SKColor.Parse("#8FC2FF")],
                    SKShaderTileMode.Clamp) };
            canvas.DrawPath(spike, ice);
            canvas.DrawPath(spike, edge);
            canvas.Restore();
        }
    }

    /// <summary>
    /// The origin lies slightly above the foot, with the tip at -length, so a caller can turn the
    /// leaf about its foot. The caller disposes the path.
    /// </summary>
    private static SKPath Leaf(float length, float half)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, length * 0.12f);
        outline.CubicTo(new SKPoint(-half * 1.5f, -length * 0.2f), new SKPoint(-half, -length * 0.75f), new SKPoint(0, -length));
        outline.CubicTo(new SKPoint(half, -length * 0.75f), new SKPoint(half * 1.5f, -length * 0.2f), new SKPoint(0, length * 0.12f));
        outline.Close();
        return outline.Detach();
    }

    /// <summary>
    /// The line never gets thinner than 1, which takes effect below a radius of about 56. The
    /// caller disposes the paint.
    /// </summary>
    private static SKPaint Edge(float radius, SKColor color) =>
        new() { IsAntialias = true, IsStroke = true, StrokeWidth = Math.Max(1, radius * 0.018f), StrokeJoin = SKStrokeJoin.Round, Color = color };

    private static SKRect Square(float half) => new(-half, -half, half, half);
}
