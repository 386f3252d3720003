using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// The events, their calendar, and what each player has reached in each of their runs. A new run begins anew. The actions of each kind
/// stand in a feature of their own and begin here:
/// <code>
/// api.Get("users/newEvents/spinVideo", events.Action(EventModelType.SpinEvent, visit =>
/// {
///     visit.Progress.EventSpinProgress!.LastVideoTs = visit.Call.Now;
///     return new Reply(Reward: visit.Grant(visit.Config.SpinConfig!.VideoReward));
/// }));
/// </code>
/// </summary>
internal sealed class Events(SharedContent content, ItemCatalogue items)
{
    /// <summary>
    /// So long after an event's end counts what was played or found before: a device may have been without a connection, or a result may
    /// have stayed open over night.
    /// </summary>
    public const double SecondsForWhatWasReached = 7 * OnceADay.Day;

    /// <summary>Nobody has watched a video for nothing.</summary>
    public const double SecondsForVideos = 300;

    /// <summary>Longer than any event rests, so the last run is always there.</summary>
    private const double SecondsKept = 60 * OnceADay.Day;

    private readonly Lazy<Dictionary<int, EventConfig>> _events = new(() => EventConfig.ReadAll(content).ToDictionary(static one => one.Config!.EventId));
    private readonly RemoteValues _remote = new(content);

    public static IEnumerable<SchemaStep> Schema =>
    [
        new("events 1", """
            create table event_runs (
                user text references users on delete cascade, event integer, start real not null, record text not null, primary key (user, event)) without rowid;
            create table event_calendars (user text primary key references users on delete cascade, day integer not null) without rowid;
            """),
        // A clock that ran ahead for a moment opens the next run beside the present one.
        new("events 2", """
            create table event_runs_by_start (
                user text references users on delete cascade, event integer, start real, record text not null, primary key (user, event, start)) without rowid;
            insert into event_runs_by_start select user, event, start, record from event_runs;
            drop table event_runs;
            alter table event_runs_by_start rename to event_runs;
            """),
        new("events 3", "create table event_numbers (user text primary key references users on delete cascade, number integer not null) without rowid"),
        // Rankings were named by their start alone. Where several events began then, the points are those of the game of skill.
        new("events 4", """
            insert into scores select run, user, score from (
                select user, score, kind || ' ' || (
                    select event from event_runs where event_runs.user = scores.user and start = cast(substr(kind, 7) as real)
                        order by record ->> '$.Progress.MiniGameProgress' is null, event limit 1) as run
                    from scores where kind like 'event ____________')
                where run is not null on conflict do update set score = score + excluded.score;
            delete from scores where kind like 'event ____________';
            """),
    ];

    public IReadOnlyCollection<EventConfig> All => _events.Value.Values;

    /// <summary>Cards on a board.</summary>
    public int CardsOnBoard => (int)_remote.Get("event_cardboard_cards_amount", 9);

    /// <summary>
    /// An action in the running event that the call names. Its answer carries the player's progress and inventory. Whoever only asks
    /// again for a lost answer gets the first one: see <see cref="KeptReplies"/>.
    /// </summary>
    /// <param name="kind">Unknown for what events of any kind do.</param>
    /// <param name="secondsAfter">So long after the event's end the player may finish what he began before.</param>
    public Func<Call, Reply> Action(EventModelType kind, Func<EventVisit, Reply> act, double secondsAfter = 0) => call =>
    {
        if (_events.Value.GetValueOrDefault(call.EventId) is not { Config: { } config } known || (kind != EventModelType.Unknown && config.EventModelType != kind))
            throw Refusal.NotFound("There is no such event.");
        if (RunOf(known, call.Now, secondsAfter) is not { } run)
            throw Refusal.Conflict("The event does not run now.").With(Carry.EventsCalendar | Carry.EventsProgress);
        var reply = Enter(call, config, run, act);
        return reply with { Carry = reply.Carry | Carry.EventsProgress | Carry.User };
    };

    /// <summary>
    /// What the running events add to something that a player gets anyway, such as a chest: once a day for each
    /// <paramref name="name"/>.
    /// </summary>
    /// <param name="goods">None where an event adds nothing.</param>
    public IEnumerable<ItemAmountModel> Additions(Call call, string name, Func<EventBackendConfig, IEnumerable<ItemAmountModel>?> goods)
    {
        var today = OnceADay.BeginOf(call.Now);
        foreach (var one in All)
        {
            if (RunOf(one, call.Now) is not { } run || goods(one.Config!) is not { } added)
                continue;
            var isFirst = Enter(call, one.Config!, run, visit =>
            {
                if (visit.Notes.GetValueOrDefault(name) == today)
                    return false;
                visit.Notes[name] = today;
                return true;
            });
            if (!isFirst)
                continue;
            foreach (var item in added.Where(static item => item.Amount > 0))
                yield return item;
        }
    }

