/*
 * Mirrors the guild's party from the live database and tells the game of changes through
 * EventManager. A refreshed user or a started game leads to Refresh, which follows the nodes of a
 * new guild or lets go of all when there is none. Each node has its own handler, which stores what
 * it reads and, for most of them, raises an event. The nodes answer independently, so plan, party
 * and logs may come in any order.
 */
using System.Globalization;
using OrrisKit;

namespace TarvelLogic;

/// <summary>The party as the server keeps it. The game only listens: whatever anybody of the guild does arrives here.</summary>
public sealed class NewGuildPartySave : DataObject<NewGuildPartySaveModel>
{
    private readonly Listening _listening = new();
    /// <summary>
    /// Reset can only detach with the same node, handler and kind of event that Follow attached, so
    /// all three are kept.
    /// </summary>
    private readonly List<(ILiveReference Node, EventHandler<LiveChange> Hear, bool IsList)> _references = [];
    private GuildPartyModel? _config;
    private double _totalScore;
    /// <summary>
    /// The guild whose nodes are followed now, empty for none.
    /// </summary>
    private string _lastGuildId = "";

    public NewGuildPartySave()
        : base(null, true)
    {
        _listening.Add(EventManager.OnUserRefreshed, Refresh);
        _listening.Add(EventManager.OnGameStarted, Refresh);
    }

    public int PartyId => Data?.Id ?? 0;

    /// <summary>
    /// Party and plan come from separate nodes; both must be there.
    /// </summary>
    public bool IsOpened => Data != null && _config != null;

