using System.Text;

namespace TarvelLogic;

/// <summary>A step of evolution that takes time and changes the rest of the run.</summary>
public class Research(ResearchModel? model, bool dontWarnAboutMissingData = false)
    : Invention<ResearchModel>(model, dontWarnAboutMissingData), IComparable<Research>
{
    private readonly List<int> _unlockedResearches = [];

    public int IncomeObjectTargetId => Data.IncomeObjectTargetId;

    public double IncomeObjectMultiplier => Data.IncomeObjectMultiplier;

    public string IncomeObjectName => Data.IncomeObjectName;

    public string IncomeObjectDescription => Data.IncomeObjectDescription;

    public int GraphicId => Data.GraphicId;

    public int SpecieIdToUnlock => Data.SpecieIdToUnlock;

    /// <summary>A species stays found: no later run has to look for it again.</summary>
    public override bool IsCompleted => GameManager.Iteration.CompletedResearches?.Contains(Id) == true
        || (SpecieIdToUnlock != 0 && GameManager.PlayerOrNone?.UnlockedSpecies?.Contains(SpecieIdToUnlock) == true);

    public override bool IsWorthVideo => SecondsLeft() >= GameManager.Config.MinimumSecondsForAd;

    protected override Pair<int, double>? Running
    {
        get => GameManager.Researches.IsInventing ? GameManager.Iteration.Data.CurrentResearch : null;
        set => GameManager.Iteration.Data.CurrentResearch = value;
    }

    /// <summary>The cheapest comes first.</summary>
    public virtual int CompareTo(Research? other)
    {
        if (ReferenceEquals(this, other))
            return 0;
        return other == null ? 1 : InventionCost.CompareTo(other.InventionCost);
    }

    /// <summary>The Jules are gone.</summary>
    public void CancelResearch()
    {
        if (IsInProgress)
            Running = null;
    }

    public bool IsAbleToBeResearchedOrInProgress() => !IsCompleted && Requirements.IsUnlocked();

    /// <summary>The one research that comes before it.</summary>
    public bool TryGetRequiredResearch(out int id)
    {
        var required = Requirements.RequiredResearches;
        if (required.Count > 1)
            Log.Error($"Research: {Name}, got more then one required research");
        id = required.Count == 1 ? required[0] : 0;
        return required.Count == 1;
    }

    /// <summary>While it isn't in the list yet, also the one there with which the way to it begins.</summary>
    public string NameWithWay()
    {
        var first = this;
        while (first.Requirements.RequiredResearches?.Select(GameManager.Researches.GetById).FirstOrDefault(static before => before is { IsCompleted: false }) is { } before)
            first = before;
        return first == this || IsCompleted ? Name : $"{first.Name} › {Name}";
    }

    public void InsertUnlockedResearch(int id)
    {
        if (!_unlockedResearches.Contains(id))
            _unlockedResearches.Add(id);
    }

    /// <summary>One line for each research that follows, as far as the player's level allows it; none when nothing follows.</summary>
    public string? GetUnlockedResearchInfo()
    {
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

    protected override void Complete()
    {
        var run = GameManager.Iteration;
        run.CompletedResearches?.Add(Id);
        if (IsInProgress)
            Running = null;
        var target = IncomeObjectTargetId > 0 ? GameManager.IncomeObjects.GetById(IncomeObjectTargetId) : null;
        if (target == null && (IncomeObjectTargetId > 0 || Data.IncomeTargetWillBeAutomaticalyCreated))
            Log.Error($"Didn't find potential income object by id: {IncomeObjectTargetId}");
        if (Data.IncomeTargetWillBeAutomaticalyCreated && target != null)
        {
            run.AutomaticalyCreated?.Add(target.Id);
            run.LastCreationTimestamp?[target.Id] = Timer.Timestamp();
        }

        var hasBroughtSomebody = SpecieIdToUnlock != 0 && GameManager.Player.UnlockedSpecies?.Contains(SpecieIdToUnlock) != true;
        if (SpecieIdToUnlock != 0)
            GameManager.Player.UnlockSpecie(SpecieIdToUnlock);
        if (target != null)
        {
            if (IncomeObjectMultiplier >= 1)
                target.CurrentIncomeModifier *= IncomeObjectMultiplier;
            if (IncomeObjectName.Length > 0)
                run.SetAsLastResearchForIncomeObject(target.Id, Id);
        }

        EventManager.OnResearchesStateChanged.Invoke();
        EventManager.OnIncomeStateChanged.Invoke();
        GameManager.Player.IncrementTaskProgress(TaskType.Research, 1);
        GameManager.Player.NumberOfResearches++;
        if (Data.IsStoperEnd)
            GameManager.Player.StopStopper();
        // What was finished while the player was away makes no noise when he comes, and somebody new has a sound of his own.
        if (GameManager.IsPlaying && !hasBroughtSomebody)
            AudioManagerBehaviour.PlayResearch();
    }
}
