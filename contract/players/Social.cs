namespace TarvelLogic;

/// <summary>An invitation that this player sent. The spelling of its receiver is that of the stored records.</summary>
public sealed class FriendInvitationModel
{
    public string ReciverId { get; set; } = "";
    public double Timestamp { get; set; }
}

public sealed class SentGiftModel
{
    public string ReceiverId { get; set; } = "";
    public double Timestamp { get; set; }
}

public sealed class FriendBlessModel
{
    public double Timestamp { get; set; }
    public string UserId { get; set; } = "";
}
