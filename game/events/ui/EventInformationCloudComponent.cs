namespace Tarvello;

/// <summary>Explains the event.</summary>
public sealed class EventInformationCloudComponent : EventPopupComponent
{
    public SceneObject Create()
    {
        var button = Look.IconButton("Information", "information", OnClick);
        button.Add(this);
        return button.Size(54, 54);
    }

    public void OnClick() => GameMaster.PopupManager.Show(PopAbleType.InformationPopup, new InformationPopup.SetupConfig(Event?.Data.InformationTag ?? ""));
}
