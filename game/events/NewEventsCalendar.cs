namespace TarvelLogic;

public sealed class NewEventsCalendar(List<CalendarEventModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<CalendarEventModel>>(models, dontWarnAboutMissingData);
