namespace Tarvello;

/// <summary>What authors say of an income object. <see cref="Amount"/> and its like hold the run of older saves only.</summary>
public sealed class IncomeObjectModel
{
    public int Id { get; set; }
    public CurrencyType IncomeCurrencyType { get; set; }
    public long InitialAmountPerSecond { get; set; }
    public long InitialObjectCost { get; set; }
    public float CostModifierPerAmount { get; set; }
    public long WattsPerObject { get; set; }
    public float TimeForIncome { get; set; } = 1;
    public double CurrentIncomeModifier { get; set; } = 1;
    public bool IsAutomaticalyCreated { get; set; }
    public double LastCreationTimestamp { get; set; }
    public float SecondsBetweenOneCreation { get; set; }
    public List<int>? EnhanceSteps { get; set; }
    public int EnhanceStep { get; set; }
    public int Amount { get; set; }
    public Requirements? Requirements { get; set; }
}

public sealed class IncomeObjectsConfig
{
    public List<IncomeObjectModel> IncomeObjects { get; set; } = [];
}
