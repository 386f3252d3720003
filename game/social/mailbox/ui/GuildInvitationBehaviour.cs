/*
 * Offers the two answers to a guild's invitation and sends the chosen one to the mailbox service.
 * Create builds the row, and Setup then binds it to a letter, again for each letter the slot
 * shows. Both buttons end in Answer, which reads the letter and the guild id that Setup stored, so
 * a tap without a letter sends nothing.
 */
namespace Tarvello;

/// <summary>The answer to a guild's invitation on a letter.</summary>
public sealed class GuildInvitationBehaviour : Component
{
    internal readonly ButtonLoader _acceptButton;
    internal readonly ButtonLoader _declineButton;

    /// <summary>Lie over the yes: it came too late, or the player has a guild. A tap says so.</summary>
    internal readonly SceneObject _invalidOverlay = NotNow("Too Late", "LETTER_TOO_LATE");
    internal readonly SceneObject _inGuildOverlay = NotNow("In a Guild", "LETTER_IN_GUILD");

    private string _guildId = "";
    private MailboxMessage? _message;

    public GuildInvitationBehaviour()
    {
        _acceptButton = new ButtonLoader("FRIEND_ACCEPT", ButtonColor.Green, AcceptGuildApplication);
        _declineButton = new ButtonLoader("FRIEND_DECLINE", ButtonColor.Blue, DeclineGuildApplication);
    }

    /// <summary>No and yes side by side.</summary>
    public SceneObject Create(string name = "Guild") => new(name, this, new Row { Spacing = 10, CrossAlign = Align.Stretch })
    {
        new SceneObject("Decline", _declineButton, new LayoutElement { Flexible = 1 }),
        new SceneObject("Accept", _acceptButton, new LayoutElement { Flexible = Look.Onward }) { _invalidOverlay.Fill(), _inGuildOverlay.Fill() },
    };

    public void Setup(MailboxMessage? message)
    {
        _message = message;
        _inGuildOverlay.SetActive(GameManager.Backend.Guilds.IsInGuild);
        // Compared with false, so that having no letter at all leaves the overlay hidden.
        _invalidOverlay.SetActive(message?.IsGuildInvitationValid() == false);
        _guildId = message?.GuildIdOfInvitation ?? "";
    }

    public void AcceptGuildApplication()
    {
        // Asked again at the tap, since an invitation may run out after Setup showed it as valid.
        // Declining has no such test.
        if (_message?.IsGuildInvitationValid() == true)
            Answer(true);
    }

    public void DeclineGuildApplication() => Answer(false);

    private static SceneObject NotNow(string name, string reason) =>
        new SceneObject(name, new Panel(Look.Green.Disabled!), new Button(() => AlertManager.Show(reason)))
        {
            Look.Translated("FRIEND_ACCEPT", Look.ButtonText).Fill(8, 2, 8, 6),
        }.Hidden();

    private void Answer(bool isAccepted)
    {
        if (_message == null)
            return;
        // The callback is static and holds nothing of this slot, which may show another letter by
        // the time the answer comes.
        GameManager.Backend.Mailbox.SendResponseToGuildInvitation(isAccepted, _guildId, _message.Number, static isDone =>
        {
            if (isDone)
                return;
            Log.Error("Unable to send invitation message ");
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
        });
    }
}
