using System.Collections;

namespace TarvelLogic;

/// <summary>The timed events, their calendar and the player's progress.</summary>
public sealed class NewEvents
{
    private readonly Dictionary<int, Event> _events = [];

    /// <summary>That of the newest progress.</summary>
    private long _progressNumber;

    public NewEventsCalendar NewEventsCalendar { get; } = new([], true);

    public EventsProgress EventsProgress { get; } = new(null, true);

    /// <summary>An event that can be entered collects the chests of the daily tasks.</summary>
    public bool IsCollectingDailyMilestones =>
        NewEventsCalendar.ActiveEvents().Exists(run => GetEventById(run.Id)?.IsDailyQuestMilestoneCollectable == true);

    public bool IsAnyExpBoostEventAvaiable => GetAllExpBoostersFromAllEvents() > 0;

    /// <summary>One quest at a time.</summary>
    internal bool IsClaimingQuest { get; set; }

    private IEnumerable<Event> Active => _events.Values.Where(static one => one.IsActive);

    /// <summary>A step of loading: all events begin anew.</summary>
    public IEnumerator RefreshEvents()
    {
        MakeEvents(GameMaster.ScriptableObjectConfigsManager.EventsConfig);
        yield break;
    }

    /// <summary>After a log-in it begins anew, as that of the user record does.</summary>
    internal void ForgetNumber() => _progressNumber = 0;

    internal bool IsNews(EventsProgressModel progress)
    {
        if (progress.Number < _progressNumber)
            return false;
        _progressNumber = progress.Number;
        return true;
    }

    public Event? GetEventById(int id) => _events.GetValueOrDefault(id);

    public bool DoesEventConfigExist(int id) => GetEventById(id) != null;

    /// <summary>The share that the running events together add to the experience of a big bang.</summary>
    public double GetAllExpBoostersFromAllEvents()
    {
        var sum = 0d;
        foreach (var one in _events.Values)
        {
            if (one.ExperienceEvent is { } booster && one.IsActive)
                sum += booster.Modifier;
        }

        return sum;
    }

    /// <summary>The quests of all running events that can be worked at, the nearest to its end first. What is done can be claimed a while longer.</summary>
    public List<EventQuest> GetQuests() =>
        [.. Active.SelectMany(static one => one.ActiveQuests ?? []).Concat(LeftOver).OrderByDescending(static quest => quest.Requirement.GetProgress())];

    private IEnumerable<EventQuest> LeftOver => _events
        .Where(one => !one.Value.IsActive && NewEventsCalendar.Events.Exists(run => run.Id == one.Key && run.IsFinished))
        .SelectMany(static one => one.Value.Quests ?? []).Where(static quest => quest.IsAbleToBeClaimed());

    public bool IsAnyPartyMilestoneEventActive() => Active.Any(static one => one.Config?.IsGuildPartyMilestoneRewardsActive == true);

    /// <summary>What the running event adds to a milestone of the guild party. They count from 1.</summary>
    public List<BackendItem>? GetActiveMilestoneEventRewardForIndex(int milestoneId) =>
        Active.FirstOrDefault(static one => one.Config?.IsGuildPartyMilestoneRewardsActive == true)?.Config?.EventGuildPartyMilestonesConfig?.Rewards is { } rewards
        && milestoneId >= 1 && milestoneId <= rewards.Count
            ? new BackendReward(rewards[milestoneId - 1]).Items
            : null;

    /// <param name="callback">Hears whether the server has accepted it.</param>
    public async void ClaimDailyQuestEventMilestone(int milestoneId, Action<bool>? callback)
    {
        var reply = await new DailyTaskMilestoneClaimedRequest(milestoneId).AskAsync();
        callback?.Invoke(reply is { Status: ResponseStatus.Ok });
    }

    internal void MakeEvents(EventsMainConfig config)
    {
        foreach (var old in _events.Values)
            old.Dispose();
        _events.Clear();
        foreach (var entry in config.Events)
            _events.Add(entry.Id, new Event(entry.Id, entry.EventConfig));
    }

    /// <summary>
    /// A game that stays open sees an event's next run, too: once the kept run is over and the calendar knows a later one, the event
    /// is made anew.
    /// </summary>
    internal void TakeCalendar(List<CalendarEventModel> calendar)
    {
        NewEventsCalendar.Refresh(calendar);
        foreach (var (id, old) in _events.ToArray())
        {
            if (old.CalendarEvent is not { IsFinished: true } || NewEventsCalendar.GetEvent(id) == null)
                continue;
            _events[id] = new Event(id, old.Data);
            old.Dispose();
        }
    }
}
