/*
 * A cell of the poster list. Create builds poster, texts and button once, and ScrollCellIndex
 * fills them with whichever run the list hands over. ShowTime then keeps the time text current
 * from OnUpdate, and a tap opens the event of the run shown at that moment.
 */
namespace Tarvello;

/// <summary>The poster of an event, and the way into it.</summary>
public sealed class EventCalendarSlotBehaviour : Component, IListCell
{
    public const float Height = 205;

    internal readonly Label _eventTitle = new("", Look.Heading with { Size = 26, Outline = 4, Shadow = 2 });
    internal readonly Label _timeTillEnd = new("", Look.Body with { Size = 19, Color = SkiaSharp.SKColors.White, Outline = 2, MaxLines = 1 });

    private readonly EventPoster _poster = new();
    private CalendarEvent? _thisEvent;
    private EventConfig? _eventConfig;
    /// <summary>
    /// The server's second for which the time was last written.
    /// </summary>
    private long _lastSecond;

    public static SceneObject Create()
    {
        var slot = new EventCalendarSlotBehaviour();
        var poster = slot._poster.Create(0.78f,
            new SceneObject("Title", slot._eventTitle).FillBottom(36, 38, 16, 12), new SceneObject("Time", slot._timeTillEnd).FillBottom(28, 12, 16, 12));
        return new SceneObject("Event", slot, new HitArea(), new Button(slot.OnClickShowEvent) { PressedScale = 0.97f }) { poster.Fill() };
    }

    public void ScrollCellIndex(int index, object data)
    {
        // Cells are reused, so all that depends on the run is set again here. The list passes
        // plain objects, and anything but a CalendarEvent becomes null.
        _thisEvent = data as CalendarEvent;
        if (_thisEvent == null)
        {
            Log.Warning("eventData is null");
            return;
        }

        _eventConfig = GameMaster.ScriptableObjectConfigsManager.EventsConfig.GetEventById(_thisEvent.Id);
        if (_eventConfig == null)
        {
            Log.Warning("event config is null");
            return;
        }

        SceneObject.Name = _eventTitle.Text = _eventConfig.GetTitle();
        _poster.Show(_eventConfig, isGrey: !_thisEvent.IsActive());
        // Makes ShowTime write at once, even if the cell showed another run within the same
        // second.
        _lastSecond = 0;
        ShowTime();
    }

    public void OnClickShowEvent()
    {
        if (_thisEvent is { } shown)
            GameMaster.PopupManager.Show(PopAbleType.EventPopup, shown.Id);
    }

    protected override void OnUpdate() => ShowTime();

    private void ShowTime()
    {
        // Fractions are cut off, so 12.2 and 12.9 are both 12 and the text is made once a second,
        // not once a frame.
        var second = (long)Timer.ServerTimestamp();
        if (second == _lastSecond || _thisEvent is not { } shown || _eventConfig == null)
            return;
        _lastSecond = second;
        _timeTillEnd.Text = Event.GetTimerText(shown);
    }
}
