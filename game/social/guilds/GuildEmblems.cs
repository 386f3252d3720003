/*
 * Supplies guild emblems from two sources. For the player's own guild RefreshMyGuild subscribes to
 * a live reference, and OnEmblemChanged keeps the latest value and raises OnGuildEmblemRefreshed.
 * For other guilds GetGuildEmblem looks in a cache, which Remember fills from downloaded lists,
 * and reads the database only when the id is missing there. The constructor hooks the refresh to
 * the guild and game start events.
 */
using OrrisKit;

namespace TarvelLogic;

/// <summary>Follows the emblem of the player's own guild, and remembers those of the guilds that were shown.</summary>
public sealed class GuildEmblems
{
    private readonly Listening _listening = new();
    private readonly Dictionary<string, GuildEmblemModel> _guildsEmblemsCache = [];
    private string? _lastGuildId;
    private GuildEmblemModel? _myGuildEmblem;
    private ILiveReference? _reference;

    public GuildEmblems()
    {
        _listening.Add(EventManager.OnGuildRefreshed, RefreshMyGuild);
        _listening.Add(EventManager.OnGameStarted, RefreshMyGuild);
    }

    public static GuildEmblemModel BaseEmblem => GameMaster.ScriptableObjectConfigsManager.GuildEmblemsConfigScriptable.Config.BaseEmblemModel;

    public void RefreshMyGuild()
    {
        var id = GameManager.Backend.Guilds.MyGuild?.GuildId;
        // A refresh without a change of guild ends here, so the handler isn't attached twice.
        if (id == _lastGuildId)
            return;
        // The old reference has to go first, or news of the former guild would still overwrite the
        // emblem.
        Reset();
        _lastGuildId = id;
        if (string.IsNullOrEmpty(id))
            return;
        // What is known from a list holds until the first news.
        _myGuildEmblem = _guildsEmblemsCache.GetValueOrDefault(id);
        _reference = DatabaseReferences.GetEmblemReference(id);
        if (_reference is { } emblem)
            emblem.ValueChanged += OnEmblemChanged;
    }

    public void OnEmblemChanged(object? sender, LiveChange change)
    {
        _myGuildEmblem = change.Snapshot is { Exists: true } news ? news.Read<GuildEmblemModel>() : BaseEmblem;
        EventManager.OnGuildEmblemRefreshed.Invoke();
    }

    public void Reset()
    {
        if (_reference is { } old)
            old.ValueChanged -= OnEmblemChanged;
        _reference = null;
    }

    /// <param name="onFinish">Called once, within this call or later; with none when the guild has no emblem or it can't be had.</param>
    public async void GetGuildEmblem(string guildId, Action<GuildEmblemModel?>? onFinish)
    {
        if (guildId == GameManager.Backend.Guilds.MyGuild?.GuildId)
        {
            // May still be null while the first news hasn't come.
            onFinish?.Invoke(_myGuildEmblem);
            return;
        }

        // Only an emblem that was found is stored, so after a failed read the next call asks the
        // database again.
        if (!_guildsEmblemsCache.TryGetValue(guildId, out var emblem) && await FetchEmblem(guildId) is { } fetched)
            emblem = _guildsEmblemsCache[guildId] = fetched;
        onFinish?.Invoke(emblem);
    }

    public void RefreshGuildEmblemCache(string guildId)
    {
        // Without the removal GetGuildEmblem would answer from the cache and read nothing.
        _guildsEmblemsCache.Remove(guildId);
        GetGuildEmblem(guildId, null);
    }

    /// <summary>Lists bring the emblems along, so that their rows needn't ask for each.</summary>
    internal void Remember(List<MiniGuildModel> guilds)
    {
        foreach (var guild in guilds)
        {
            // All three parts must be above 0. With 3, 0 and 2 the guild is passed over, and what
            // the cache already holds for it stays.
            if (guild is { EmblBg: > 0, FlagSymb: > 0, EmblFrame: > 0 })
                _guildsEmblemsCache[guild.GuildId] = new GuildEmblemModel { B = guild.EmblBg, S = guild.FlagSymb, F = guild.EmblFrame };
        }
    }

    public void ClearCache() => _guildsEmblemsCache.Clear();

    private static async Task<GuildEmblemModel?> FetchEmblem(string guildId)
    {
        if (DatabaseReferences.GetEmblemReference(guildId) is not { } reference)
            return null;
        try
        {
            return (await reference.ReadAsync()).Read<GuildEmblemModel>();
        }
        catch (Exception exception) when (exception is LiveException or OperationCanceledException)
        {
            Log.Error("Error ocurred while fetching the guild emblem");
            return null;
        }
    }
}
