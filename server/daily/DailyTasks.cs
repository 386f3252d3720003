using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Tasks, points and chests belong to the game. The server counts for events which tasks were claimed, and accepts the chests that an
/// event collects: from its announcement on, and for a while after its end. While it runs it puts something of its own into them.
/// </summary>
internal sealed class DailyTasks(SharedContent content, Events events, ItemCatalogue items) : IFeature
{
    private readonly Lazy<int> _tasks = new(() => content.List<DailyTask>("daily_tasks").Count);
    private readonly Lazy<HashSet<int>> _chests = new(() => [.. content.List<MilestoneModel>("daily_milestones").Select(chest => chest.Id)]);

    public void Map(Api api)
    {
        api.Get("users/eventsProgress/dailyTaskClaimed", CountTask);
        api.Get("users/eventsProgress/claimDailyTaskMilestone", call => OpenChest(call, call.Fields.Whole("milestoneId")));
        // An older name of the same: whichever comes first opens the day's chest.
        api.Get("users/events/claimeventdailyquest", call => OpenChest(call, call.Fields.Whole("dailyIndex")));
    }

    /// <summary>Each task can be done once a day. What is beyond that is no fault of an honest game, but counts for nothing.</summary>
    private Reply CountTask(Call call)
    {
        var today = OnceADay.BeginOf(call.Now);
        if (EventCounters.Between(call, today, today + OnceADay.Day).ClaimedDailyTasks < _tasks.Value)
            call.Count(EventCounter.ClaimedDailyTasks);
        return new Reply();
    }

    /// <summary>The chest itself the game opens.</summary>
    private Reply OpenChest(Call call, int chest)
    {
        if (!_chests.Value.Contains(chest))
            throw Refusal.NotFound("There is no such chest.");
        var added = events.Additions(call, $"chest {chest}", config => config is { IsDailyQuestMilestoneCollectable: true, DailyQuestCollectableConfig.DailyTaskMilestones: var all }
            ? all.Skip(chest - 1).Take(1)
            : null).ToList();
        return added.Count == 0
            ? new Reply()
            : new Reply(Carry: Carry.User, Reward: items.Grant(call.Player, added.Select(static item => KeyValuePair.Create(item.TemplateId, item.Amount)), call.Now));
    }

    /// <summary>Only how many there are matters here.</summary>
    private sealed record DailyTask(int Id);
}
