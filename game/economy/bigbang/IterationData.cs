/*
 * Holds the state of one run. CleanIterationData in Player replaces the whole object and sets
 * StartTs alone, so a value added here is lost at each big bang; what must outlast the run belongs
 * elsewhere.
 */
namespace TarvelLogic;

/// <summary>The record of the current run: all that the big bang resets.</summary>
public sealed class IterationData
{
    public double SaveTimeStamp { get; set; }
    public double StartTs { get; set; }
    public double FinishTs { get; set; }
    public double WattsNew { get; set; }
    public double JulesNew { get; set; }
    public AgeType CurrentAgeType { get; set; } = AgeType.Archean;
    /// <summary>
    /// The collections may be null; Iteration creates each one it exposes when it is first asked
    /// for, so read them through it.
    /// </summary>
    public Dictionary<int, int>? LastResearchForIncomeObjects { get; set; }
    public HashSet<int>? CompletedResearches { get; set; }
    public Dictionary<int, double>? ResearchStartTs { get; set; }

    /// <summary>Research id and start time.</summary>
    public Pair<int, double>? CurrentResearch { get; set; }

    /// <summary>Age id and start time.</summary>
    public Pair<int, double>? CurrentAge { get; set; }

    public HashSet<int>? ClaimedQuests { get; set; }
    public Dictionary<int, int>? BoughtObjects { get; set; }
    public HashSet<int>? AutomaticalyCreated { get; set; }
    public Dictionary<int, double>? LastCreationTimestamp { get; set; }
    public Dictionary<int, double>? CurrentIncomeModifier { get; set; }
    public Dictionary<int, int>? EnhanceSteps { get; set; }
}
