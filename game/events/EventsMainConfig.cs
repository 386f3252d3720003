/*
 * Keeps the authored events and quests in memory and finds them by id, with small helpers that
 * turn an event's raw texts into a title and a colour.
 */
using SkiaSharp;
using Tarvello;

/// <summary>All events that authors made, and the quests that they can use.</summary>
public sealed class EventsMainConfig
{
    public List<EventConfigData> Events { get; set; } = [];

    public EventQuestsModel Quests { get; set; } = new();

    /// <summary>
    /// An event without an inner Config is filed under id 0.
    /// </summary>
    public static EventsMainConfig FromContent() => new()
    {
        Events = GameContent.Events().ConvertAll(static config => new EventConfigData { Id = config.Config?.EventId ?? 0, EventConfig = config }),
        Quests = new EventQuestsModel { Quests = GameContent.List<EventQuestModel>("event_quests") },
    };

    public EventConfig? GetEventById(int id, bool logError = true)
    {
        // The first match wins if an id occurs twice. An entry whose EventConfig is null is
        // treated like a missing one; callers that only probe, such as EventDefinition.Find, pass
        // false to keep the log quiet.
        var config = Events.Find(data => data.Id == id)?.EventConfig;
        if (config == null && logError)
            Log.Error("Event config is null");
        return config;
    }

    public int GetAllEventsCount() => Events.Count;

    /// <summary>What stands about in the world for an event.</summary>
    public int GetCollectingItemTemplateIdTemplateId(int id) => GetEventById(id)?.IdOfWorldCollectableTemplate ?? 0;

    /// <summary>White for an unknown event.</summary>
    public SKColor GetEventCellColor(int eventId) => GetEventById(eventId)?.GetColor() ?? SKColors.White;
}

public sealed class EventConfigData
{
    /// <summary>
    /// Copied from the definition when the entry is made; lookups go by this, not by the id inside
    /// EventConfig.
    /// </summary>
    public int Id { get; set; }
    public EventConfig? EventConfig { get; set; }
}

/// <summary>What screens ask of an event's definition.</summary>
public static class EventConfigExtensions
{
    /// <summary>
    /// An empty argument picks the plain text. The length is read without a null check, so the
    /// argument must not be null.
    /// </summary>
    public static string GetTitle(this EventConfig config) =>
        config.TitleTagArgument.Length > 0 ? GameManager.Language.Get(config.TitleTag, config.TitleTagArgument) : GameManager.Language.Get(config.TitleTag);

    /// <summary>
    /// Parse throws on text that is no colour; the white of GetEventCellColor covers only an
    /// unknown event.
    /// </summary>
    public static SKColor GetColor(this EventConfig config) => SKColor.Parse(config.ColorOnCalendar);

    public static EventQuestModel? Get(this EventQuestsModel quests, int quest)
    {
        // An unknown id is logged and gives null, which callers must filter out, as MakeQuests
        // does.
        var found = quests.Quests.Find(one => one.Id == quest);
        if (found == null)
            Log.Error($"Didn't found quest by id {quest}");
        return found;
    }
}
