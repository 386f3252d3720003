namespace Tarvello;

internal sealed class ChatFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.FirebaseChat, FirebaseChatPanelBehaviour.Create)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges => [(PopAbleType.FirebaseChat, static () => new GuildChatBadgeBehaviour())];
}
