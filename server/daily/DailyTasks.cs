using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// Tasks, points and chests belong to the game. The server counts for events which tasks were claimed, and accepts the chests that an
/// event collects: from its announcement on, and for a while after its end.
/// </summary>
internal sealed class DailyTasks(SharedContent content) : IFeature
{
    private readonly Lazy<int> _tasks = new(() => content.List<DailyTask>("daily_tasks").Count);
    private readonly Lazy<HashSet<int>> _chests = new(() => [.. content.List<MilestoneModel>("daily_milestones").Select(chest => chest.Id)]);

    public void Map(Api api)
    {
        api.Get("users/eventsProgress/dailyTaskClaimed", CountTask);
        api.Get("users/eventsProgress/claimDailyTaskMilestone", OpenChest);
    }

    /// <summary>Each task can be done once a day. What is beyond that is no fault of an honest game, but counts for nothing.</summary>
    private Reply CountTask(Call call)
    {
        var today = OnceADay.BeginOf(call.Now);
        if (EventCounters.Between(call, today, today + OnceADay.Day).ClaimedDailyTasks < _tasks.Value) call.Count(EventCounter.ClaimedDailyTasks);
        return new Reply();
    }

    private Reply OpenChest(Call call) =>
        _chests.Value.Contains(call.Fields.Whole("milestoneId")) ? new Reply() : throw Refusal.NotFound("There is no such chest.");

    /// <summary>Only how many there are matters here.</summary>
    private sealed record DailyTask(int Id);
}
