using Newtonsoft.Json.Linq;
using TarvelLogic;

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
    private const int Day = 86400;

    /// <summary>An event shows its last progress until its next run.</summary>
    private const int DaysKept = 60;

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
    }

    /// <summary>What the caller has reached from the start to the end of an event, in server seconds.</summary>
    public static EventQuestRequirementModel Between(Call call, double start, double end)
    {
        var sums = call.Connection.Rows("select counter, sum(amount) from event_counters where user = $1 and day >= $2 and day < $3 group by counter",
            row => new JProperty(row.GetString(0), row.GetDouble(1)), call.Player.Id, DayOf(start), DayOf(end));
        return new JObject(sums).ToObject<EventQuestRequirementModel>()!;
    }

    private static long DayOf(double time) => (long)Math.Floor(time / Day);
}
