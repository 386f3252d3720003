/*
 * Writes an event's timer text anew when the number of seconds it counts changes, and puts the
 * label to sleep while there is no event. Setup forgets the last number, so the next update
 * writes.
 */
namespace Tarvello;

/// <summary>How long the event lasts, or when it begins.</summary>
public sealed class EventTimerComponent : EventPopupComponent
{
    private const int Nothing = int.MaxValue;

    internal readonly Label _text = new("", Look.Small with { Size = 18, Align = TextAlign.Center, Color = SkiaSharp.SKColor.Parse("#E9E2FF") });

    private int _lastSec = Nothing;

    public SceneObject Create() => new("Timer", this) { new SceneObject("Text", _text).Fill() };

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        _lastSec = Nothing;
    }

    protected override void OnUpdate()
    {
        if (Event is not { } shown)
        {
            _text.SceneObject.Deactivate();
            _lastSec = Nothing;
            return;
        }

        var run = shown.CalendarEvent;
        // Counts to the start while that lies ahead, then to the end; without a run it is 0.
        var seconds = run?.SecondsToStart() is > 0 and var start ? start : run?.SecondsToEnd() ?? 0;
        if (seconds == _lastSec)
            return;
        _lastSec = seconds;
        _text.SceneObject.Activate();
        _text.Text = shown.GetTimerText();
    }
}
