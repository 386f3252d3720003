using System.Globalization;
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>The tasks of the day with their chests. With each day all begins anew but the pins.</summary>
public sealed class DailyTasks : DataContainer<DailyTasksModel>
{
    private List<DailyTask> _tasks = [];
    private List<DailyMilestone>? _milestones;
    private bool _isClaiming;

    /// <summary>As long as an event collects the chests, it has to hear of each.</summary>
    public bool IsEventRewardCollectingActive => GameManager.Backend.NewEvents.IsCollectingDailyMilestones;

    /// <summary>The day's score as the bar counts it: never nothing, so that its beginning can be seen.</summary>
    public int Progress => _tasks.Count == 0 ? 1 : Math.Max(1, GetCollectedDailyPoints());

    private static Player Player => GameManager.Player;

    public void InitializeDailyTasks(GameSave? save)
    {
        _tasks = [];
        if (save == null)
        {
            Log.Info("Given daily tasks are null");
            return;
        }

        Refresh(new DailyTasksModel { DailyTaskModels = save.DailyTasks, Milestones = save.DailyMilestones });
        // Before the tick lets anything finish: what ends with the first tick of a day counts for that day.
        EventManager.Loop -= Update;
        EventManager.Loop.AddFirst(Update);
    }

    public List<DailyTask> GetAll() => _tasks;

    public List<DailyTask> GetAllTasksForDisplay() => _tasks.FindAll(static task => !task.IsClaimed);

    public List<DailyTask> GetPinnedTasksForDisplay() => _tasks.FindAll(static task => !task.IsClaimed && Player.GetPinnedDailyTasks().Contains(task.Id));

    public List<DailyMilestone> GetMilestones() => _milestones ?? [];

    public int GetCollectedDailyPoints()
    {
        var sum = 0;
        foreach (var task in _tasks)
            sum += task.IsClaimed ? task.DailyPoints : 0;
        return sum;
    }

    public int GetTotalTasksCount() => _tasks.Count;

    public int GetClaimedTasksCount() => _tasks.Count(static task => task.IsClaimed);

    public bool IsAnyDailyTaskAbleToBeClaimed() => _tasks.Exists(static task => task.IsAbleToBeClaimed());

    public bool IsMilestoneReached(int milestoneId)
    {
        if (_milestones == null)
        {
            Log.Warning("milestones are null");
            return false;
        }

        var score = GetCollectedDailyPoints();
        return _milestones.Exists(milestone => milestone.Id == milestoneId && milestone.RequiredScore <= score);
    }

    public bool IsMilestoneClaimed(int milestoneId) => Player.GetClaimedDailyMilestones().Contains(milestoneId);

    public bool IsMilestoneAbleToBeClaimed(int milestoneId) => IsMilestoneReached(milestoneId) && !IsMilestoneClaimed(milestoneId);

    public bool IsAnyMilestoneAbleToBeClaimed() => GetMilestones().Exists(milestone => IsMilestoneAbleToBeClaimed(milestone.Id));

    public void RegisterFinishedTask(DailyTask task) => (Player.ClaimedDailyTasks ??= []).Add(task.Id);

    /// <summary>The caller knows that it can be claimed.</summary>
    public void ClaimMilestone(int milestoneId)
    {
        if (_isClaiming)
            return;
        if (!IsEventRewardCollectingActive)
        {
            Open(milestoneId, isOfToday: true);
            Announce(milestoneId);
            return;
        }

        _isClaiming = true;
        InputBlocker.Block();
        GameManager.Backend.NewEvents.ClaimDailyQuestEventMilestone(milestoneId, isClaimed =>
        {
            InputBlocker.Unblock();
            _isClaiming = false;
            // What is in it was booked together with the answer, see DailyFeature.
            if (isClaimed)
                Announce(milestoneId);
        });
    }

    public void Reset()
    {
        var player = Player;
        player.DailyTasksProgress = null;
        player.ClaimedDailyTasks = null;
        player.ClaimedDailyMilestones = null;
        player.DailyTasksClaimed = false;
        EventManager.DailyTaskChanged.Invoke();
    }

    /// <summary>Each try to open a chest of these tasks is the same call, so that it opens once.</summary>
    internal static string CallFor(int milestoneId) =>
        string.Create(CultureInfo.InvariantCulture, $"daily-chest-{milestoneId}-{Player.LastDailyTasksReset:0}");

    /// <summary>Gives what is in a chest and notes it, in one step of the game, so that a save holds both or neither.</summary>
    /// <param name="isOfToday">An answer may come after midnight. It brings yesterday's chest and leaves today's shut.</param>
    internal void Open(int milestoneId, bool isOfToday)
    {
        if (isOfToday && !Player.GetClaimedDailyMilestones().Add(milestoneId))
            return;
        foreach (var milestone in GetMilestones().FindAll(milestone => milestone.Id == milestoneId))
        {
            foreach (var item in milestone.Reward.GetItems() ?? [])
                Reward.ClaimItem(item, 1, silent: true);
        }

        GameManager.SaveSoon();
        EventManager.DailyTaskChanged.Invoke();
    }

    protected override void OnDataRefreshed()
    {
        _tasks = DataObject<DailyTaskModel>.GetList(Data.DailyTaskModels, static model => new DailyTask(model));
        _milestones = Data.Milestones == null ? null : DataObject<MilestoneModel>.GetList(Data.Milestones, static model => new DailyMilestone(model));
    }

    private void Announce(int milestoneId)
    {
        foreach (var milestone in GetMilestones().FindAll(milestone => milestone.Id == milestoneId))
        {
            foreach (var item in milestone.Reward.GetItems()?.OfType<Item>() ?? [])
                EventManager.OnItemClaimed.Invoke(item, item.Amount);
        }
    }

    /// <summary>A day's tasks come once, whatever the clock does: <see cref="OnceADay"/>.</summary>
    private void Update()
    {
        var (player, today) = (Player, Timer.DayTimestamp());
        player.ClockBehindSince = OnceADay.BehindSince(player.LastDailyTasksReset, player.ClockBehindSince, today);
        if (!OnceADay.IsOpen(player.LastDailyTasksReset, player.ClockBehindSince, today))
            return;
        (player.LastDailyTasksReset, player.ClockBehindSince) = (OnceADay.NoonOf(today), 0);
        Reset();
        GameManager.SaveSoon();
    }
}
