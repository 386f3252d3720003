using System.Numerics;
using SkiaSharp;

namespace Tarvello;

/// <summary>A pair of white wings. What hangs between them flies.</summary>
internal sealed class Wings : Component
{
    /// <summary>Three beats while it floats up and down once.</summary>
    private const double SecondsPerBeat = 0.6;

    private static readonly (int Count, float Length, float Width, float Up, float Down)[] Layers =
        [(8, 1, 0.2f, 86, -6), (7, 0.74f, 0.19f, 80, -16), (5, 0.48f, 0.2f, 72, -22)];

    private readonly SceneObject _left;
    private readonly SceneObject _right;
    private readonly float _strength;
    private Pace _pace = new(24);

    /// <param name="strength">Degrees by which they beat to each side.</param>
    private Wings(float size, float apart, float strength)
    {
        _strength = strength;
        _right = Wing("Right Wing", size, apart / 2);
        _left = Wing("Left Wing", size, -apart / 2);
        _left.Box.Scale = new Vector2(-1, 1);
    }

    /// <param name="size">Of one wing.</param>
    /// <param name="apart">How far their roots are from each other.</param>
    public static SceneObject Create(float size, float apart, float strength = 13)
    {
        var wings = new Wings(size, apart, strength);
        return new SceneObject("Wings", wings) { wings._left, wings._right };
    }

    protected override void OnUpdate()
    {
        if (!_pace.IsDue())
            return;
        var angle = _strength * MathF.Sin((float)(Time.UnscaledNow / SecondsPerBeat % 1 * Math.Tau));
        (_right.Box.Rotation, _left.Box.Rotation) = (angle, -angle);
    }

    private static SceneObject Wing(string name, float size, float x)
    {
        var wing = new SceneObject(name, new Drawing(static (painter, bounds) => painter.Cached(nameof(Wings), bounds, Draw)) { CatchesPointer = false }).Size(size, size);
        var box = wing.Box;
        box.AnchorMin = box.AnchorMax = new Vector2(0.5f);
        box.Pivot = new Vector2(0.08f, 0.14f);
        box.Position = new Vector2(x, 0);
        return wing;
    }

    /// <summary>Feathers fan out from the root in the lower left corner, the longest ones behind.</summary>
    private static void Draw(SKCanvas canvas, SKSize size)
    {
        var root = new SKPoint(size.Width * 0.08f, size.Height * 0.86f);
        foreach (var (count, length, width, up, down) in Layers)
        {
            for (var i = 0; i < count; i++)
            {
                var share = i / (count - 1f);
                // Those at the tip are the longest.
                var reach = size.Width * 0.84f * length * (1 - (0.42f * share * share));
                canvas.Save();
                canvas.Translate(root.X, root.Y);
                canvas.RotateDegrees(-(up + ((down - up) * share)));
                DrawFeather(canvas, reach, size.Width * width);
                canvas.Restore();
            }
        }
    }

    private static void DrawFeather(SKCanvas canvas, float length, float width)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(0, -width * 0.2f);
        outline.CubicTo(new SKPoint(length * 0.4f, -width * 0.6f), new SKPoint(length - (width * 0.5f), -width * 0.56f), new SKPoint(length - (width * 0.2f), -width * 0.36f));
        outline.CubicTo(new SKPoint(length + (width * 0.1f), -width * 0.1f), new SKPoint(length, width * 0.34f), new SKPoint(length - (width * 0.4f), width * 0.44f));
        outline.CubicTo(new SKPoint(length * 0.6f, width * 0.56f), new SKPoint(length * 0.3f, width * 0.4f), new SKPoint(0, width * 0.2f));
        outline.Close();
        using var feather = outline.Detach();
        using var fill = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(length, 0), [SKColor.Parse("#E9E2FF"), SKColors.White], SKShaderTileMode.Clamp) };
        canvas.DrawPath(feather, fill);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Math.Max(1.2f, width * 0.07f), Color = SKColor.Parse("#CBBFF0") };
        canvas.DrawPath(feather, edge);
    }
}
