/*
 * Joins an authored event definition with the live state that belongs to it: its run from the
 * calendar, the player's progress, and the part that fits its kind. Config is the way to the
 * definition, and many members fall back to null, false or 0 without it, whereas Name, Color and
 * GetIcon read Data directly and need it. The parts for spins, cards, crafts, mini game, shop and
 * experience are made on first read and stay null for an event of another kind. CraftLog is the
 * exception: the constructor makes it, and Dispose must release it.
 */
using SkiaSharp;

namespace TarvelLogic;

/// <summary>An event as its authors made it, with its next run, the player's progress, and what its kind can do.</summary>
public sealed partial class Event : DataObject<EventConfig>
{
    /// <summary>
    /// The id that the event was made with. It holds even without a definition, when Id gives 0, so
    /// progress and parts are looked up by this one.
    /// </summary>
    private readonly int _eventId;
    /// <summary>
    /// Reused while its id equals Id. A run that wasn't found isn't remembered, so the calendar is
    /// asked again at the next read.
    /// </summary>
    private CalendarEvent? _calendarEvent;
    private SpinEvent? _spin;
    private CardGame? _cardGame;
    private EventCrafts? _crafts;
    private EventShop? _shop;
    private EventMinigame? _miniGame;
    private ExperienceEvent? _experienceEvent;

    public Event(int eventId, EventConfig? config)
        : base(config, true)
    {
        _eventId = eventId;
        // A missing definition is only logged; the object is still made, with Config and CraftLog
        // null.
        if (config == null)
            Log.Warning($"event model for event Id : {eventId} is null");
        else if (config.Config == null)
            Log.Warning($"event model.Config for event Id : {eventId} is null");
        else if (config.Config.EventModelType == EventModelType.CraftEvent)
            CraftLog = new EventCraftLog(eventId);
    }

    public int Id => Config?.EventId ?? 0;

    public string Name => Data.GetTitle();

    public EventBackendConfig? Config => Data?.Config;

    public SKColor Color => Data.GetColor();

    /// <summary>Kept once it was found, until the event is made anew.</summary>
    public CalendarEvent? CalendarEvent =>
        _calendarEvent?.Id == Id ? _calendarEvent : _calendarEvent = GameManager.Backend.NewEvents.NewEventsCalendar.GetEvent(Id);

    public bool IsActive => CalendarEvent?.IsActive() == true;

    public EventProgress? Progress => GameManager.Backend.NewEvents.EventsProgress.GetById(_eventId);

    public bool IsDailyQuestMilestoneCollectable => Config?.IsDailyQuestMilestoneCollectable == true;

    public int CollectingItemTemplateId => Config?.IsWorldCollectable == true ? Data.IdOfWorldCollectableTemplate : 0;

    /// <summary>
    /// Reading this also makes the ExperienceEvent, if the kind fits and it wasn't made yet.
    /// </summary>
    public bool IsExpBoosterConfig => ExperienceEvent != null;

    /// <summary>Of a craft event; it follows the guild's crafts from the beginning.</summary>
    public EventCraftLog? CraftLog { get; }

    /// <summary>
    /// Config! holds here and in the parts below, because Is gives true only when there is a Config
    /// of that kind.
    /// </summary>
    public SpinEvent? Spin => Is(EventModelType.SpinEvent) ? _spin ??= new SpinEvent(_eventId, Config!.SpinConfig) : null;

    public CardGame? CardGame => Is(EventModelType.CardsEvent) ? _cardGame ??= new CardGame(_eventId, Config!.CardsConfig) : null;

    public EventCrafts? Crafts => Is(EventModelType.CraftEvent) ? _crafts ??= new EventCrafts(_eventId, Config!.CraftConfig) : null;

    public EventMinigame? MiniGame => Is(EventModelType.MiniGame) ? _miniGame ??= new EventMinigame(_eventId, Config!.MiniGameConfig) : null;

    public EventShop? Shop => Is(EventModelType.Shop) ? _shop ??= new EventShop(_eventId, Config!.ShopConfig) : null;

    public ExperienceEvent? ExperienceEvent =>
        Is(EventModelType.ExperienceBooster) ? _experienceEvent ??= new ExperienceEvent(_eventId, Config!.ExperienceBoosterBackendConfig) : null;

    /// <summary>Its poster.</summary>
    public string GetIcon() => Data.EventImageSprite;

    public string GetTimerText() => GetTimerText(CalendarEvent);

    /// <summary>How long a run lasts, or when it begins.</summary>
    internal static string GetTimerText(CalendarEvent? run)
    {
        // The start is asked first, since a future run has time left to both: 100 seconds to the
        // start and 500 to the end give the start text. Without a run both patterns fail, and the
        // text says finished.
        return run?.SecondsToStart() is > 0 and var start ? Write("EVENT_STARTS_IN_NEW", start)
            : run?.SecondsToEnd() is > 0 and var end ? Write("EVENT_ENDS_IN_NEW", end)
            : GameManager.Language.Get("EVENT_FINISHED");

        static string Write(string tag, int seconds) => GameManager.Language.Get(tag, IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.TimeWithSymbols(seconds, rounded: true));
    }

    /// <summary>The item that an event is about, as much as the player has of it.</summary>
    internal static ServerItem? GetToken(int eventId, int? itemId)
    {
        // No item id, no logged-in user and no such item in the inventory end alike, in a logged
        // error and null, so callers have to handle null.
        if (itemId is { } id && GameManager.Backend.LoggedInUser?.Inventory.GetItem(id) is { } token)
            return token;
        Log.Error($"Token for event with id {eventId} is null");
        return null;
    }

    protected override void Dispose(bool disposing)
    {
        CraftLog?.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Without a Config the left side is null, which equals no kind, so the answer is false.
    /// </summary>
    private bool Is(EventModelType kind) => Config?.EventModelType == kind;
}
