namespace TarvelLogic;

/// <summary>A goal for a whole life. Reaching it is kept apart from taking its reward.</summary>
public sealed class Achievement(AchievementModel? model) : Quest(model), IComparable<Achievement>
{
    private const int LastStep = 3;

    /// <summary>Its name at the platform's games service.</summary>
    public string AchievementId => Model.AchievementID;

    public bool IsChained => Model.IsChained;

    public int StarsNumber => Model.StarsNumber;

    public override bool IsClaimed => GameManager.Player.IsAchievementClaimed(Id);

    /// <summary>There is nothing more to reach here.</summary>
    public bool IsMaxReached => IsClaimed && (!IsChained || StarsNumber == LastStep);

    /// <summary>The last step of a chain stays in sight.</summary>
    public override bool IsAbleToBeDisplayed => (StarsNumber == LastStep || !IsClaimed) && UnlockInfo.IsUnlocked();

    /// <summary>Once and for all, also if a big bang takes what was asked for.</summary>
    private protected override bool IsReached => GameManager.Player.IsAchievementUnlocked(Id) || base.IsReached;

    private AchievementModel Model => (AchievementModel)Data;

    public ReachedAmount Reached()
    {
        var reached = QuestRequirement.Reached();
        return IsDone ? reached with { Now = reached.Goal } : reached;
    }

    public override bool Claim()
    {
        if (!IsAbleToBeClaimed)
            return false;
        Reward.Claim(false, 1, false);
        GameManager.Player.ClaimAchievement(Id);
        GameManager.SaveSoon();
        EventManager.OnAchievementClaimed.Invoke();
        GameMaster.Analytics?.SendEvent("unlock_achievement", new Parameter("achievement_id", AchievementId));
        return true;
    }

    /// <summary>What can be claimed comes first, then what is nearest to its goal.</summary>
    public int CompareTo(Achievement? other)
    {
        if (other == null)
            return 1;
        var order = other.IsAbleToBeClaimed.CompareTo(IsAbleToBeClaimed);
        return order == 0 ? other.Reached().Share.CompareTo(Reached().Share) : order;
    }
}
