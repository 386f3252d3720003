using System.Globalization;

namespace Tarvello;

/// <summary>What answers to actions in events have in common.</summary>
internal static class EventCalls
{
    extension(OpenCall call)
    {
        /// <summary>The event that the call was about.</summary>
        public Event? Event => int.TryParse(call.EventId, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? GameManager.Backend.NewEvents.GetEventById(id) : null;
    }
}