    /// <summary>
    /// The party's Ts is its start: with 1000 and a configured length of 3600 it ends at 4600.
    /// </summary>
    public int SecondsLeft => IsOpened ? Timer.GetSecondsLeft(Data.Ts + GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.GUILD_PARTY_TIME), true) : 0;

    public double Score => IsOpened ? Math.Floor(Data.Sc) : 0;

    /// <summary>Of the guild in this season.</summary>
    public double TotalScore
    {
        get => _totalScore;
        set
        {
            _totalScore = Math.Floor(value);
            EventManager.OnGuildPartyTotalScoreRefreshed.Invoke();
        }
    }

    /// <summary>What today's parties take and give.</summary>
    public GuildPartyModel? Config
    {
        get => _config;
        set
        {
            // Stored before the event, so that listeners already read the new plan.
            _config = value;
            EventManager.OnGuildPartyRefreshed.Invoke();
        }
    }

    public int Season { get; private set; }

    /// <summary>What the guild has thrown in, the latest first.</summary>
    public List<GuildPartyLogLine> Log { get; } = [];

    /// <summary>The same of the player alone, also from a guild that he has left today.</summary>
    public List<GuildPartyLogLine> UserLog { get; } = [];

    /// <summary>Milestones that the player has had today.</summary>
    public List<int> Claims { get; } = [];

    private static string GuildId => GameManager.Backend.LoggedInUser?.GuildId ?? "";

    /// <summary>
    /// Runs at every refresh of the user, so an unchanged guild must keep its listeners and its
    /// logs.
    /// </summary>
    public void Refresh()
    {
        if (!DatabaseReferences.Db.IsDatabaseAvailable || GuildId.Length == 0)
            Reset();
        else if (GuildId != _lastGuildId)
            CreateListeners();
    }

    public void CreateListeners()
    {
        // Must come before _lastGuildId is set, since it empties it. Without a guild or user it
        // stays empty, and the next Refresh tries again.
        Reset();
        if (GuildId.Length == 0 || GameManager.Backend.LoggedInUser is not { } user)
            return;
        _lastGuildId = GuildId;
        Follow($"Parties/Party/{GuildId}/Party", OnPartyChanged);
        // A list node reports each child by itself, the others their whole value. Guild and player
        // logs share a handler type but not a path.
        Follow($"Parties/Party/{GuildId}/Log", OnGuildLogAdded, true);
        Follow($"Parties/Party/{user.UserId}/Claims", OnClaimsChanged);
        Follow($"Parties/Scores/{GuildId}", OnTotalScoreChanged);
        Follow("Parties/Config", OnConfigChanged);
        Follow("Parties/PartySeason", OnSeasonChanged);
        Follow($"Parties/Party/{user.UserId}/Log", OnUserLogAdded, true);
    }

    /// <summary>
    /// The plan stays, yet IsOpened turns false because Data goes.
    /// </summary>
    public void Reset()
    {
        Log.Clear();
        UserLog.Clear();
        _lastGuildId = "";
        foreach (var (node, hear, isList) in _references)
        {
            if (isList)
                node.ChildAdded -= hear;
            else
                node.ValueChanged -= hear;
        }

        _references.Clear();
        // Without a party nobody needs to hear that it is gone, so repeated calls stay quiet.
        if (Data == null)
            return;
        Data = null;
        EventManager.OnGuildPartyRefreshed.Invoke();
    }

    public void OnPartyChanged(object? sender, LiveChange change)
    {
        // A change without a snapshot leaves the last known party in place.
        if (change.Snapshot is not { } party)
            return;
        Data = party.Read<NewGuildPartySaveModel>();
        EventManager.OnGuildPartyRefreshed.Invoke();
    }

    public void OnGuildLogAdded(object? sender, LiveChange change)
    {
        if (Add(Log, change) is { } line)
            EventManager.OnGuildPartyLogRefreshed.Invoke(line);
    }

    /// <summary>
    /// Raises no event, unlike the guild's log.
    /// </summary>
    public void OnUserLogAdded(object? sender, LiveChange change) => Add(UserLog, change);

    public void OnClaimsChanged(object? sender, LiveChange change)
    {
        if (change.Snapshot is not { } claims)
            return;
        // Needs its full name, because Log here is the list of lines.
        OrrisKit.Log.Info("New guildparty claims: " + claims.Json);
        // The node sends all claims at once, so they replace the old ones. The list object stays
        // the same for those who hold it.
        Claims.Clear();
        Claims.AddRange(claims.Read<List<int>>() ?? []);
        EventManager.GuildPartyMilestoneClaimsStateChanged.Invoke();
    }

    public void OnTotalScoreChanged(object? sender, LiveChange change)
    {
        if (change.Snapshot is not { } score)
            return;
        OrrisKit.Log.Info(" New guildparty total score: " + score.Json);
        // JSON writes a decimal point whatever the player's language; what cannot be read counts
        // as 0.
        TotalScore = double.TryParse(score.Json, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }

    /// <summary>
    /// Here a missing snapshot does count: it sets the season to 0.
    /// </summary>
    public void OnSeasonChanged(object? sender, LiveChange change) =>
        Season = int.TryParse(change.Snapshot?.Json, NumberStyles.Integer, CultureInfo.InvariantCulture, out var season) ? season : 0;

    /// <summary>A plan with another number is another day: all that was known of the old one goes.</summary>
    public void OnConfigChanged(object? sender, LiveChange change)
    {
        if (change.Snapshot is not { } node)
            return;
        var plan = node.Read<GuildPartyModel>();
        // The first plan clears nothing, as log lines may have come before it. From 27 to 28 the
        // logs go, from 27 to 27 they stay.
        if (plan == null || (_config != null && _config.Id != plan.Id))
        {
            Log.Clear();
            UserLog.Clear();
            // Makes GuildParty drop the objects built from the old plan.
            EventManager.GuildPartyChanged.Invoke();
        }

        Config = plan;
    }

    protected override void Dispose(bool disposing)
    {
        Reset();
        base.Dispose(disposing);
    }

    private static GuildPartyLogLine? Add(List<GuildPartyLogLine> log, LiveChange change)
    {
        if (change.Snapshot?.Read<GuildPartyLogLineModel>() is not { } model)
            return null;
        var line = new GuildPartyLogLine(model);
        log.Add(line);
        // Lines may arrive in any order, and readers rely on the newest being first.
        log.Sort();
        return line;
    }

    private void Follow(string path, EventHandler<LiveChange> hear, bool isList = false)
    {
        // A path without a reference is skipped, and the others are still followed.
        if (DatabaseReferences.Db.GetReference(path) is not { } node)
            return;
        _references.Add((node, hear, isList));
        if (isList)
            node.ChildAdded += hear;
        else
            node.ValueChanged += hear;
    }
}
