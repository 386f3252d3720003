/*
 * Ties friends into the game: the constructor binds the answers to both blessing requests to the
 * methods that book their coins, and the properties offer the popups, the menu place, the running
 * blessing line and a line for the settings.
 */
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

    public override IEnumerable<MenuPlace> Places => [MenuPlace.To(PopAbleType.FriendsListPanel, 60, "Friends", "MENU_FRIENDS", "friends")];

    public override IEnumerable<Template> Running => [BlessModifierBehaviour.Create];

    public override IEnumerable<SceneObject> SettingLines() => [new SupportSettingBehaviour().Line()];
}
