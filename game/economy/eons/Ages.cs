namespace TarvelLogic;

/// <summary>The eons, and how far the run has come in them.</summary>
public sealed class Ages(List<AgeModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<AgeModel>>(models, dontWarnAboutMissingData)
{
    internal const string ShownAgeKey = "shown_age_type";

    private readonly List<Age> _list = [];
    private readonly Dictionary<int, Age> _ages = [];
    private readonly Dictionary<AgeType, Age> _agesByType = [];

    public AgeType CurrentAge() => GameManager.Iteration.CurrentAgeType;

    public Age? GetByType(AgeType type) => _agesByType.GetValueOrDefault(type);

    public Age? GetCurrent() => GetByType(CurrentAge());

    /// <summary>None after the last one.</summary>
    public Age? GetNextAge() => CurrentAge() >= AgeType.QuaternaryHolocene ? null : GetByType(CurrentAge() + 1);

    public List<Age> GetAll() => [.. _list];

    /// <summary>The eon that is being processed, if there is one.</summary>
    public Age? GetAgeInProgress() => GameManager.Iteration.CurrentEon is { } current ? _ages.GetValueOrDefault(current.Key) : null;

    /// <summary>A run never goes back.</summary>
    public void SetAge(AgeType type)
    {
        if (GameManager.Iteration.Data is { } run && run.CurrentAgeType < type)
            run.CurrentAgeType = type;
    }

    public void EvaluateAges() => GetAgeInProgress()?.EvaluateFinish();

    /// <summary>The last eon that was presented to the player.</summary>
    public AgeType GetLastShownAgeType() => (AgeType)GameManager.PlayerData.Load(ShownAgeKey, (int)CurrentAge());

    public void SaveCurrentAgeAsShown() => GameManager.PlayerData.Save((int)CurrentAge(), ShownAgeKey);

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        _list.Clear();
        _ages.Clear();
        _agesByType.Clear();
        foreach (var model in Data)
        {
            var age = new Age(model);
            _list.Add(age);
            _ages[model.Id] = age;
            _agesByType[model.Type] = age;
        }
    }
}
