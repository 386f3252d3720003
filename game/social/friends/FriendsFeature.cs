namespace Tarvello;

internal sealed class FriendsFeature : Feature
{
    public FriendsFeature()
    {
        OpenCalls.OnAnswer("/users/blessFriend/", Friends.TakeBlessing);
        OpenCalls.OnAnswer("/users/blessFriends/", Friends.TakeBlessings);
    }

    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.FriendsListPanel, FriendsListPanelBehaviour.Create),
        new(PopAbleType.UserListPopup, UserListPopupBehaviour.Create),
        new(PopAbleType.ItemListPopup, ItemsListPopupBehaviour.Create),
    ];

    public override IEnumerable<Template> Marks => [BlessModifierBehaviour.Create];

    public override IEnumerable<SceneObject> SettingLines() => [new SupportSettingBehaviour().Line()];
}
