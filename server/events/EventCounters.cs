using System.Reflection;
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>What the quests of events ask for. The names are those of <see cref="EventQuestRequirementModel"/>.</summary>
internal enum EventCounter
{
    XpToGainWithinEvent,
    CollectedExpPots,
    CollectedStaminaPots,
    UsedStamina,
    EnhanceTries,
    DonateGuild,
    CraftedEnhanceStones,
    ClaimedDailyTasks,
    CollectedPartyPoints,
    ClaimedPartyMilestones,
}

/// <summary>
/// Counts for each player and day, whether an event runs or not: a route needs to know no event, and an event adds up the
/// days that it lasts. Events begin and end at midnight UTC.
/// </summary>
internal sealed class EventCounters : IFeature
{

    /// <summary>An event shows its last progress until its next run.</summary>
    private const int DaysKept = 60;

    private static readonly Dictionary<string, PropertyInfo> Members = typeof(EventQuestRequirementModel).GetProperties().ToDictionary(static member => member.Name);

    public IEnumerable<SchemaStep> Schema =>
    [
        new("event counters 1", """
            create table event_counters (
                user text references users on delete cascade, day integer, counter text, amount real not null, primary key (user, day, counter)) without rowid;
            """),
    ];

    public void Map(Api api)
    {
    }

    public static void Add(Call call, EventCounter counter, double amount)
    {
        var today = DayOf(call.Now);
        call.Connection.Run("delete from event_counters where user = $1 and day < $2", call.Player.Id, today - DaysKept);
        call.Connection.Run("insert into event_counters values ($1, $2, $3, $4) on conflict do update set amount = amount + excluded.amount",
            call.Player.Id, today, counter.ToString(), amount);
        Events.NoteChange(call);
    }

    /// <summary>What the caller has reached from the start to the end of an event, in server seconds.</summary>
    public static EventQuestRequirementModel Between(Call call, double start, double end) => Between(Of(call), start, end);

    /// <summary>The same out of all his counts, for who asks about several events.</summary>
    public static EventQuestRequirementModel Between(List<(long Day, string Counter, double Amount)> counts, double start, double end)
    {
        var reached = new EventQuestRequirementModel();
        foreach (var counter in counts.Where(count => count.Day >= DayOf(start) && count.Day < DayOf(end)).GroupBy(static count => count.Counter, static count => count.Amount))
        {
            var member = Members[counter.Key];
            var sum = counter.Sum();
            member.SetValue(reached, member.PropertyType == typeof(int) ? (object)(int)Math.Min(int.MaxValue, sum) : sum);
        }
        return reached;
    }

    public static List<(long Day, string Counter, double Amount)> Of(Call call) =>
        [.. call.Connection.Rows("select day, counter, amount from event_counters where user = $1", static row => (row.GetInt64(0), row.GetString(1), row.GetDouble(2)), call.Player.Id)];

    private static long DayOf(double time) => (long)Math.Floor(time / OnceADay.Day);
}
