/*
 * Holds the progress data of the events and invokes OnEventsProgressesRefreshed when that data is
 * refreshed.
 */
namespace TarvelLogic;

public sealed class EventsProgress(EventsProgressModel? model, bool dontWarnAboutMissingData)
    : DataObject<EventsProgressModel>(model, dontWarnAboutMissingData)
{
    protected override void OnDataRefreshed() => EventManager.OnEventsProgressesRefreshed.Invoke();
}
