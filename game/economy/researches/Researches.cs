namespace TarvelLogic;

/// <summary>All researches, of which one runs at a time.</summary>
public sealed class Researches(List<ResearchModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<ResearchModel>>(models, dontWarnAboutMissingData)
{
    private readonly Dictionary<int, Research> _researches = new(new NonGenericIntComparer());
    private readonly List<Research> _list = [];
    private readonly List<Research> _ableToBeInvented = [];

    /// <summary>One that the authors have removed since holds up no other.</summary>
    public bool IsInventing => GetCurrentlyInvented() != null;

    public Research? GetById(int id) => _researches.GetValueOrDefault(id);

    /// <summary>In the order of their definition.</summary>
    public List<Research> GetAll() => _list;

    /// <summary>What can be researched now or runs already, the cheapest first. It is the same list at every call, filled anew.</summary>
    public List<Research> GetAbleToBeInvented()
    {
        _ableToBeInvented.Clear();
        foreach (var research in _list)
        {
            if (research.IsAbleToBeResearchedOrInProgress())
                _ableToBeInvented.Add(research);
        }

        _ableToBeInvented.Sort();
        return _ableToBeInvented;
    }

    /// <summary>The research in progress, if there is one.</summary>
    public Research? GetCurrentlyInvented() => GameManager.Iteration.CurrentResearch is { } current ? GetById(current.Key) : null;

    /// <summary>The one that gave the object its name and looks.</summary>
    public Research? GetLastResearchForIncomeObject(int incomeObjectID) =>
        GameManager.Iteration.LastResearchIdForIncomeObject(incomeObjectID) is > 0 and var id ? GetById(id) : null;

    public Research? GetByUnlockedSPecieId(int id) => _list.Find(research => research.SpecieIdToUnlock == id);

    public bool AreInvented(List<int>? ids)
    {
        if (ids is not { Count: > 0 } || GameManager.Iteration.CompletedResearches is not { } completed)
            return false;
        foreach (var id in ids)
        {
            if (!completed.Contains(id))
                return false;
        }

        return true;
    }

    public void EvaluateFinished() => GetCurrentlyInvented()?.EvaluateFinish();

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        _researches.Clear();
        _list.Clear();
        foreach (var model in Data)
        {
            var research = new Research(model);
            _researches[model.Id] = research;
            _list.Add(research);
        }

        foreach (var research in _list)
        {
            if (research.Id != 0 && research.TryGetRequiredResearch(out var required))
                GetById(required)?.InsertUnlockedResearch(research.Id);
        }
    }
}
