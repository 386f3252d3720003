namespace TarvelLogic;

/// <summary>One letter. Its kind follows from the fields that are set; the odd spellings are those of the stored records.</summary>
public sealed class MailboxMessage
{
    /// <summary>Unique within the mailbox, and never given twice.</summary>
    public int Number { get; set; }

    public string Sender { get; set; } = "";
    public string SenderId { get; set; } = "";
    public int SenderAvatar { get; set; }
    public int Frame { get; set; }

    /// <summary>From the game's own team.</summary>
    public bool DevMessage { get; set; }

    public double Timestamp { get; set; }
    public string Message { get; set; } = "";

    /// <summary>Where the game itself writes: keys of its texts, which each reads in his language. Sender and message are in English then, for games that don't know these.</summary>
    public string? SenderTag { get; set; }

    public string? MessageTag { get; set; }

    /// <summary>In place of that key for a text with gaps: the key, and what fills them.</summary>
    public List<string>? MessageParts { get; set; }

    /// <summary>What fills the gaps in letters from before. Write it no more: there are games that take sender and message for keys wherever they find it.</summary>
    public List<string>? TextValues { get; set; }

    public string GuildIdOfInvitation { get; set; } = "";
    public double GuildInvitationTimestamp { get; set; }
    public string FriendIdInvitiation { get; set; } = "";
    public double FriendInvitationTimestamp { get; set; }

    /// <summary>What lies in the letter, with <see cref="ItemAmounts"/> in the same order.</summary>
    public List<int> ItemIds { get; set; } = [];

    public List<long> ItemAmounts { get; set; } = [];
}
