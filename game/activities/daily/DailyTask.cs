namespace TarvelLogic;

/// <summary>One small goal of the day. It is done when the player has done enough of what it counts.</summary>
public class DailyTask(DailyTaskModel? model) : DataObject<DailyTaskModel>(model), IComparable<DailyTask>
{
    /// <summary>Sums of parts may miss the whole by a hair.</summary>
    private const float Tolerance = 0.001f;

    public int Id => Data.Id;

    public int ReqValue => Data.ReqValue;

    public TaskType Type => Data.Type;

    public int DailyPoints => Data.DailyPoints;

    public Dictionary<int, double>? Reward => Data.Reward;

    public bool IsClaimed => Player.ClaimedDailyTasks?.Contains(Id) == true;

    private static Player Player => GameManager.Player;

    public double GetProgressAmount() => IsClaimed ? ReqValue : Player.DailyTasksProgress?.GetValueOrDefault(Type) ?? 0;

    public float GetProgress() => IsClaimed || ReqValue == 0 ? 1 : (float)Math.Clamp(GetProgressAmount() / ReqValue, 0, 1);

    public bool IsAbleToBeClaimed() => !IsClaimed && GetProgress() > 1 - Tolerance;

    public string GetName() => GameManager.Settings.GetTaskName(Type);

    public string GetDescription() => GameManager.Settings.GetTaskDescription(Type, ReqValue);

    public Reward GetReward() => new() { ItemIdsAmount = Reward ?? [] };

    /// <summary>Its points raise the day's score; things come only out of the chests.</summary>
    public bool Claim(bool isSkipped)
    {
        if (IsClaimed)
            return false;
        GameManager.DailyTasks.RegisterFinishedTask(this);
        GameManager.SaveSoon();
        EventManager.DailyTaskStateChanged.Invoke(Type);
        EventManager.OnDailyTaskClaimed.Invoke();
        new DailyTaskClaimedRequest(static _ => Log.Info("Daily task claim progress succesfuly reported.")).Send();
        return true;
    }

    public bool SkipForGems()
    {
        var (price, gems) = (GameManager.Config.PremiumCostOfDailyTaskSkip, GameManager.Pocket.Premium);
        if (IsClaimed || !gems.IsEnough(price))
            return false;
        gems.Spend(price);
        return Claim(isSkipped: true);
    }

    /// <summary>What can be claimed comes first, then what is nearly done.</summary>
    public int CompareTo(DailyTask? other)
    {
        if (ReferenceEquals(this, other))
            return 0;
        if (other == null)
            return 1;
        var byClaim = other.IsAbleToBeClaimed().CompareTo(IsAbleToBeClaimed());
        var byProgress = other.GetProgress().CompareTo(GetProgress());
        return byClaim != 0 ? byClaim : byProgress != 0 ? byProgress : Id.CompareTo(other.Id);
    }
}
