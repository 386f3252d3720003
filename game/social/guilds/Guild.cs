/*
 * Wraps the data of one guild and answers questions about its people, possessions and the player's
 * part in it. Lists and lookups are built from Data on first use and kept; OnDataRefreshed drops
 * them, so they never outlive the data they came from. The tag is different: it arrives through a
 * live listener, which is set up again at construction and at each refresh, for the player's own
 * guild only. StopListening has to run before the object is let go, and Dispose does that.
 */
using OrrisKit;
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>A guild in full: who is in it, who wants to be, what it owns.</summary>
public sealed partial class Guild : DataObject<GuildModel>
{
    private ILiveReference? _tagReference;
    private SafeUser? _freshLeader;
    private string? _tag;
    private List<SafeUser>? _members;
    private List<SafeUser>? _aplications;
    private List<GuildDonate>? _donates;
    private List<GuildSkillInfo>? _guildSkills;
    private List<GuildInvitation>? _guildInvitations;
    private Inventory? _inventory;
    private readonly Dictionary<string, string> _idToNick = [];
    private GuildDonate? _cachedDonate;

    public Guild(GuildModel? model)
        : base(model)
    {
        // An absent skill list becomes an empty one, because GetAsMini spreads it and UpgradeSkill
        // adds to it.
        if (Data != null)
            Data.GuildSkills ??= [];
        RefreshTagReference();
    }

    public string GuildId => Data.GuildId;

    public string Name => Data.Name;

    public string Description => GuildTextRule.InOneLine(Data.Description);

    public ulong Experience => Data.Experience;

    public double CreatedTimestamp => Data.CreatedTimestamp;

    public List<string> GuildOfficerIds => Data.GuildOfficerIds;

    public bool IsAcceptingAutoInvite => Data.IsAcceptingAutoInvite;

    public GuildSettings Settings => new(Data.Settings);

    /// <summary>The leader first, then officers, then by experience.</summary>
    public List<SafeUser> Members
    {
        get
        {
            if (_members != null)
                return _members;
            _members = SafeUser.GetList(Data.Members);
            // Sorts the kept list in place. Callers receive that same list, so a change they make
            // to it lasts until the next refresh.
            _members.Sort();
            return _members;
        }
    }

    /// <summary>
    /// Searches the members by the leader's id, so a leader who isn't among them gives null. Null
    /// isn't kept, and the search runs again on the next call.
    /// </summary>
    public SafeUser? Leader => _freshLeader ??= Data.Leader == null ? null : SafeUser.GetList(Data.Members).Find(member => member.UserId == Data.Leader.UserId);

    public List<SafeUser> PendingApplications => _aplications ??= SafeUser.GetList(Data.PendingApplications);

    public List<GuildDonate> Donations => _donates ??= GuildDonate.GetList(Data.Donations);

    public List<GuildInvitation> GuildInvitations => _guildInvitations ??= GuildInvitation.GetList(Data.GuildInvitations);

    /// <summary>What the guild owns together.</summary>
    public Inventory Inventory => _inventory ??= new Inventory
    {
        ItemIdToAmount = Data.Inventory?.ItemIdToAmount,
        ItemIdToValidityTimestamp = Data.Inventory?.ItemIdToValidityTimestamp,
    };

    /// <summary>Known of the player's own guild alone.</summary>
    public string Tag => _tag ?? "";

    /// <summary>
    /// Any missing link, such as no logged in user or no guild id, makes this false.
    /// </summary>
    public bool IsMyGuild => GameManager.Backend is { Guilds.IsInGuild: true, LoggedInUser.GuildId: { } id } && id == GuildId;

    public bool IsLeaderOfThisGuild => GameManager.Backend.Guilds is { IsInGuild: true, IsLeader: true, MyGuild.GuildId: { } id } && id == GuildId;

    public bool IsAlreadyApplied => IsAppliedTo(GuildId);

    /// <summary>The player's newest donation, which says when he may give again.</summary>
    public GuildDonate? MyLastDonation =>
        IsMyGuild ? _cachedDonate ??= Donations.Find(static donation => donation.MemberId == GameManager.Backend.LoggedInUser?.UserId) : null;

