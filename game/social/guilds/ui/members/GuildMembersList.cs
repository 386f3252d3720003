/*
 * Shows a guild's members, or its pending applications, as one scrolling list under a picture that
 * depends on the mode. Setup takes a SetupConfig, writes the header and calls Refresh, which picks
 * the users, prepares the mode's head and fills the list with that head and a row for each user.
 * Once enabled, TakeOwnGuild answers guild and user events by putting the new guild into _config
 * and refreshing again. With no config, or nobody to list, Leave hides the popup instead.
 */
using System.Numerics;

namespace Tarvello;

/// <summary>Who is in a guild, or wants to be, and what the viewer may do about it.</summary>
public sealed class GuildMembersList : PopableObject
{
    internal readonly SwitchBehaviour _isRefreshing = new();
    internal readonly TranslatorBehaviour _tfHeaderLabel;
    internal readonly VirtualList _scroll;

    /// <summary>
    /// Filled by HeadOf when a mode is first shown, so a head and its picture are built once per
    /// mode and then set up again with new users.
    /// </summary>
    private readonly Dictionary<Mode, (IMembersHead Head, SceneObject Picture)> _heads = [];
    private SetupConfig? _config;

    private GuildMembersList()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        // The list holds two kinds of entry: one Head, which brings its own height, and slot
        // configs, which share the slot's fixed height.
        _scroll = new VirtualList
        {
            Cell = GuildMemberSlot.Create, HeightOf = static entry => entry is Head head ? head.Height : GuildMemberSlot.Height, Spacing = new Vector2(0, 8), Padding = new Padding(16, 0, 16, 16),
        };
        Screen = GuildPieces.Page("Guild Members", this, "GUILD_MEMBERS", Look.List("Members", _scroll).Fill(), new SceneObject("Refreshing", _isRefreshing));
        // Relies on the page having a title at this path; without it the constructor would throw
        // here.
        _tfHeaderLabel = Screen.Find("Header/Title")!.Get<TranslatorBehaviour>()!;
    }

    public enum Mode
    {
        Normal = 0,
        Applications = 1,
        GiftSending = 2,
        AssignNewLeader = 3,
        ManageOfficers = 4,
    }

    private SceneObject Screen { get; }

    private static Guilds Guilds => GameManager.Backend.Guilds;

    public static SceneObject Create() => new GuildMembersList().Screen;

    public override void Setup(object? parameter)
    {
        // A parameter of another type becomes null; the header then keeps its text, and Refresh
        // warns and closes the popup.
        _config = parameter as SetupConfig;
        if (_config != null)
            _tfHeaderLabel.SetTextTag(HeaderOf(_config));
        Refresh(fromStart: true);
        // Has to follow Refresh, since a mode's head enters _heads there. Later refreshes by event
        // don't come through here, so the head's entrance isn't repeated with each change.
        if (_config != null && _heads.TryGetValue(_config.Mode, out var head) && IsRunning)
            head.Head.Arrive(this);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGuildRefreshed, TakeOwnGuild);
        Listen(EventManager.OnUserRefreshed, TakeOwnGuild);
    }

    private static bool MayManage(Guild guild) => guild.IsLeaderOfThisGuild || (guild.IsMyGuild && guild.IsUserAnOfficer());

    /// <summary>
    /// A viewer who may not manage the guild reads the plain title in whatever mode the list was
    /// opened; so does a manager who is sending gifts.
    /// </summary>
    private static string HeaderOf(SetupConfig config) => !MayManage(config.Guild) ? "GUILD_MEMBERS" : config.Mode switch
    {
        Mode.Normal => "GUILD_MANAGE_MEMBERS",
        Mode.AssignNewLeader => "ASSIGN_LEADERSHIP",
        Mode.Applications => "GUILD_APPLICATIONS",
        Mode.ManageOfficers => "GUILD_OFFICERS",
        _ => "GUILD_MEMBERS",
    };

    /// <summary>Kicks, answers and new offices reach the list this way, whoever has decided them.</summary>
    private void TakeOwnGuild()
    {
        // A gift list stays as it was opened. Otherwise the ids must match, so a refresh of the
        // viewer's own guild can't replace the members of another guild he is looking at.
        if (_config == null || _config.Mode == Mode.GiftSending || Guilds.MyGuild is not { } own || own.GuildId != _config.Guild.GuildId)
            return;
        // Copies the config with the new guild; mode and gift stay the same.
        _config = _config with { Guild = own };
        Refresh(fromStart: false);
    }

    /// <summary>
    /// Setup passes true and the events false. It decides how the list is filled and whether an
    /// empty queue of applications needs an alert.
    /// </summary>
    private void Refresh(bool fromStart)
    {
        if (_config is not { } config)
        {
            Log.Warning("_guild in guild members popup is null");
            Leave("SOME_PROBLEM_OCCURED");
            return;
        }

        _isRefreshing.SetValue(false, false);
        var isApplications = config.Mode == Mode.Applications;
        var users = isApplications ? config.Guild.PendingApplications : config.Guild.Members;
        if (users.Count == 0)
        {
            if (!isApplications)
                Log.Warning("members from the guild are null or empty");
            // Whoever has answered the last one sees that nobody else waits.
            Leave(!isApplications ? "ALERT_PROBLEM_WITH_DOWNLOAD_GUILD_MEMBERS" : fromStart ? "ALERT_PROBLEM_WITH_DOWNLOAD_GUILD_APPLICATIONS" : null);
            return;
        }

        // The head is set up before its height is read for the first row.
        var (head, picture) = HeadOf(config.Mode);
        head.Setup(config.Guild, users);
        var mode = RowModeOf(config);
        // The head goes in as the first entry, so 12 members make 13 entries.
        List<object> rows = [new Head(picture, head.Height), .. users.Select(user => new GuildMemberSlot.Config(user, mode, config.GiftToSend, config.Guild))];
        if (fromStart)
            _scroll.RefillFromStart(rows);
        else
            _scroll.Replace(rows);
    }

    private (IMembersHead Head, SceneObject Picture) HeadOf(Mode mode)
    {
        if (_heads.TryGetValue(mode, out var known))
            return known;
        IMembersHead head = mode switch
        {
            Mode.Applications => new DoorQueue(),
            Mode.ManageOfficers => new OfficerShields(isCrown: false),
            Mode.AssignNewLeader => new OfficerShields(isCrown: true),
            _ => new FamilyPhoto(),
        };
        // Stored as it is returned, so the next call for this mode finds the same pair and doesn't
        // call Create again.
        return _heads[mode] = (head, head.Create());
    }

    /// <summary>
    /// The named modes win over the viewer's role. Only for the others does the order matter:
    /// leader first, then anyone from outside as Preview, and the officer check is left for the
    /// viewer's own guild.
    /// </summary>
    private static GuildMemberSlot.Mode RowModeOf(SetupConfig config) => config.Mode switch
    {
        Mode.Applications => GuildMemberSlot.Mode.Application,
        Mode.GiftSending => GuildMemberSlot.Mode.GiftAssignment,
        Mode.AssignNewLeader => GuildMemberSlot.Mode.AssignNewLeader,
        Mode.ManageOfficers => GuildMemberSlot.Mode.ManageOfficers,
        _ when config.Guild.IsLeaderOfThisGuild => GuildMemberSlot.Mode.Leader,
        _ when !config.Guild.IsMyGuild => GuildMemberSlot.Mode.Preview,
        _ => config.Guild.IsUserAnOfficer() ? GuildMemberSlot.Mode.Officer : GuildMemberSlot.Mode.Member,
    };

    /// <summary>
    /// Null closes the popup without a word, as when the last application has just been answered.
    /// </summary>
    private static void Leave(string? alert)
    {
        if (alert != null)
            AlertManager.Show(alert);
        GameMaster.PopupManager.Hide(PopAbleType.GuildMembersPopup);
    }

    /// <summary>
    /// What Setup expects as its parameter. The gift is handed on to each row, and is null unless
    /// the opener gives one.
    /// </summary>
    public sealed record SetupConfig(Guild Guild, Mode Mode, Item? GiftToSend = null);

    /// <summary>Stands for the picture above the rows.</summary>
    internal sealed record Head(SceneObject Picture, float Height);
}
