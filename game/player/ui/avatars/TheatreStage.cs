/*
 * Builds the layered scene that Theatre and FramesWall both use, and supplies the drawing of its
 * cloth and steps. Create stacks a cached back, the lamp, the podium, the caller's objects, two
 * curtains and a valance, in that order from back to front. IsLit changes only the opacity of the
 * lamp. Callers use DrawFolds and DrawStep in their own backs, and DrawBoards uses DrawStep for
 * the stage floor.
 */
using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A stage behind its curtain, with one lamp. Whatever is shown stands between the two.</summary>
internal sealed class TheatreStage : Component
{
    /// <summary>As high as the page of a phone leaves it; on other pages all places are shares of this.</summary>
    public const float DesignHeight = 732;

    private const float PodiumHeightOfWidth = 0.249f;
    private const float CurtainWidth = 169;
    private const float CurtainSeen = 50;
    private const float ValanceHeight = 109;
    private const float ValanceSeen = 60;

    /// <summary>Where the boards of the stage begin, and how much lower they do at its sides.</summary>
    private const float Boards = 562;
    private const float Sag = 24;

    private static readonly SKColor Light = SKColor.Parse("#FFDFA8");

    private readonly CanvasGroup _lamp = new() { BlocksRaycasts = false };

    /// <summary>Its light falls on the podium.</summary>
    public bool IsLit { set => _lamp.Alpha = value ? 1 : 0; }

    /// <param name="drawBack">Behind everything, down to the boards.</param>
    /// <param name="podium">Its width.</param>
    public SceneObject Create(string name, Action<SKCanvas, SKSize> drawBack, float podium, params ReadOnlySpan<SceneObject> shown)
    {
        // Later children are drawn over earlier ones, so the order of the Add calls decides what
        // stands in front. The mask cuts off the parts of curtains and valance that hang beyond
        // the stage.
        var stage = new SceneObject(name, new Mask(), new HitArea(), this)
        {
            new SceneObject("Back", new Drawing((painter, bounds) => painter.Cached((nameof(TheatreStage), name), bounds, (canvas, size) =>
            {
                // The boards go over the lower end of the back. The picture is cached under name,
                // so stages with different backs need different names.
                drawBack(canvas, size);
                DrawBoards(canvas, size);
            })) { CatchesPointer = false }).Fill(),
            new SceneObject("Lamp", _lamp, new Drawing(static (painter, bounds) => painter.Cached("Stage lamp", bounds, DrawLight)) { CatchesPointer = false }).Fill(),
            new SceneObject("Podium", new Picture("things/shop/podium") { CatchesPointer = false }).Size(podium, podium * PodiumHeightOfWidth).At(Anchor.Bottom, 0, 16),
        };
        foreach (var thing in shown)
            stage.Add(thing);
        foreach (var isLeft in (ReadOnlySpan<bool>)[true, false])
        {
            // It is 169 wide and moved 119 out to the left, so 50 remain in view.
            var curtain = new SceneObject("Curtain", new Picture("things/shop/curtain") { CatchesPointer = false, KeepsAspect = false }).FillLeft(CurtainWidth, CurtainSeen - CurtainWidth);
            if (!isLeft)
            {
                // The same, mirrored at the stage's other edge.
                (curtain.Box.AnchorMin, curtain.Box.AnchorMax) = (new Vector2(1, 0), Vector2.One);
                (curtain.Box.Pivot, curtain.Box.Position) = (new Vector2(0, 0.5f), new Vector2(CurtainWidth - CurtainSeen, 0));
                // The flip happens around the pivot, here the box's left edge at 119 beyond the
                // stage, so the curtain reaches from there back to 50 inside.
                curtain.Box.Scale = new Vector2(-1, 1);
            }

            stage.Add(curtain);
        }

        // Added last, to cover the upper ends of the curtains. Of its 109 the upper 49 are out of
        // sight.
        stage.Add(new SceneObject("Valance", new Picture("things/shop/valance") { CatchesPointer = false, KeepsAspect = false }).FillTop(ValanceHeight, ValanceSeen - ValanceHeight));
        return stage;
    }

