using SkiaSharp;

namespace Tarvello;

/// <summary>A wheel that one shoots at.</summary>
public sealed class ArcherySpinContent : SpinEventContent
{
    private ArcherySpinContent()
        : base(new WheelBehaviour(), new SKPoint(0, -290))
    {
    }

    public static new SceneObject Create()
    {
        var content = new ArcherySpinContent();
        return new SceneObject("Target", content) { new SceneObject("Turning", content._wheel).Size(WheelBehaviour.Size, WheelBehaviour.Size).At(Anchor.Center, 0, 62), content._buttons }.Fill();
    }
}
