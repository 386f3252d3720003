namespace TarvelLogic;

/// <summary>What takes Jules and time to come about: a research or an eon. Both run by the same rules, one of each kind at a time.</summary>
public abstract class Invention<TModel>(TModel? model, bool dontWarnAboutMissingData) : DataObject<TModel>(model, dontWarnAboutMissingData), ITakesTime
    where TModel : ResearchModel
{
    private const double ShortestTime = 2;
    private const double LongestTimeForTicket = 5;
    private const double AlmostDone = 0.001;

    public int Id => Data.Id;

    public double InventionCost => Data.InventionCost;

    public double InventionTime => Data.InventionTime;

    public Requirements Requirements => Data.Requirements;

    public string Name => GameManager.Language.Get(Data.Name);

    public string Description => GameManager.Language.Get(Data.Description);

    /// <summary>Seconds that it takes this player.</summary>
    public double CalculatedInventionTime
    {
        get
        {
            var seconds = InventionTime;
            GameManager.Skills.AddModifier(ref seconds, SkillType.ResearchTimeModifier);
            return Math.Max(seconds, ShortestTime);
        }
    }

    public abstract bool IsCompleted { get; }

    public bool IsInProgress => InProgress != null;

    public bool IsRunning => IsInProgress && !IsCompleted;

    public virtual bool IsWorthVideo => true;

    /// <summary>The run's note of what of this kind is in progress: its id and when it began.</summary>
    protected abstract Pair<int, double>? Running { get; set; }

    /// <summary>What it costs this player in Jules.</summary>
    protected virtual double Price => InventionCost;

    /// <summary>While the first story runs, nothing that takes time costs gems.</summary>
    protected static bool IsFree => !GameManager.StoryLine.IsBaseStoryCompleted;

    private Pair<int, double>? InProgress => Running is { } running && running.Key == Id ? running : null;

    public virtual double SecondsLeft()
    {
        if (IsCompleted)
            return 0;
        return InProgress is { } started ? Timer.GetSecondsLeft(started.Value + CalculatedInventionTime, false) : CalculatedInventionTime;
    }

    /// <summary>Its time was up within the last second.</summary>
    internal bool HasJustEnded => InProgress is { } started && Timer.Timestamp() - started.Value - CalculatedInventionTime is >= 0 and < 1;

    public float GetProgress()
    {
        if (!IsInProgress)
            return 0;
        var (time, left) = (CalculatedInventionTime, SecondsLeft());
        return left < AlmostDone ? 1 : (float)((time - left) / time);
    }

    public virtual bool InventCanBeStarted() => Running == null && IsAbleToBeResearched() && GameManager.Pocket.Jules.IsEnough(Price);

    public bool Start()
    {
        if (!InventCanBeStarted())
            return false;
        GameManager.Pocket.Jules.Spend(Price);
        Running = new Pair<int, double> { Key = Id, Value = Timer.Timestamp() };
        GameManager.SaveSoon();
        return true;
    }

    /// <summary>Gems for the time that is left.</summary>
    public long CurrentAccelerationCost() => IsCompleted ? 0 : Settings.GetCostForTime((int)SecondsLeft());

    public virtual bool CanBeAccelerated() =>
        IsFree || (IsInProgress && !IsCompleted && GameManager.Pocket.Premium.IsEnough(CurrentAccelerationCost()));

    /// <summary>Finishes it at once, for gems.</summary>
    public bool Accelerate()
    {
        if (!IsInProgress || !CanBeAccelerated())
            return false;
        if (!IsFree)
            GameManager.Pocket.Premium.Spend(CurrentAccelerationCost());
        FinishNow();
        return true;
    }

    public void AccelerateByVipButton() => FinishNow();

    public void AdWasViewed(bool result)
    {
        if (result && !IsCompleted && InProgress is { } started)
        {
            started.Value -= GameManager.Config.ResearchWatchAdSecondsValue;
            GameManager.SaveSoon();
        }
    }

    public bool IsAbleToBeResearched() => !IsCompleted && !IsInProgress && Requirements.IsUnlocked();

    /// <summary>Tickets finish only what is quickly done anyway.</summary>
    public virtual bool IsAbleToBeSkippedWithTicket() =>
        !IsCompleted
        && !IsInProgress
        && CalculatedInventionTime < LongestTimeForTicket
        && GameManager.Pocket.Jules.IsEnough(Price)
        && GameManager.Player.GetInventory().IsEnough(GameManager.Config.TicketItemId, 1);

    /// <summary>A ticket does it at once, even while another one runs.</summary>
    public void InstantByTicket()
    {
        if (!IsAbleToBeSkippedWithTicket())
            return;
        GameManager.Pocket.Jules.Spend(Price);
        GameManager.Player.GetInventory().Spend(GameManager.Config.TicketItemId, 1);
        Complete();
        GameManager.SaveSoon();
    }

    /// <summary>Completes it when its time is up, or when a save says that it was reached and still goes on.</summary>
    public void EvaluateFinish()
    {
        if (InProgress is not { } started)
            return;
        // After the clock was set back it would go on for as long as that, and an eon can't be cancelled: so it begins anew.
        if (started.Value > Timer.Timestamp())
        {
            started.Value = Timer.Timestamp();
            GameManager.SaveSoon();
        }

        if (SecondsLeft() > 0)
            return;
        // First, since a listener may fail. It is saved once the frame is over.
        GameManager.SaveSoon();
        Complete();
    }

    /// <summary>Brings all that it was done for, and leaves the run free for the next one.</summary>
    protected abstract void Complete();

    private void FinishNow()
    {
        if (InProgress is not { } started)
            return;
        started.Value = 0;
        EvaluateFinish();
    }
}
