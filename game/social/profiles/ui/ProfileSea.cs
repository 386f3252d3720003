using SkiaSharp;

namespace Tarvello;

/// <summary>Where another player stands: before a bay, at sunrise.</summary>
internal static class ProfileSea
{
    /// <summary>From the top, where his face is.</summary>
    private const float Light = 296;
    private const float Reach = 330;

    public static SceneObject Create()
    {
        var sea = PaintedLand.Bay.Place(new Glow(SKColor.Parse("#FFF0D0").WithAlpha(0xA0)).Create(Reach).At(Anchor.Top, 0, Reach - Light));
        sea.Name = "Sea";
        return sea;
    }
}