    /// <summary>A cloth that hangs in folds.</summary>
    public static void DrawFolds(SKCanvas canvas, SKSize size, string light, string dark) => canvas.DrawSoftly(SKRect.Create(size), SoftDrawing.Haze, soft =>
    {
        // The dark colour shows wherever a ridge fades out or leaves a gap before the next.
        soft.Clear(SKColor.Parse(dark));
        const float fold = 38;
        using var ridge = new SKPaint();
        // The transparent stop has the same hue as the bright one, so a ridge fades without a tint
        // of another colour.
        var (bright, none) = (SKColor.Parse(light), SKColor.Parse(light).WithAlpha(0));
        // Starts half a fold outside, so the left border cuts through the first one. Widths lie
        // between 0.44 and 1 fold, about 17 to 38, so a ridge doesn't reach into the next; the
        // sine gives the same folds on each draw.
        for (var (x, i) = (-fold / 2, 0); x < size.Width; x += fold, i++)
        {
            // No two folds are alike.
            var width = fold * (0.72f + (0.28f * MathF.Sin(i * 2.3f)));
            ridge.Shader = SKShader.CreateLinearGradient(new SKPoint(x, 0), new SKPoint(x + width, 0), [none, bright, bright, none], [0, 0.4f, 0.55f, 1], SKShaderTileMode.Clamp);
            soft.DrawRect(x, 0, width, size.Height, ridge);
        }

        // The first two digits are the opacity: strongest at the top, none in the middle, somewhat
        // less strong at the foot.
        using var shade = new SKPaint { Shader = Shades.Down(0, size.Height, "#800E0630", "#000E0630", "#000E0630", "#600E0630") };
        soft.DrawPaint(shade);
    });

    /// <summary>One step of the house, from a curved edge down.</summary>
    public static void DrawStep(SKCanvas canvas, SKSize size, float top, float sag, float height, string edge, params string[] colors)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, top + sag);
        // A quadratic curve passes halfway between its control point and the middle of its ends,
        // so it crosses the centre at exactly top, while its ends lie sag lower.
        outline.QuadTo(new SKPoint(size.Width / 2, top - sag), new SKPoint(size.Width, top + sag));
        // Taken before the outline goes on to the foot, so the rim line follows only the curve and
        // not the sides.
        using var rim = outline.Snapshot();
        // The next one covers the rest.
        var foot = Math.Min(size.Height, top + height + (2 * sag));
        outline.LineTo(size.Width, foot);
        outline.LineTo(0, foot);
        outline.Close();
        using var step = outline.Detach();
        using var fill = new SKPaint { IsAntialias = true, Shader = Shades.Down(top, top + height, colors) };
        canvas.DrawPath(step, fill);
        using var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2, Color = SKColor.Parse(edge) };
        canvas.DrawPath(rim, line);
    }

    private static void DrawBoards(SKCanvas canvas, SKSize size)
    {
        var share = size.Height / DesignHeight;
        // The height is all that remains below, so the boards reach the lower border: on a stage
        // 366 high they begin at 281 and get 85.
        DrawStep(canvas, size, Boards * share, Sag, size.Height - (Boards * share), "#E8B48C", "#7C4274", "#54286A", "#341A5C");
    }

    private static void DrawLight(SKCanvas canvas, SKSize size)
    {
        var (middle, floor) = (size.Width / 2, size.Height - 26);
        canvas.DrawSoftly(SKRect.Create(size), 9, soft =>
        {
            using var outline = new SKPathBuilder();
            // The cone is 88 wide at the top and 356 at the floor, whatever the stage's width;
            // only its middle follows the size.
            outline.AddPoly([new(middle - 44, 0), new(middle + 44, 0), new(middle + 178, floor), new(middle - 178, floor)], true);
            using var cone = outline.Detach();
            // Opacity grows from 0x28 at the top to 0x98 at the floor, so the light gathers down
            // where the podium stands.
            using var beam = new SKPaint { IsAntialias = true, MaskFilter = soft.Blur(9), Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, floor),
                [Light.WithAlpha(0x28), Light.WithAlpha(0x38), Light.WithAlpha(0x98)], [0, 0.5f, 1], SKShaderTileMode.Clamp) };
            soft.DrawPath(cone, beam);
        });
    }
}
