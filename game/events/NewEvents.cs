using System.Collections;

namespace TarvelLogic;

/// <summary>The timed events, their calendar and the player's progress.</summary>
public sealed class NewEvents
{
    public NewEventsCalendar NewEventsCalendar { get; } = new([], true);

    public EventsProgress EventsProgress { get; } = new(new EventsProgressModel(), true);

    /// <summary>An event that can be entered collects the chests of the daily tasks. None does yet.</summary>
    public bool IsCollectingDailyMilestones { get; internal set; }

    /// <summary>The share that the running events together add to the experience of a big bang.</summary>
    public double GetAllExpBoostersFromAllEvents() => 0;

    /// <param name="callback">Hears whether the server has accepted it.</param>
    public async void ClaimDailyQuestEventMilestone(int milestoneId, Action<bool>? callback)
    {
        var reply = await new DailyTaskMilestoneClaimedRequest(milestoneId).AskAsync();
        callback?.Invoke(reply is { Status: ResponseStatus.Ok });
    }

    public IEnumerator RefreshEvents()
    {
        yield break;
    }
}
