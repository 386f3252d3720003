/*
 * Carries one research from its start to its effects on the run. CurrentResearch in the run's data
 * notes the id and start time of the one in progress, and CompletedResearches the ids that are
 * done; the object itself keeps only the ids that follow it. Start pays Jules and writes the note,
 * and EvaluateFinish has to be called until the time is up, when it clears the note and calls
 * Complete. Gems and the VIP button set the start to 0 and take that same way, while a ticket
 * calls Complete directly and leaves the note alone.
 */
using System.Text;

namespace TarvelLogic;

/// <summary>A step of evolution that takes time and changes the rest of the run.</summary>
public class Research(ResearchModel? model, bool dontWarnAboutMissingData = false)
    : DataObject<ResearchModel>(model, dontWarnAboutMissingData), IComparable<Research>
{
    /// <summary>
    /// Filled from outside through InsertUnlockedResearch, in the order in which
    /// GetUnlockedResearchInfo lists them.
    /// </summary>
    private readonly List<int> _unlockedResearches = [];

    public int Id => Data.Id;

    public int IncomeObjectTargetId => Data.IncomeObjectTargetId;

    public double IncomeObjectMultiplier => Data.IncomeObjectMultiplier;

    public string IncomeObjectName => Data.IncomeObjectName;

    public string IncomeObjectDescription => Data.IncomeObjectDescription;

    public int GraphicId => Data.GraphicId;

    public int SpecieIdToUnlock => Data.SpecieIdToUnlock;

    public double InventionCost => Data.InventionCost;

    public double InventionTime => Data.InventionTime;

    public Requirements Requirements => Data.Requirements;

    public string Name => GameManager.Language.Get(Data.Name);

    public string Description => GameManager.Language.Get(Data.Description);

    /// <summary>Seconds that it takes this player.</summary>
    public double CalculatedInventionTime => Invention.GetTime(InventionTime);

    /// <summary>
    /// Without a list of completed ones the comparison with true gives false, so nothing counts as
    /// completed.
    /// </summary>
    public bool IsCompleted => GameManager.Iteration.CompletedResearches?.Contains(Id) == true;

    public bool IsInProgress => InProgress != null;

    /// <summary>The run's note of the research in progress, if it is this one.</summary>
    private Pair<int, double>? InProgress => GameManager.Iteration.Data?.CurrentResearch is { } current && current.Key == Id ? current : null;

    /// <summary>The cheapest comes first.</summary>
    public virtual int CompareTo(Research? other)
    {
        if (ReferenceEquals(this, other))
            return 0;
        // Null sorts first. Two researches of equal cost compare as 0, so a sorted set would keep
        // just one of them.
        return other == null ? 1 : InventionCost.CompareTo(other.InventionCost);
    }

    public virtual double SecondsLeft() => IsCompleted ? 0 : Invention.GetSecondsLeft(CalculatedInventionTime, InProgress);

    public float GetProgress() => IsInProgress ? Invention.GetProgress(CalculatedInventionTime, SecondsLeft()) : 0;

    public virtual bool InventCanBeStarted() =>
        !GameManager.Researches.IsInventing && IsAbleToBeResearched() && GameManager.Pocket.Jules.IsEnough(InventionCost);

    public bool Start()
    {
        if (!InventCanBeStarted())
            return false;
        GameManager.Pocket.Jules.Spend(InventionCost);
        GameManager.Iteration.Data.CurrentResearch = new Pair<int, double> { Key = Id, Value = Timer.Timestamp() };
        return true;
    }

    /// <summary>Gems for the time that is left.</summary>
    public long CurrentAccelerationCost() => IsCompleted ? 0 : Settings.GetCostForTime((int)SecondsLeft());

    public virtual bool CanBeAccelerated() =>
        Invention.IsFree || (IsInProgress && !IsCompleted && GameManager.Pocket.Premium.IsEnough(CurrentAccelerationCost()));

    /// <summary>Finishes it at once, for gems.</summary>
    public bool Accelerate()
    {
        // While IsFree holds, CanBeAccelerated is true even for what was not begun, hence the
        // first test.
        if (!IsInProgress || !CanBeAccelerated())
            return false;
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
        // The note's start moves back, but the research ends only with the next EvaluateFinish.
        if (result && !IsCompleted && InProgress is { } progress)
            progress.Value -= GameManager.Config.ResearchWatchAdSecondsValue;
    }

    public bool IsAbleToBeSkippedWithTicket() =>
        !IsCompleted && !IsInProgress && GameManager.Pocket.Jules.IsEnough(InventionCost) && Invention.IsShortEnoughForTicket(CalculatedInventionTime);

    /// <summary>A ticket does it at once, even while another research runs.</summary>
    public void InstantByTicket()
    {
        if (!IsAbleToBeSkippedWithTicket())
            return;
        GameManager.Pocket.Jules.Spend(InventionCost);
        Invention.SpendTicket();
        Complete();
    }

    /// <summary>Completes it when its time is up.</summary>
    public virtual void EvaluateFinish()
    {
        if (!IsInProgress || SecondsLeft() > 0)
            return;
        // Cleared before Complete, whose listeners may call this again: with the note still there,
        // SecondsLeft would be 0 for the completed research and its multiplier would count twice.
        GameManager.Iteration.Data.CurrentResearch = null;
        Complete();
    }

    /// <summary>The Jules are gone.</summary>
    public void CancelResearch()
    {
        if (IsInProgress)
            GameManager.Iteration.Data.CurrentResearch = null;
    }

    public bool IsAbleToBeResearched() => !IsInProgress && IsAbleToBeResearchedOrInProgress();

    public bool IsAbleToBeResearchedOrInProgress() => !IsCompleted && Requirements.IsUnlocked();

    /// <summary>The one research that comes before it.</summary>
    public bool TryGetRequiredResearch(out int id)
    {
        // A list of [7] gives 7 and true; an empty one and [7, 9] both give 0 and false, the
        // latter with an error in the log.
        var required = Requirements.RequiredResearches;
        if (required.Count > 1)
            Log.Error($"Research: {Name}, got more then one required research");
        id = required.Count == 1 ? required[0] : 0;
        return required.Count == 1;
    }

    public void InsertUnlockedResearch(int id)
    {
        if (!_unlockedResearches.Contains(id))
            _unlockedResearches.Add(id);
    }

    /// <summary>One line for each research that follows, as far as the player's level allows it; none when nothing follows.</summary>
    public string? GetUnlockedResearchInfo()
    {
        // Null means that nothing follows; when all that follow are above the player's level, the
        // text is empty instead.
        if (_unlockedResearches.Count == 0)
            return null;
        var text = new StringBuilder();
        foreach (var id in _unlockedResearches)
        {
            if (GameManager.Researches.GetById(id) is { } research && research.Requirements.IsMeetingMinimumLevelRequirement())
                text.Append(research.Name).Append('\n');
        }

        return text.ToString();
    }

    private void FinishNow()
    {
        if (InProgress is not { } progress)
            return;
        // With its start at 0 the time is up, and EvaluateFinish ends it as if it had run out.
        progress.Value = 0;
        EvaluateFinish();
    }

    private void Complete()
    {
        var run = GameManager.Iteration;
        // Comes first, so that IsCompleted is already true for the listeners below.
        run.CompletedResearches?.Add(Id);
        // An id of 0 or less means no target. One that isn't found is logged, and the rest goes on
        // without it.
        var target = IncomeObjectTargetId > 0 ? GameManager.IncomeObjects.GetById(IncomeObjectTargetId) : null;
        if (target == null && (IncomeObjectTargetId > 0 || Data.IncomeTargetWillBeAutomaticalyCreated))
            Log.Error($"Didn't find potential income object by id: {IncomeObjectTargetId}");
        if (Data.IncomeTargetWillBeAutomaticalyCreated && target != null)
        {
            run.AutomaticalyCreated?.Add(target.Id);
            run.LastCreationTimestamp?[target.Id] = Timer.Timestamp();
        }

        if (SpecieIdToUnlock != 0)
            GameManager.Player.UnlockSpecie(SpecieIdToUnlock);
        if (target != null)
        {
            // Multipliers stack on what is there: 2 and then 3 make 6. Below 1 they are ignored,
            // or a 0 would wipe out the modifier for good.
            if (IncomeObjectMultiplier >= 1)
                target.CurrentIncomeModifier *= IncomeObjectMultiplier;
            run.LastResearchForIncomeObjects?[target.Id] = Id;
        }

        // Raised after the run is changed, so listeners read the new state. One that throws keeps
        // the lines below from running.
        EventManager.OnResearchesStateChanged?.Invoke();
        EventManager.OnIncomeStateChanged?.Invoke();
        GameManager.Player.IncrementTaskProgress(TaskType.Research, 1);
        GameManager.Player.NumberOfResearches++;
        if (Data.IsStoperEnd)
            GameManager.Player.StopStopper();
    }
}
