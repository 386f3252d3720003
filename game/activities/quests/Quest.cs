namespace TarvelLogic;

/// <summary>Something to do, with a reward. Ordinary quests come back in every run; golden ones are done once in a life.</summary>
public class Quest(QuestModel? model) : DataObject<QuestModel>(model), IComparable<Quest>
{
    public int Id => Data.Id;

    public bool IsGolden => Data.IsGolden;

    /// <summary>Empty when it has none.</summary>
    public string Graphic => Data.Graphic;

    /// <summary>Key of its name.</summary>
    public string Name => Data.Name;

    public string Description => Data.Description;

    public Requirements QuestRequirement => Data.QuestRequirement;

    public Requirements UnlockInfo => Data.UnlockInfo;

    public Reward Reward => field ??= Reward.FromRewardModel(Data.NewReward);

    /// <summary>Who asks for it; nobody for an ordinary quest.</summary>
    public NpcSetting? Npc => IsGolden ? field ??= NpcsBehaviour.Instance?.GetSettingById(Data.NpcId) : null;

    /// <summary>Only golden quests are announced.</summary>
    public bool IsSeen => !IsGolden || GameManager.Player.SeenGoldenQuests?.Contains(Id) == true;

    public virtual bool IsClaimed =>
        (IsGolden ? GameManager.Player.ClaimedGoldenQuests : GameManager.Iteration.ClaimedQuests)?.Contains(Id) == true;

    public bool IsAbleToBeClaimed => !IsClaimed && IsReached;

    /// <summary>What is done already is listed, even if nobody has asked for it yet.</summary>
    public virtual bool IsAbleToBeDisplayed => !IsClaimed && (IsReached || UnlockInfo.IsUnlocked());

    /// <summary>A big bang takes what was reached for it: the next run has to begin anew.</summary>
    public bool EndsWithRun =>
        !IsGolden || QuestRequirement is { MinimumAge: not AgeType.Unknown } or { RequiredResearches.Count: > 0 } or { RequiredIncomeObjects.Count: > 0 };

    public bool IsDone => IsClaimed || IsReached;

    private protected virtual bool IsReached => QuestRequirement.IsUnlocked();

    public string GetTranslatedName() => GameManager.Language.Get(Name);

    public string GetTranslatedDescription() => GameManager.Language.Get(Description);

    public void MarkAsSeen()
    {
        if (IsSeen)
            return;
        (GameManager.Player.SeenGoldenQuests ??= []).Add(Id);
        EventManager.OnQuestMarkedAsSeen.Invoke();
    }

    /// <returns>False when there is nothing to claim.</returns>
    public virtual bool Claim()
    {
        if (!IsAbleToBeClaimed)
            return false;
        Reward.Claim(false, 1, false);
        if (IsGolden)
            (GameManager.Player.ClaimedGoldenQuests ??= []).Add(Id);
        else if (GameManager.Iteration.ClaimedQuests is { } claimed)
            claimed.Add(Id);
        else
            Log.Error("Claimed Quests are null");
        GameManager.SaveSoon();
        GameManager.Player.QuestFinished();
        return true;
    }

    /// <summary>What can be claimed comes first, then what somebody asks for.</summary>
    public int CompareTo(Quest? other)
    {
        if (other == null)
            return 1;
        if (other == this)
            return 0;
        var order = other.IsAbleToBeClaimed.CompareTo(IsAbleToBeClaimed);
        if (order == 0)
            order = other.IsGolden.CompareTo(IsGolden);
        return order == 0 ? Id.CompareTo(other.Id) : order;
    }
}