    /// <summary>A short record of the same guild. Its leader and emblem stay open.</summary>
    public MiniGuild GetAsMini() => new(new MiniGuildModel
    {
        CreatedTimestamp = CreatedTimestamp,
        Description = Description,
        GuildId = GuildId,
        Experience = Experience,
        MembersCount = Data.Members?.Count ?? 0,
        Name = Name,
        Settings = Data.Settings == null ? null : CopyDataInternal(Data.Settings),
        GuildSkills = [.. Data.GuildSkills],
        IsAcceptingAutoInvite = IsAcceptingAutoInvite,
    });

    /// <param name="userId">None is the player himself.</param>
    public bool IsUserAnOfficer(string? userId = null)
    {
        // With neither an argument nor a logged in user, the empty id is looked for.
        if (GuildOfficerIds is { } officers)
            return officers.Contains(userId ?? GameManager.Backend.LoggedInUser?.UserId ?? "");
        Log.Error("officer list is null");
        return false;
    }

    public bool IsUserAnLeader(string memberId) => Leader?.UserId == memberId;

    public bool IsUserAlreadyInvited(string userId) =>
        GuildInvitations.Exists(invitation => !string.IsNullOrEmpty(invitation.ReciverId) && invitation.ReciverId == userId && invitation.IsValid);

    public void UpdateGuildInvitationsWithNewUserInvitation(SafeUser user)
    {
        (Data.GuildInvitations ??= []).Add(new GuildInvitationModel { Timestamp = Timer.ServerTimestamp(), ReciverId = user.UserId, SafeUser = user.Data });
        // The kept list was built before this invitation. Dropping it lets IsUserAlreadyInvited
        // see the new one.
        _guildInvitations = null;
    }

    public string GetNickForUserId(string userId)
    {
        if (_idToNick.TryGetValue(userId, out var known))
            return known;
        if (Data.Members == null)
        {
            Log.Warning("memebers are null");
            return "";
        }

        if (Data.Members.Find(member => member.UserId == userId) is { } found)
            return _idToNick[userId] = ShownName.Of(found.NickName);
        Log.Warning("Didn't found nick for the member by id.");
        return "";
    }

    /// <summary>
    /// The limit depends on the guild's skills. Without a member list the guild doesn't count as
    /// full.
    /// </summary>
    public bool IsFull(NetworkConfig config) => Data.Members is { } members && members.Count >= GuildSkillRule.MostMembers(Data.GuildSkills, config);

    public bool AreSettingsChanged(GuildSettingsModel settings) => !Settings.Equals(new GuildSettings(settings));

    /// <summary>
    /// Static, so the question can be asked with an id alone. Nobody logged in means no.
    /// </summary>
    internal static bool IsAppliedTo(string guildId) => GameManager.Backend.LoggedInUser?.GuildApplications?.Contains(guildId) == true;

    /// <summary>Somebody else leads from now on.</summary>
    internal void ForgetLeader() => _freshLeader = null;

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        (_aplications, _donates, _guildSkills, _guildInvitations, _inventory, _cachedDonate, _members, _freshLeader) = (null, null, null, null, null, null, null, null);
        _idToNick.Clear();
        GameManager.Items.ClearCached();
        RefreshTagReference();
    }

    protected override void Dispose(bool disposing)
    {
        // Has to happen here because the subscription would otherwise keep this object reachable
        // and TakeTag running.
        StopListening();
        base.Dispose(disposing);
    }

    /// <summary>Each listener costs the server something, so only the player's own guild has one, and one that isn't held any longer gives it back.</summary>
    internal void StopListening()
    {
        // The reference is kept so that the handler is removed from the very object it was added
        // to. A second call finds null and does nothing.
        if (_tagReference is { } old)
            old.ValueChanged -= TakeTag;
        _tagReference = null;
    }

    private void RefreshTagReference()
    {
        // Comes first so that repeated refreshes never leave two subscriptions behind.
        StopListening();
        // Data must be tested first, since IsMyGuild reads the guild's id from it.
        if (Data == null || !IsMyGuild)
            return;
        _tagReference = DatabaseReferences.GetTagReference(GuildId);
        // Without a database connection there is no reference, and the next attempt comes with the
        // next refresh.
        if (_tagReference is { } tag)
            tag.ValueChanged += TakeTag;
    }

    /// <summary>
    /// A missing value or one that isn't text becomes null, which Tag shows as empty.
    /// </summary>
    private void TakeTag(object? sender, LiveChange change) => _tag = change.Snapshot?.Value as string;
}
