namespace Tarvello;

/// <summary>A wheel that one shoots at.</summary>
public sealed class ArcherySpinContent : EventPopupComponent
{
    public static SceneObject Create() => new SceneObject("Target", new ArcherySpinContent()).Fill();
}
