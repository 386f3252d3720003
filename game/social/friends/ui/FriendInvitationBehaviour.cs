namespace Tarvello;

/// <summary>The answer to "Shall we be friends?" on a letter.</summary>
/// <param name="answer">Hears yes or no, and the letter that is answered.</param>
public sealed class FriendInvitationBehaviour(Action<bool, MailboxMessage> answer) : Component
{
    /// <summary>Lies over the yes of an invitation that leads nowhere any more.</summary>
    internal readonly SceneObject _invalidOverlay = new SceneObject("Too Late", new Panel(Look.Hollow with { Corners = 18, Fill = Look.Hollow.Fill.WithAlpha(0xA0) })).Hidden();

    private MailboxMessage? _message;

    /// <summary>No and yes side by side.</summary>
    public SceneObject Create(string name = "Friendship") => new(name, this, new Row { Spacing = 10, CrossAlign = Align.Stretch })
    {
        new SceneObject("Decline", new ButtonLoader("FRIEND_DECLINE", ButtonColor.Blue, DeclineFriendInvitation), new LayoutElement { Flexible = 1 }),
        new SceneObject("Accept", new ButtonLoader("FRIEND_ACCEPT", ButtonColor.Green, AcceptFriendInvitation), new LayoutElement { Flexible = Look.Onward }) { _invalidOverlay.Fill() },
    };

    public void Setup(MailboxMessage? message)
    {
        _message = message;
        _invalidOverlay.SetActive(message != null && (GameManager.Backend.Friends.IsFriend(message.SenderId) || !message.IsFriendInvitationValid()));
    }

    public void AcceptFriendInvitation()
    {
        if (_message?.IsFriendInvitationValid() == true)
            Answer(true);
    }

    public void DeclineFriendInvitation() => Answer(false);

    private void Answer(bool isAccepted)
    {
        if (_message != null)
            answer(isAccepted, _message);
    }
}
