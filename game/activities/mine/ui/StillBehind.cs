using SkiaSharp;

namespace Tarvello;

/// <summary>What lay on the screen when it was opened, out of focus and dark. It hides all that goes on behind it.</summary>
internal sealed class StillBehind : Graphic
{
    private const int Smaller = 6;

    private static readonly SKColor Dark = SKColor.Parse("#12082E").WithAlpha(0xB4);

    private SKImage? _picture;

    /// <summary>All of it is behind the new screen, so it has a ground of its own.</summary>
    public SceneObject Create() => new SceneObject("Behind", new Panel(Look.Night), new Mask(), new RoundInColumn()) { new SceneObject("Still", this).Fill() }.Fill();

    /// <summary>Before anything of the new screen can be seen.</summary>
    public void Take()
    {
        using var scene = SceneRenderer.Shot();
        using var surface = Surfaces.Create(scene.Width / Smaller, scene.Height / Smaller);
        using var blur = SKImageFilter.CreateBlur(1.6f, 1.6f, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { ImageFilter = blur };
        surface.Canvas.DrawImage(scene, SKRect.Create(scene.Width / Smaller, scene.Height / Smaller), Sampling.Small, paint);
        surface.Canvas.DrawColor(Dark, SKBlendMode.SrcOver);
        _picture?.Dispose();
        _picture = surface.Snapshot();
        MarkDirty();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(Screen.SizeChanged, Forget);
    }

    protected override void OnDestroy() => Forget();

    protected override void Draw(Painter painter, SKRect bounds)
    {
        painter.Fill(bounds, _picture == null ? Dark : Look.Night);
        if (_picture == null)
            return;
        // The picture is the whole window's, this rectangle perhaps only a part of it.
        var corner = Box.ToPicture(Screen.Size.Y).MapPoint(0, 0);
        var window = SKRect.Create(bounds.Left - corner.X, bounds.Top - corner.Y, Screen.Size.X, Screen.Size.Y);
        using (painter.Clip(bounds))
            painter.Cached((nameof(StillBehind), _picture.UniqueId), window, DrawStill);
    }

    private void DrawStill(SKCanvas canvas, SKSize size) =>
        canvas.DrawImage(_picture, SKRect.Create(size), Sampling.Finest);

    private void Forget()
    {
        _picture?.Dispose();
        _picture = null;
    }
}
