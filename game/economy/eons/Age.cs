namespace TarvelLogic;

/// <summary>An eon. Processing it takes Jules and time and brings the whole world one step further.</summary>
public sealed class Age(AgeModel? model, bool dontWarnAboutMissingData = false) : Invention<AgeModel>(model, dontWarnAboutMissingData)
{
    private Reward? _reward;

    public AgeType Type => Data.Type;

    public Reward Reward => _reward ??= Reward.FromRewardModel(Data.NewReward);

    public override bool IsCompleted => GameManager.Ages.CurrentAge() >= Type;

    /// <summary>It is announced, and comes with a later version of the game.</summary>
    public bool IsComingSoon => Type == GameManager.Config.CurrentLastAgeType;

    public bool IsAnyEonInProgress => Running != null;

    protected override Pair<int, double>? Running
    {
        get => GameManager.Ages.GetAgeInProgress() == null ? null : GameManager.Iteration.Data.CurrentAge;
        set => GameManager.Iteration.Data.CurrentAge = value;
    }

    protected override double Price => GetInventionCost();

    /// <summary>What it costs this player in Jules.</summary>
    public double GetInventionCost()
    {
        var cost = InventionCost;
        GameManager.Skills.AddModifier(ref cost, SkillType.AeonProcessCostModifier);
        return cost;
    }

    public override bool InventCanBeStarted() => !IsComingSoon && base.InventCanBeStarted();

    public override bool CanBeAccelerated() => IsFree || (!IsComingSoon && Requirements.IsUnlocked() && base.CanBeAccelerated());

    public override bool IsAbleToBeSkippedWithTicket() => !IsComingSoon && base.IsAbleToBeSkippedWithTicket();

    protected override void OnDataRefreshed() => _reward = null;

    protected override void Complete()
    {
        // First all that is saved: whatever fails over the news, the next eon can begin and the reward is there.
        if (IsInProgress)
            Running = null;
        GameManager.Ages.SetAge(Type);
        // The presentation of the eon shows what it brought.
        Reward.Claim(false, 1, true);
        EventManager.OnResearchesStateChanged.Invoke();
        EventManager.OnAgeStateChanged.Invoke();
        GameManager.Player.IncrementTaskProgress(TaskType.ProcessAeon, 1);
        GameMaster.Analytics?.SendEvent($"Eon_{(int)Type}");
    }
}
