using TarvelLogic;

namespace Tarvello;

/// <summary>What the server keeps of a player, as the player himself gets it. Others see <see cref="SafeUserModel"/>.</summary>
public sealed class UserModel
{
    public string UserId { get; set; } = "";

    /// <summary>Rises with each change of the record. Answers can overtake each other: a lower number is an older record.</summary>
    public long Number { get; set; }

    /// <summary>Empty until one is chosen.</summary>
    public string NickName { get; set; } = "";

    /// <summary>
    /// The player's record as the game uploaded it last, letter for letter. Only a log-in carries it and the statistics:
    /// elsewhere null means unchanged.
    /// </summary>
    public string? Save { get; set; }

    public string? Stats { get; set; }
    public string? YesterdayStats { get; set; }
    public double CreatedAt { get; set; }

    /// <summary>Empty without a guild.</summary>
    public string GuildId { get; set; } = "";

    public bool IsMailReceived { get; set; }
    public bool IsBanned { get; set; }
    public bool IsUnbanned { get; set; }
    public double DonatedExp { get; set; }

    /// <summary>Server time until which VIP lasts.</summary>
    public double VipValidity { get; set; }

    public List<string> FriendIds { get; set; } = [];
    public List<FriendInvitationModel> FriendInvitations { get; set; } = [];
    public List<string> GuildApplications { get; set; } = [];
    public List<SentGiftModel> SentGifts { get; set; } = [];
    public List<FriendBlessModel> ReceivedBlessings { get; set; } = [];
    public List<FriendBlessModel> SentBlessings { get; set; } = [];
    public NetworkSave? NetworkSave { get; set; }
    public int Avatar { get; set; }
    public int Frame { get; set; }
    public int MineFloor { get; set; }
    public int Stamina { get; set; }
    public double StaminaIncomeTs { get; set; }
    public List<int> Enhances { get; set; } = [];

    /// <summary>Amounts of all server items. The game neither adds to them nor spends them.</summary>
    public InventoryModel Inventory { get; set; } = new();

    /// <summary>Experience past the end of the level table.</summary>
    public double ExtraExperience { get; set; }

    public List<string> ReportedUsers { get; set; } = [];
    public Dictionary<int, OfferPurchaseData> SpecialOfferIdToPurchasesData { get; set; } = [];
    public bool IsDailyLoginClaimable { get; set; }
    public double DailyLoginClaimTs { get; set; }
}

/// <summary>Item id to amount, and for items that expire, item id to the server time of their end.</summary>
public sealed class InventoryModel
{
    public Dictionary<int, double> ItemIdToAmount { get; set; } = [];
    public Dictionary<int, double> ItemIdToValidityTimestamp { get; set; } = [];
}
