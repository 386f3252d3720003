namespace Tarvello;

/// <summary>The world as a wheel.</summary>
public sealed class SpinEventContent : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Wheel", new SpinEventContent()).Fill();
}
