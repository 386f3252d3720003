using SkiaSharp;

namespace Tarvello;

/// <summary>
/// Dusk over all that is behind it. Once things have come to rest there it stands still, so that nothing of it has to be drawn again
/// and again while the player looks at what he got.
/// </summary>
internal sealed class DuskOverWorld : Graphic
{
    private static readonly SKColor Above = SKColor.Parse("#2A0F5E").WithAlpha(0xB4);
    private static readonly SKColor Below = SKColor.Parse("#12083A").WithAlpha(0xE6);
    private static readonly PanelStyle Live = new() { Fill = Above, FillBottom = Below };

    private SKImage? _picture;

    public bool IsStill => _picture != null;

    /// <summary>Takes the picture of the whole window. Nothing before the dusk may be seen meanwhile.</summary>
    public void StandStill(Box parent)
    {
        using var world = SceneRenderer.Shot();
        using var surface = Surfaces.Create(world.Width, world.Height);
        surface.Canvas.DrawImage(world, 0, 0, Sampling.Exact);
        using (var dusk = new SKPaint { Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, world.Height), [Above, Below], SKShaderTileMode.Clamp) })
            surface.Canvas.DrawRect(0, 0, world.Width, world.Height, dusk);
        _picture = surface.Snapshot();
        SceneObject.Size(Screen.Size.X, Screen.Size.Y).At(Anchor.Center);
        Box.Position = (Screen.Size / 2) - parent.WorldCenter;
        MarkDirty();
    }

    /// <summary>What is behind it may have changed.</summary>
    public void Wake()
    {
        if (_picture == null)
            return;
        _picture.Dispose();
        _picture = null;
        SceneObject.Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn);
        MarkDirty();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(Screen.SizeChanged, Wake);
    }

    protected override void Draw(Painter painter, SKRect bounds)
    {
        if (_picture == null)
        {
            painter.Panel(bounds, Live);
            return;
        }

        // Says that nothing beneath can be seen.
        painter.Fill(bounds, Look.Night);
        painter.Picture(_picture, bounds);
    }
}
