/*
 * Paints an oval light and keeps it on one spot of the world. Create builds the scene object with
 * this component on it, and OnUpdate moves it to that spot each time, in its parent's coordinates.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>In a wide window the world stands beside its ball: there a light on the water shows where everything will fall to.</summary>
internal sealed class PointOfLight : Component
{
    private const float Width = 620;
    private const float Height = 360;

    /// <summary>The world's point lies just above the water line.</summary>
    private const float PointHeight = 622;

    public SceneObject Create() => new SceneObject("Point",
        new Drawing(static (painter, bounds) => painter.Cached(nameof(PointOfLight), bounds, Draw)) { CatchesPointer = false }, this)
        .Size(Width, Height).At(Anchor.BottomLeft).PivotAt(0.5f, 0.5f);

    protected override void OnUpdate()
    {
        var world = RootCanvasBehaviour.IsColumn ? WorldView.Current : null;
        // Scale 0 hides the light when there is no column layout or no world; the component itself
        // stays on to look again.
        Box.Scale = new(world == null ? 0 : 1);
        if (world != null)
            Box.Position = SceneObject.Parent!.Box.FromWorld(world.PlaceOf(new(0, PointHeight)));
    }

    private static void Draw(SKCanvas canvas, SKSize size)
    {
        canvas.Translate(size.Width / 2, size.Height / 2);
        foreach (var (width, height, strength) in (ReadOnlySpan<(float, float, float)>)[(1, 0.5f, 0.7f), (0.4f, 0.62f, 1)])
        {
            canvas.Save();
            // The circle of radius 100 becomes an oval: the two scales give half axes of 310 by 90
            // for the first light and 124 by about 112 for the second.
            canvas.Scale(size.Width / 2 * width / 100, size.Height / 2 * height / 50);
            canvas.Scale(1, 0.5f);
            using var light = new SKPaint { Shader = SKShader.CreateRadialGradient(SKPoint.Empty, 100,
                [SKColors.White.WithAlpha((byte)(255 * strength)), SKColor.Parse("#FFFBE0").WithAlpha((byte)(220 * strength)),
                    SKColor.Parse("#FFE9A0").WithAlpha((byte)(90 * strength)), SKColor.Parse("#FFD080").WithAlpha(0)], [0, 0.25f, 0.55f, 1], SKShaderTileMode.Clamp) };
            canvas.DrawCircle(0, 0, 100, light);
            canvas.Restore();
        }
    }
}
