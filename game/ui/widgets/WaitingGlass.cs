/*
 * Draws a looping hourglass from vector shapes. OnUpdate turns unscaled time into a cycle of two
 * seconds: first _run goes from 0 to 1, then the glass object rotates. Draw uses _run alone, to
 * place the sand; the rotation is set on the object's box.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The small hourglass that stands where something is awaited. Its sand runs, and then it is turned.</summary>
internal sealed class WaitingGlass : Component
{
    private const int PicturesPerSecond = 15;
    private const double SecondsToRun = 1.6;
    private const double SecondsToTurn = 0.4;

    private static readonly SKColor Sand = SKColor.Parse("#FFC864");
    private static readonly SKColor Edge = SKColor.Parse("#1E123C");

    private readonly Drawing _glass;
    private Pace _pace = new(PicturesPerSecond);
    private double _start;
    private float _run;

    private WaitingGlass() => _glass = new Drawing((painter, bounds) => Draw(painter.Canvas, bounds, _run)) { CatchesPointer = false };

    public static SceneObject Create(float size, string name = "Loading")
    {
        var glass = new WaitingGlass();
        return new SceneObject(name, glass)
        {
            new Glow(Sand.WithAlpha(0x70)).Create(size * 1.3f).At(Anchor.Center),
            new SceneObject("Glass", glass._glass).Size(size * 0.72f, size).At(Anchor.Center).PivotAt(0.5f, 0.5f),
        }.Size(size, size);
    }

    protected override void OnEnable() => _start = Time.UnscaledNow;

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        // At 0.8 seconds the run is 0.5 and the angle 0; at 1.8 the run is held at 1 and the angle
        // is 90. The outline looks the same upside down, so the jump from 180 back to 0 can show
        // only in the sand.
        var time = (Time.UnscaledNow - _start) % (SecondsToRun + SecondsToTurn);
        _run = (float)Math.Min(1, time / SecondsToRun);
        _glass.SceneObject.Box.Rotation = 180 * (float)Math.Max(0, (time - SecondsToRun) / SecondsToTurn);
        _glass.Redraw();
    }

    private static void Draw(SKCanvas canvas, SKRect place, float run)
    {
        canvas.Save();
        canvas.Translate(place.Left, place.Top);
        canvas.Scale(place.Width / 72, place.Height / 100);
        using var outline = new SKPathBuilder();
        outline.MoveTo(12, 12);
        outline.CubicTo(12, 36, 32, 40, 32, 50);
        outline.CubicTo(32, 60, 12, 64, 12, 88);
        outline.LineTo(60, 88);
        outline.CubicTo(60, 64, 40, 60, 40, 50);
        outline.CubicTo(40, 40, 60, 36, 60, 12);
        outline.Close();
        using var glass = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#3A2A86") };
        canvas.DrawPath(glass, paint);
        canvas.Save();
        // The sand is plain rectangles that reach beyond the glass, and this clip gives them its
        // shape. It must be undone before the edge is stroked, or the stroke would lose its outer
        // half.
        canvas.ClipPath(glass, SKClipOperation.Intersect, true);
        paint.Color = Sand;
        // The upper level sinks from 18 to 48 while the lower one rises from 88 to 58; halfway
        // they stand at 33 and 73.
        canvas.DrawRect(0, 18 + (30 * run), 72, 32 - (30 * run), paint);
        canvas.DrawRect(0, 88 - (30 * run), 72, 40, paint);
        if (run < 1)
            canvas.DrawRect(34.5f, 48, 3, 40, paint);
        canvas.Restore();
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 7, Edge);
        canvas.DrawPath(glass, paint);
        (paint.StrokeWidth, paint.Color) = (3, SKColor.Parse("#CDBCFF"));
        // Narrower than the dark stroke below it, so 2 units of dark stay visible on either side.
        canvas.DrawPath(glass, paint);
        paint.Style = SKPaintStyle.Fill;
        foreach (var top in (ReadOnlySpan<float>)[2, 86])
        {
            paint.Color = Edge;
            canvas.DrawRoundRect(2, top - 1, 68, 14, 7, 7, paint);
            paint.Color = SKColor.Parse("#F5A93A");
            canvas.DrawRoundRect(5, top + 2, 62, 8, 4, 4, paint);
        }

        canvas.Restore();
    }
}
