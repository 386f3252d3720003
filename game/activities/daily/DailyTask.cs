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

    /// <summary>What the player needs first, in a word or two; empty when he can do it, as whoever has begun can.</summary>
    public string GetObstacle()
    {
        if (GetProgress() > 0)
            return "";
        var backend = GameManager.Backend;
        var level = Type switch
        {
            TaskType.CraftItem => GameMaster.SceneManager.GetRequiredLevel(PopAbleType.Crafts),
            TaskType.StaminaUse or TaskType.MineDrops or TaskType.MineFloors => backend.NetworkConfiguration.HellMineUnlockLevel,
            TaskType.Donate or TaskType.DonateGuildParty => backend.NetworkConfiguration.GuildsUnlockLevelV2,
            _ => 0,
        };
        if (Player.GetCurrentLevel() < level)
            return GameManager.Language.Get("DAILY_TASKS_NEED_LEVEL", level);
        return Type switch
        {
            TaskType.Donate or TaskType.DonateGuildParty when !backend.Guilds.IsInGuild => GameManager.Language.Get("DAILY_TASKS_NEED_GUILD"),
            TaskType.BlessFriend or TaskType.SendGift when backend.Friends.CurrentFriendsCount() == 0 => GameManager.Language.Get("DAILY_TASKS_NEED_FRIENDS"),
            _ => "",
        };
    }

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

    /// <summary>What can be claimed comes first, then what is nearly done; last what he can't do yet.</summary>
    public int CompareTo(DailyTask? other)
    {
        if (ReferenceEquals(this, other))
            return 0;
        if (other == null)
            return 1;
        var byClaim = other.IsAbleToBeClaimed().CompareTo(IsAbleToBeClaimed());
        var byObstacle = (GetObstacle().Length > 0).CompareTo(other.GetObstacle().Length > 0);
        var byProgress = other.GetProgress().CompareTo(GetProgress());
        return byClaim != 0 ? byClaim : byObstacle != 0 ? byObstacle : byProgress != 0 ? byProgress : Id.CompareTo(other.Id);
    }
}
