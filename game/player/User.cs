/*
 * Gives the game read access to the server's record of the logged-in player. Plain properties look
 * into Data at each call, while the inventory and the extra level information are built at first
 * use and kept. When a newer record arrives, OnDataRefreshed runs Refresh, which drops those two
 * and then raises OnUserRefreshed, unless EnableUpdateEvent has switched that off. Pocket, once it
 * listens, throws away its cached incomes at that event.
 */
using OrrisKit.InventoryModule;

namespace TarvelLogic;

/// <summary>The logged-in player as the server knows him. Answers of the server bring newer records.</summary>
public sealed class User : DataObject<UserModel>
{
    private Inventory<ServerItem>? _inventory;
    /// <summary>
    /// Starts as true, and a field initializer runs before the base constructor, so no refresh
    /// during construction can raise OnUserRefreshed.
    /// </summary>
    private bool _isUpdateDisabled = true;
    private PlayerStatistics.Stats? _stats;
    private PlayerStatistics.Stats? _yesStats;
    private ExtraLevelInformation? _extraLevelInformation;

    public User(UserModel? model)
        : base(model)
    {
        // Nobody holds this user yet; who takes it over tells of it.
        Refresh();
        _isUpdateDisabled = false;
    }

    public string UserId => Data.UserId;

    public string NickName => Data.NickName;

    /// <summary>The player record that was uploaded last, as text.</summary>
    public string Save => Data.Save ?? "";

    public string Stats => Data.Stats ?? "";

    public string YesterdayStats => Data.YesterdayStats ?? "";

    public double CreatedAt => Data.CreatedAt;

    public string GuildId => Data.GuildId;

    public bool IsMailReceived => Data.IsMailReceived;

    public bool IsBanned => Data.IsBanned;

    public bool IsUnbanned => Data.IsUnbanned;

    public double DonatedExp => Data.DonatedExp;

    public double VipValidity => Data.VipValidity;

    public double ExtraExperience => Data.ExtraExperience;

    public List<string> FriendIds => Data.FriendIds;

    public List<FriendInvitationModel> FriendInvitations => Data.FriendInvitations;

    public List<string> GuildApplications => Data.GuildApplications;

    public List<SentGiftModel> SentGifts => Data.SentGifts;

    public List<FriendBlessModel> ReceivedBlessings => Data.ReceivedBlessings;

    public List<FriendBlessModel> SentBlessings => Data.SentBlessings;

    public int Avatar => Data.Avatar;

    public int Frame => Data.Frame;

    public int MineFloor => Data.MineFloor;

    public int Stamina => Data.Stamina;

    public double StaminaIncomeTs => Data.StaminaIncomeTs;

    /// <summary>
    /// GetAsSafeUser reckons with null here and puts an empty list in its place; other callers
    /// should do the same.
    /// </summary>
    public List<int> Enhances => Data.Enhances;

    public bool IsDailyLoginClaimable => Data.IsDailyLoginClaimable;

    /// <summary>Callers may add to it.</summary>
    public List<string> ReportedUsers => Data.ReportedUsers ??= [];

    /// <summary>The items that the server keeps; the game only reads them.</summary>
    public Inventory<ServerItem> Inventory => _inventory ??= new Inventory<ServerItem>(
        "ServerInventory",
        new OrrisKit.DataModels.InventoryModel
        {
            ItemIdToAmount = Data.Inventory?.ItemIdToAmount,
            ItemIdToValidityTimestamp = Data.Inventory?.ItemIdToValidityTimestamp,
        },
        GetItemTemplate);

    /// <summary>
    /// Handed to Inventory as its way to turn an id into an item. An id without a template gives
    /// null, after Item.Create has logged a warning. Create takes the amount first and the id
    /// second.
    /// </summary>
    public static ServerItem? GetItemTemplate(int id, double amount, double validityTs) =>
        Item.Create(amount, id) is { } item ? new ServerItem(item) : null;

    /// <summary>A new record at every call.</summary>
    public Player? GetSave() => string.IsNullOrEmpty(Save) ? null : GameMaster.Serializer.Deserialize<Player>(Save);

    /// <summary>
    /// The field goes by reference, which lets the helper keep the result in it; Stats is the text
    /// that it reads.
    /// </summary>
    public PlayerStatistics.Stats? GetStats() => BackendHelpers.Get(ref _stats, Stats);

    public PlayerStatistics.Stats? GetYesterdayStats() => BackendHelpers.Get(ref _yesStats, YesterdayStats);

    /// <summary>
    /// Asks the guild service and not this record. GuildId, which Refresh reports to analytics, is
    /// a separate source.
    /// </summary>
    public bool IsInGuild() => GameManager.Backend.Guilds.IsInGuild;

    /// <summary>
    /// A record may carry both flags: banned and unbanned gives false here, banned alone gives
    /// true. So IsBanned by itself doesn't answer the question.
    /// </summary>
    public bool IsUserBanned() => IsBanned && !IsUnbanned;

    /// <summary>Frames are for VIP players.</summary>
    public int GetFrame() => GameManager.Player.IsVip() ? Frame : 0;

    /// <summary>
    /// Worked out from ExtraExperience once, until Refresh sets the field to null; the next call
    /// then counts with the new record.
    /// </summary>
    public ExtraLevelInformation GetExtraLevelInformation() => _extraLevelInformation ??= new ExtraLevelInformation(ExtraExperience);

    /// <summary>Off while a call refreshes the user that nobody needs to hear of.</summary>
    public void EnableUpdateEvent(bool enabled) => _isUpdateDisabled = !enabled;

    /// <summary>What others see of this player, with the experience that he has here.</summary>
    public SafeUser GetAsSafeUser() => new(new SafeUserModel
    {
        UserId = UserId,
        Stats = Stats,
        YesterdayStats = YesterdayStats,
        VipValidity = VipValidity,
        Enhances = Enhances ?? [],
        Avatar = Avatar,
        CreatedAt = CreatedAt,
        DonatedExp = DonatedExp,
        Frame = Frame,
        GuildId = GuildId,
        MineFloor = MineFloor,
        NickName = NickName,
        ExtraExperience = ExtraExperience,
        Experience = GameManager.Player.Experience,
    });

    public void Refresh()
    {
        GameManager.DailyLoginCalendar.TryToDisplayCalendar();
        _extraLevelInformation = null;
        // A missing or empty GuildId counts as no guild.
        GameMaster.Analytics?.SetUserProperty("IsInGuild", string.IsNullOrEmpty(GuildId) ? "False" : "True");
        GameManager.Settings.ExtendVipValidity(false);
        // Has to happen before the event below: a listener that asks for Inventory while it runs
        // gets one built from the new record.
        _inventory = null;
        if (!_isUpdateDisabled)
            EventManager.OnUserRefreshed.Invoke();
    }

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        Refresh();
    }
}
