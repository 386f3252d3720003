namespace Tarvello;

/// <summary>Where another player stands: before a bay, at sunrise.</summary>
internal static class ProfileSea
{
    /// <summary>From the top, where his face is.</summary>
    private const float Light = 296;

    public static SceneObject Create()
    {
        var sea = PaintedLand.Bay.Place(Light);
        sea.Name = "Sea";
        // The light of all profiles lies before it.
        sea.Find("Rays")!.SetActive(false);
        return sea;
    }
}
