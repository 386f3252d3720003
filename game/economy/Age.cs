/*
 * Takes one eon from its start to its reward. The only state of progress is the run's note
 * CurrentAge, an id and a start time; time left, progress and gem price are read off it. Start
 * pays Jules and writes the note, and EvaluateFinish must be called again and again, since no
 * timer here ends the eon. Gems and the VIP button set the start to 0 and let EvaluateFinish end
 * it, while a ticket goes straight to Complete, which sets the age, tells listeners and claims the
 * reward.
 */
namespace TarvelLogic;

/// <summary>An eon. Processing it takes Jules and time and brings the whole world one step further.</summary>
public sealed class Age(AgeModel? model, bool dontWarnAboutMissingData = false) : DataObject<AgeModel>(model, dontWarnAboutMissingData)
{
    /// <summary>
    /// Built on first read and dropped by OnDataRefreshed, or a new model would still give the old
    /// reward.
    /// </summary>
    private Reward? _reward;

    public int Id => Data.Id;

    public AgeType Type => Data.Type;

    public double InventionCost => Data.InventionCost;

    public double InventionTime => Data.InventionTime;

    public Requirements Requirements => Data.Requirements;

    public string Name => GameManager.Language.Get(Data.Name);

    public string Description => GameManager.Language.Get(Data.Description);

    public Reward Reward => _reward ??= Reward.FromRewardModel(Data.NewReward);

    /// <summary>Seconds that it takes this player.</summary>
    public double CalculatedInventionTime => Invention.GetTime(InventionTime);

    /// <summary>
    /// The run holds one age, so reaching it completes the earlier eons too: at age 3, those of
    /// type 1 to 3 are completed.
    /// </summary>
    public bool IsCompleted => GameManager.Ages.CurrentAge() >= Type;

    public bool IsInProgress => InProgress != null;

    public bool IsAnyEonInProgress => GameManager.Iteration.Data?.CurrentAge != null;

    /// <summary>It is announced, and comes with a later version of the game.</summary>
    private bool IsComingSoon => Type == GameManager.Config.CurrentLastAgeType;

    /// <summary>The run's note of the eon in progress, if it is this one.</summary>
    private Pair<int, double>? InProgress => GameManager.Iteration.Data?.CurrentAge is { } current && current.Key == Id ? current : null;

    public double SecondsLeft() => IsCompleted ? 0 : Invention.GetSecondsLeft(CalculatedInventionTime, InProgress);

    public float GetProgress() => IsInProgress ? Invention.GetProgress(CalculatedInventionTime, SecondsLeft()) : 0;

    /// <summary>What it costs this player in Jules.</summary>
    public double GetInventionCost()
    {
        // A local copy, because the skills change it by reference; the model keeps its base price.
        var cost = InventionCost;
        GameManager.Skills.AddModifier(ref cost, SkillType.AeonProcessCostModifier);
        return cost;
    }

    public bool InventCanBeStarted() =>
        !IsAnyEonInProgress && !IsComingSoon && IsAbleToBeResearched() && GameManager.Pocket.Jules.IsEnough(GetInventionCost());

    public bool Start()
    {
        if (!InventCanBeStarted())
            return false;
        GameManager.Pocket.Jules.Spend(GetInventionCost());
        GameManager.Iteration.Data.CurrentAge = new Pair<int, double> { Key = Id, Value = Timer.Timestamp() };
        return true;
    }

    /// <summary>Gems for the time that is left.</summary>
    public long CurrentAccelerationCost() => IsCompleted ? 0 : Settings.GetCostForTime((int)SecondsLeft());

    public bool CanBeAccelerated() =>
        Invention.IsFree
        || (IsInProgress && !IsCompleted && !IsComingSoon && Requirements.IsUnlocked() && GameManager.Pocket.Premium.IsEnough(CurrentAccelerationCost()));

    /// <summary>Finishes it at once, for gems.</summary>
    public bool Accelerate()
    {
        // Asks IsInProgress itself, since CanBeAccelerated is true for any eon while IsFree holds.
        if (!IsInProgress || !CanBeAccelerated())
            return false;
        // The price must be read before FinishNow: once the eon is completed, it is 0.
        if (!Invention.IsFree)
            GameManager.Pocket.Premium.Spend(CurrentAccelerationCost());
        FinishNow();
        return true;
    }

    public void AccelerateByVipButton()
    {
        if (IsInProgress)
            FinishNow();
    }

    public void AdWasViewed(bool result)
    {
        // A start moved back shortens the wait: with 300 seconds, from 1000 to 700. Pair must be a
        // reference type, or only a copy would change.
        if (result && !IsCompleted && InProgress is { } progress)
            progress.Value -= GameManager.Config.ResearchWatchAdSecondsValue;
    }

    public bool IsAbleToBeResearched() => !IsCompleted && !IsInProgress && Requirements.IsUnlocked();

    /// <summary>
    /// IsAnyEonInProgress is left out, so a ticket also works while another eon runs.
    /// </summary>
    public bool IsAbleToBeSkippedWithTicket() =>
        !IsCompleted
        && !IsInProgress
        && !IsComingSoon
        && GameManager.Pocket.Jules.IsEnough(GetInventionCost())
        && Invention.IsShortEnoughForTicket(CalculatedInventionTime);

    public void InstantByTicket()
    {
        if (!IsAbleToBeSkippedWithTicket())
            return;
        GameManager.Pocket.Jules.Spend(GetInventionCost());
        Invention.SpendTicket();
        Complete();
    }

    /// <summary>Lets the eon begin when its time has come.</summary>
    public void EvaluateFinish()
    {
        if (!IsCompleted && IsInProgress && SecondsLeft() <= 0)
            Complete();
    }

    protected override void OnDataRefreshed() => _reward = null;

    private void FinishNow()
    {
        if (InProgress is not { } progress)
            return;
        progress.Value = 0;
        EvaluateFinish();
    }

    private void Complete()
    {
        // Comes first, so that the listeners below already find the new age.
        GameManager.Ages.SetAge(Type);
        EventManager.OnResearchesStateChanged?.Invoke();
        EventManager.OnAgeStateChanged?.Invoke();
        GameManager.Player.IncrementTaskProgress(TaskType.ProcessAeon, 1);
        // After a ticket the note may belong to another eon, which goes on.
        if (IsInProgress)
            GameManager.Iteration.Data.CurrentAge = null;
        GameMaster.Analytics?.SendEvent($"Eon_{(int)Type}");
        // The presentation of the eon shows what it brought.
        Reward.Claim(false, 1, true);
    }
}
