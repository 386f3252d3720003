/*
 * Holds the calls that tell the server of daily tasks, collected potions and claimed milestones.
 * Those that derive from EventsProgressRequest share its route prefix and its Keeping, and add
 * only their last segment and parameters. The last two derive from Request directly, so they state
 * route and Keeping themselves, and a change to the base doesn't reach them.
 */
namespace TarvelLogic;

/// <summary>Tells the server of something that counts in events.</summary>
public abstract class EventsProgressRequest(Action<RequestResponse?>? onFinish) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Report;

    /// <summary>
    /// Sealed, so a subclass decides only the end: dailyTaskClaimed becomes
    /// /users/eventsProgress/dailyTaskClaimed.
    /// </summary>
    public sealed override string Route() => "/users/eventsProgress/" + GetEventActionRoute();

    protected abstract string GetEventActionRoute();
}

public sealed class DailyTaskClaimedRequest(Action<RequestResponse?>? onFinish = null) : EventsProgressRequest(onFinish)
{
    protected override string GetEventActionRoute() => "dailyTaskClaimed";
}

public sealed class DailyTaskMilestoneClaimedRequest : EventsProgressRequest
{
    private readonly int _milestoneId;

    /// <summary>
    /// The base constructor runs first; then Id is replaced by the one that DailyTasks.CallFor
    /// gives for this milestone.
    /// </summary>
    public DailyTaskMilestoneClaimedRequest(int milestoneId, Action<RequestResponse?>? onFinish = null)
        : base(onFinish) => (_milestoneId, Id) = (milestoneId, DailyTasks.CallFor(milestoneId));

    public override Params GetParams() => new() { ["milestoneId"] = Text(_milestoneId) };

    protected override string GetEventActionRoute() => "claimDailyTaskMilestone";
}

public sealed class ExpPotionCollectedRequest(Action<RequestResponse?>? onFinish = null) : EventsProgressRequest(onFinish)
{
    protected override string GetEventActionRoute() => "expPotCollected";
}

public sealed class StaminaPotCollectedRequest(Action<RequestResponse?>? onFinish = null) : EventsProgressRequest(onFinish)
{
    protected override string GetEventActionRoute() => "staminaPotCollected";
}

public sealed class ClaimGuildPartyEventMilestoneRewardRequest(int milestoneId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Report;

    /// <summary>
    /// Repeats the prefix of EventsProgressRequest in full, so a change of that path has to be made
    /// here too.
    /// </summary>
    public override string Route() => "/users/eventsProgress/claimGuildPartyMilestone";

    public override Params GetParams() => new() { ["milestoneId"] = Text(milestoneId) };
}

public sealed class ClaimDailyQuestMilestoneRequest(int dailyIndex, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "users/events/claimeventdailyquest/";

    public override Params GetParams() => new() { ["dailyIndex"] = Text(dailyIndex) };
}
