namespace Tarvello;

/// <summary>The golden box with its red ribbon: the open box, on whose front the buttons stand, and the lid that flies away.</summary>
internal static class GiftBox
{
    public const float Width = 624;
    public const float Height = 410;

    public static SceneObject Create() => new SceneObject("Front", new Picture("things/gifts/open-box") { CatchesPointer = false }).Size(Width, Height);

    public static SceneObject CreateLid() => new SceneObject("Lid")
    {
        Wings.Create(1, 268).Size(10, 10).At(Anchor.Center, 0, -14),
        new SceneObject("Cover", new Picture("things/gifts/lid") { CatchesPointer = false }).Fill(),
    }.Size(308, 155);
}
