namespace Tarvello;

/// <summary>The current run. Its collections come into being when they are first asked for; without a run there are none.</summary>
public sealed class Iteration(IterationData? data, bool dontWarnAboutMissingData) : DataObject<IterationData>(data, dontWarnAboutMissingData)
{
    public double Jules => Data?.JulesNew ?? 0;

    public double Watts => Data?.WattsNew ?? 0;

    public double StartTs => Data?.StartTs ?? 0;

    /// <summary>0 until the last research has stopped the watch.</summary>
    public double FinishTs => Data?.FinishTs ?? 0;

    public AgeType CurrentAgeType => Data?.CurrentAgeType ?? AgeType.Archean;

    /// <summary>What is being researched, and since when.</summary>
    public Pair<int, double>? CurrentResearch => Data?.CurrentResearch;

    /// <summary>The eon that is being processed, and since when.</summary>
    public Pair<int, double>? CurrentEon => Data?.CurrentAge;

    public HashSet<int>? CompletedResearches => Data == null ? null : Data.CompletedResearches ??= [];

    public HashSet<int>? ClaimedQuests => Data == null ? null : Data.ClaimedQuests ??= [];

    /// <summary>Income object to the research that gave it its name and looks.</summary>
    public Dictionary<int, int>? LastResearchForIncomeObjects => Data == null ? null : Data.LastResearchForIncomeObjects ??= [];

    public Dictionary<int, int>? BoughtIncomeObjects => Data == null ? null : Data.BoughtObjects ??= [];

    public Dictionary<int, double>? CurrentIncomeModifier => Data == null ? null : Data.CurrentIncomeModifier ??= [];

    public Dictionary<int, int>? EnhanceSteps => Data == null ? null : Data.EnhanceSteps ??= [];

    public HashSet<int>? AutomaticalyCreated => Data == null ? null : Data.AutomaticalyCreated ??= [];

    public Dictionary<int, double>? LastCreationTimestamp => Data == null ? null : Data.LastCreationTimestamp ??= [];

    /// <summary>0 when there was none.</summary>
    public int LastResearchIdForIncomeObject(int incomeObjectId) => LastResearchForIncomeObjects?.GetValueOrDefault(incomeObjectId) ?? 0;

    public void SetAsLastResearchForIncomeObject(int incomeObjectId, int researchId) => LastResearchForIncomeObjects?[incomeObjectId] = researchId;
}
