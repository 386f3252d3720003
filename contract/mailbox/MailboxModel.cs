namespace TarvelLogic;

/// <summary>All that lies in a player's mailbox, the newest first.</summary>
public sealed class MailboxModel
{
    public List<MailboxMessage> Messages { get; set; } = [];
}
