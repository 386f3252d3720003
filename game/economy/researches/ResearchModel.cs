namespace Tarvello;

/// <summary>What authors say of a research. <see cref="InventionStartTimestamp"/> holds the run of older saves only.</summary>
public class ResearchModel
{
    public int Id { get; set; }

    /// <summary>The income object that it changes, if any.</summary>
    public int IncomeObjectTargetId { get; set; }

    /// <summary>From then on the object creates itself.</summary>
    public bool IncomeTargetWillBeAutomaticalyCreated { get; set; }

    /// <summary>Multiplies the object's income; below 1 it does not.</summary>
    public double IncomeObjectMultiplier { get; set; }

    /// <summary>Key of the object's name from then on.</summary>
    public string IncomeObjectName { get; set; } = "";

    public string IncomeObjectDescription { get; set; } = "";

    /// <summary>The picture "research N" of the research, and of its object from then on.</summary>
    public int GraphicId { get; set; }

    public int SpecieIdToUnlock { get; set; }
    public int AmountOfSecondsTillPurchase { get; set; }

    /// <summary>Key of its name.</summary>
    public string Name { get; set; } = "";

    public string Description { get; set; } = "";

    /// <summary>Jules.</summary>
    public double InventionCost { get; set; }

    /// <summary>Seconds.</summary>
    public double InventionTime { get; set; }

    public bool HaveAddedModifier { get; set; }
    public bool HaveAddedAutomaticCreation { get; set; }
    public bool HaveAddedSpecieId { get; set; }

    /// <summary>The goal of the run: its stopwatch stops.</summary>
    public bool IsStoperEnd { get; set; }

    public bool IsDTMarked { get; set; }
    public Requirements Requirements { get; set; } = new();
    public double CalculatedInventionTime { get; set; }
    public double InventionStartTimestamp { get; set; }
}

public sealed class AgeModel : ResearchModel
{
    public AgeType Type { get; set; }
    public Reward? Reward { get; set; }

    /// <summary>Claimed when the eon begins, once in every run.</summary>
    public RewardModel? NewReward { get; set; }

    public bool IsInventedAlready { get; set; }
}

public sealed class ResearchesConfig
{
    public List<ResearchModel> Researches { get; set; } = [];
    public List<AgeModel> Ages { get; set; } = [];
}