    /// <summary>What running events have left below one stone of the mine.</summary>
    public IEnumerable<ItemAmountModel> HiddenInMine(Call call) => All
        .Where(one => one.Config is { IsMineCollectable: true, MineConfig: { Item: not null } mine } && RunOf(one, call.Now) != null && call.Luck.NextDouble() * 100 < mine.Chance)
        .Select(static one => one.Config!.MineConfig!.Item!);

    /// <summary>From here on the caller's progress is another than before.</summary>
    public static void NoteChange(Call call) => call.Connection.Run(
        "insert into event_numbers values ($1, $2) on conflict do update set number = max(number + 1, excluded.number)", call.Player.Id, (long)(call.Now * 1000));

    /// <summary>Always all of it, with every part that the event's kind has.</summary>
    public EventsProgressModel ProgressOf(Call call)
    {
        // Every log-in asks for it, so each table is read once.
        var stored = call.Connection.Rows("select event, start, record from event_runs where user = $1",
            static row => (Id: row.GetInt32(0), Start: row.GetDouble(1), Record: row.GetString(2)), call.Player.Id)
            .ToDictionary(static row => (row.Id, row.Start), static row => row.Record);
        var counts = EventCounters.Of(call);
        var all = new EventsProgressModel { Number = call.Connection.Value<long?>("select number from event_numbers where user = $1", call.Player.Id) ?? 0 };
        foreach (var one in All)
        {
            if (one.Config is not { } config || EventCalendar.Last(one, call.Now) is not { } run)
                continue;
            all.Progress[config.EventId] = Read(call, config, run, stored.GetValueOrDefault((config.EventId, run.StartTs)), counts).Progress;
        }
        return all;
    }

    private static CalendarEventModel? RunOf(EventConfig config, double now, double longer = 0) =>
        EventCalendar.Last(config, now) is { } run && run.IsRunning(now, longer) ? run : null;

    private T Enter<T>(Call call, EventBackendConfig config, CalendarEventModel run, Func<EventVisit, T> act)
    {
        var record = Read(call, config, run);
        var result = act(new EventVisit(call, config, run, record, items));
        call.Connection.Run("delete from event_runs where user = $1 and event = $2 and start < $3", call.Player.Id, config.EventId, run.StartTs - SecondsKept);
        call.Connection.Run("replace into event_runs values ($1, $2, $3, $4)", call.Player.Id, config.EventId, run.StartTs, Json.Write(record));
        NoteChange(call);
        return result;
    }

    private EventRecord Read(Call call, EventBackendConfig config, CalendarEventModel run) => Read(call, config, run,
        call.Connection.Value<string>("select record from event_runs where user = $1 and event = $2 and start = $3", call.Player.Id, config.EventId, run.StartTs), EventCounters.Of(call));

    private EventRecord Read(Call call, EventBackendConfig config, CalendarEventModel run, string? stored, List<(long, string, double)> counts)
    {
        var record = stored == null ? Begin(call, config, run) : Json.Read<EventRecord>(stored);
        if (config.IsQuestCollectable)
            record.Progress.QuestsProgress = EventCounters.Between(counts, run.StartTs, run.EndTs);
        return record;
    }

    /// <summary>Until something is stored it is made anew at each call, so it must always come out the same.</summary>
    private EventRecord Begin(Call call, EventBackendConfig config, CalendarEventModel run)
    {
        var progress = new EventProgressModel { EventId = config.EventId, ClaimedQuests = [] };
        switch (config.EventModelType)
        {
            case EventModelType.SpinEvent:
                progress.EventSpinProgress = new EventSpinProgressModel();
                break;
            case EventModelType.CardsEvent:
                progress.CardsProgressModel = new EventCardsProgressModel { Board = CardEvents.Deal(config.CardsConfig!, CardsOnBoard, ChanceOf(call.Player.Id, run)) };
                break;
            case EventModelType.CraftEvent:
                progress.CraftProgress = new EventCraftProgressModel();
                break;
            case EventModelType.MiniGame:
                progress.MiniGameProgress = new EventMinigameProgressModel();
                break;
            case EventModelType.Shop:
                progress.EventShopProgress = new ShopProgressModel();
                break;
        }
        return new EventRecord { Progress = progress };
    }

    private static Random ChanceOf(string user, CalendarEventModel run) =>
        new(user.Aggregate(run.Id * 31 + (int)(run.StartTs / OnceADay.Day), static (sum, sign) => unchecked(sum * 31 + sign)));
}
