/*
 * Keeps the live craft log of the player's present guild for one event. The constructor and each
 * refresh of guild or user call SetListening, which opens the query when there is a guild and a
 * database, and drops the old one when the guild has changed. Each entry that arrives goes through
 * OnLineAdded into the list and out as an event. Dispose must be called to end both kinds of
 * listening.
 */
using OrrisKit;

namespace TarvelloLogic;

/// <summary>What the members of the player's guild make in one event, as it happens.</summary>
public sealed class EventCraftLog : IDisposable
{
    public const string LogsPath = "CraftLogs/{0}/{1}";

    /// <summary>
    /// Limits the query to the latest by Ts; the list itself is not trimmed as further lines come
    /// in.
    /// </summary>
    private const int MostAtFirst = 100;

    private readonly Listening _listening = new();
    private readonly List<CraftEventLogLine> _logs = [];
    private ILiveReference? _lines;
    /// <summary>
    /// The guild to which the query and the kept lines belong, empty for none.
    /// </summary>
    private string _guild = "";

    public EventCraftLog(int eventId)
    {
        EventId = eventId;
        _listening.Add(EventManager.OnGuildRefreshed, SetListening);
        _listening.Add(EventManager.OnUserRefreshed, SetListening);
        SetListening();
    }

    public int EventId { get; }

    public bool IsAvailable => GuildId.Length > 0;

    /// <summary>Empty for who is in none.</summary>
    public string GuildId => GameManager.Backend is { IsLoggedIn: true, LoggedInUser.GuildId: { Length: > 0 } id } ? id : "";

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<CraftEventLogLine> Logs => _logs;

    public void Dispose()
    {
        // Must come before Stop: a refresh heard after it would find no query and open a new one.
        _listening.End();
        Stop();
    }

    internal void OnLineAdded(object? sender, LiveChange change)
    {
        if (change.Snapshot?.Read<GuildCraftEventLogLineModel>() is not { } model)
        {
            Log.Warning("Received null log model");
            return;
        }

        var line = new CraftEventLogLine(EventId, model);
        // Kept before it is announced, so that whoever hears the event already finds the line in
        // Logs.
        _logs.Add(line);
        EventManager.OnEventLogReceived.Invoke(line);
    }

    private void SetListening()
    {
        if (GuildId != _guild)
        {
            Stop();
            _guild = GuildId;
        }

        // Without a line to the server the next news of the guild tries again.
        if (_lines != null || _guild.Length == 0 || !DatabaseReferences.Db.IsDatabaseAvailable)
            return;
        // If no reference is given, the field stays null and the next refresh tries again.
        _lines = DatabaseReferences.Db.GetReference(string.Format(null, LogsPath, EventId, _guild))?.OrderByChild("Ts").LimitToLast(MostAtFirst);
        if (_lines is { } lines)
            lines.ChildAdded += OnLineAdded;
    }

    private void Stop()
    {
        if (_lines is { } lines)
            lines.ChildAdded -= OnLineAdded;
        _lines = null;
        // Lines of the former guild must not mix with those of the next.
        _logs.Clear();
    }
}
