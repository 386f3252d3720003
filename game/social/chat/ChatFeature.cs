/*
 * Registers the chat with the game: popup, menu entry and badge are all tied together by the same
 * PopAbleType.FirebaseChat key.
 */
namespace Tarvello;

internal sealed class ChatFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.FirebaseChat, FirebaseChatPanelBehaviour.Create)];

    public override IEnumerable<MenuPlace> Places => [MenuPlace.To(PopAbleType.FirebaseChat, 50, "Chat", "MENU_CHAT", "chat")];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.FirebaseChat, static () => new GuildChatBadgeBehaviour())];
}
