/*
 * Compares the start and end of one run with the server clock to tell whether it is active,
 * finished or open to visitors, and puts runs in order. Nothing is remembered, so the answers and
 * the sort order change as time passes.
 */
namespace TarvelLogic;

/// <summary>One run of an event.</summary>
public sealed class CalendarEvent(CalendarEventModel? model) : DataObject<CalendarEventModel>(model), IComparable<CalendarEvent>
{
    private const double SecondsAhead = 8 * OnceADay.Day;
    private const double SecondsBack = 2 * OnceADay.Day;

    public int Id => Data.Id;

    public double StartTimestamp => Data.StartTs;

    public double EndTimestamp => Data.EndTs;

    public bool IsFinished => Data.EndTs <= Timer.ServerTimestamp();

    public bool IsActive() => Timer.ServerTimestamp() is var now && Data.StartTs <= now && now <= Data.EndTs;

    /// <summary>Also for a while before and after, to look around.</summary>
    public bool IsAbleToBeEntered() =>
        IsActive() || (Data.StartTs <= Timer.DayTimestamp() + SecondsAhead && Data.EndTs > Timer.DayTimestamp() - SecondsBack);

    public int SecondsToStart() => Timer.GetSecondsLeft(Data.StartTs, true);

    public int SecondsToEnd() => Timer.GetSecondsLeft(Data.EndTs, true);

    /// <summary>What runs comes first, then what is still to come.</summary>
    public int CompareTo(CalendarEvent? other)
    {
        if (other == null)
            return 1;
        // The operands are swapped because false sorts before true: a running event against a
        // future one compares (false, true) with (true, true) and gives -1, so it comes first.
        // Equal states go by start, end and id, ascending.
        var byState = (other.IsActive(), !other.IsFinished).CompareTo((IsActive(), !IsFinished));
        return byState != 0 ? byState : (StartTimestamp, EndTimestamp, Id).CompareTo((other.StartTimestamp, other.EndTimestamp, other.Id));
    }
}
