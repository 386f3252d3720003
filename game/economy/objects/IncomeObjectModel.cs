namespace Tarvello;

/// <summary>What authors say of an income object. <see cref="Amount"/> and its like hold the run of older saves only.</summary>
public sealed class IncomeObjectModel
{
    /// <summary>The number of its <see cref="Family"/>.</summary>
    public int Id { get; set; }

    public CurrencyType IncomeCurrencyType { get; set; }
    public long InitialAmountPerSecond { get; set; }
    public long InitialObjectCost { get; set; }

    /// <summary>Each object owned multiplies the price of the next one by it.</summary>
    public float CostModifierPerAmount { get; set; }

    public long WattsPerObject { get; set; }

    /// <summary>Seconds of one cycle.</summary>
    public float TimeForIncome { get; set; } = 1;

    public double CurrentIncomeModifier { get; set; } = 1;
    public bool IsAutomaticalyCreated { get; set; }
    public double LastCreationTimestamp { get; set; }
    public float SecondsBetweenOneCreation { get; set; }

    /// <summary>Objects to buy since the last step before the next one can be taken.</summary>
    public List<int>? EnhanceSteps { get; set; }

    public int EnhanceStep { get; set; }
    public int Amount { get; set; }
    public Requirements? Requirements { get; set; }
}

public sealed class IncomeObjectsConfig
{
    public List<IncomeObjectModel> IncomeObjects { get; set; } = [];
}
