/*
 * Opens any event on one screen by loading its definition and placing the named top bar and
 * content under a shared head. Setup hides the parts of other events, takes the definition from
 * the cache or loads it, and passes it to SetupComponents. Built parts are kept by event id, so
 * reopening an event sets up the same part again.
 */
namespace Tarvello;

/// <summary>The screen of every event. It brings the head; all else are the parts that the event's definition names.</summary>
public sealed class EventPopup : PopableObject
{
    internal readonly SceneObject _topBarParent = new SceneObject("Event Bar").Fill(0, Look.TopBarHeight, 0, 0);
    internal readonly SceneObject _contentParent = new SceneObject("Content").Fill();

    private readonly Dictionary<int, EventDefinition> _loadedDefinitions = [];
    private readonly Dictionary<int, EventPopupComponent> _loadeTopBars = [];
    private readonly Dictionary<int, EventPopupComponent> _loadedContents = [];
    private readonly EventHead _head;
    private int _eventId;

    private EventPopup()
    {
        (IsBottomMenuVisible, TakesPlaceOfWorld, CameraCullingMode) = (false, true, CameraCullingMode.Nothing);
        _head = new EventHead(OnClickExitButton) { Counters = _topBarParent };
    }

    private Event? Shown => GameManager.Backend.NewEvents.GetEventById(_eventId);

    private protected override int? Moment => Shown?.IsActive == true ? 1 : 0;

    public static SceneObject Create()
    {
        var screen = new EventPopup();
        return Look.Popup("Event", screen,
            new SceneObject("Ground", new Mask(), new RoundInColumn(), new HitArea(), new Panel(Look.Night)) { screen._contentParent, screen._topBarParent, screen._head.Create() }.Fill());
    }

    /// <param name="parameter">The event's id.</param>
    public override void Setup(object? parameter)
    {
        foreach (var part in _loadeTopBars.Values.Concat(_loadedContents.Values))
            part.SceneObject.Deactivate();
        // The id is stored before loading starts, because the callback compares against it. A
        // parameter that isn't an int counts as event 0.
        var id = EventCollectableElementController.Wanted.Value = _eventId = parameter is int value ? value : 0;
        if (_loadedDefinitions.TryGetValue(id, out var known))
            SetupComponents(known);
        else
            Resources.LoadEventDefinition(id, loaded =>
            {
                // Stored even if another event is shown by now, so the next opening needs no load.
                // A failed load isn't stored and is tried again.
                if (loaded != null)
                    _loadedDefinitions[id] = loaded;
                // Another event may have been opened meanwhile.
                if (id == _eventId)
                    SetupComponents(loaded);
            }, this);
    }

    public override void OnClickExitButton()
    {
        // Either part may be missing, if the event has none or nothing has been loaded yet; OfType
        // drops those nulls. One refusal from MayLeave keeps the screen open, before any exit
        // action has run.
        var parts = new[] { _loadeTopBars.GetValueOrDefault(_eventId), _loadedContents.GetValueOrDefault(_eventId) }.OfType<EventPopupComponent>().ToArray();
        if (Array.Exists(parts, static part => !part.MayLeave()))
            return;
        base.OnClickExitButton();
        foreach (var part in parts)
        {
            part.OnExitAction?.Invoke();
            part.SceneObject.Deactivate();
        }
    }

    /// <summary>Who waits for the beginning finds everything ready. At the end a round or a prize may still be under way.</summary>
    private protected override void FollowMoment()
    {
        if (Shown?.IsActive == true)
            Setup(_eventId);
        else
            EventManager.OnEventsProgressesRefreshed.Invoke();
    }

    private void SetupComponents(EventDefinition? definition)
    {
        if (definition == null)
        {
            Log.Warning("Event definition is null");
            OnClickExitButton();
            return;
        }

        // Must come before the parts: the head's Setup makes the plate visible and with it the top
        // bar's parent, which Load then hides again for an event without a top bar.
        _head.Setup(definition.EventId);
        Load(definition.TopBar, _topBarParent, _loadeTopBars, definition.EventId);
        Load(definition.Content, _contentParent, _loadedContents, definition.EventId);
    }

    private void Load(Template? template, SceneObject parent, Dictionary<int, EventPopupComponent> loaded, int id)
    {
        parent.SetActive(template != null);
        if (template == null || ResourceLoader.Instantiate(template, parent, id, loaded) is not { } part)
            return;
        // Set before Setup, which hands the head on to the part's additional components.
        part.Head = _head;
        part.SceneObject.Activate();
        part.Setup(id);
    }
}
