namespace Tarvello;

/// <summary>A star, its reflection, and what they bring together.</summary>
public sealed class DoubleStarContent : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Double Star", new DoubleStarContent()).Fill();
}
