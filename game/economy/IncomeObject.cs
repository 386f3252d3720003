namespace TarvelLogic;

/// <summary>One of the producers that the player buys and that then earn in cycles.</summary>
public sealed class IncomeObject(IncomeObjectModel? model, bool dontWarnAboutMissingData = false)
    : DataObject<IncomeObjectModel>(model, dontWarnAboutMissingData)
{
    public int Id => Data.Id;

    public int Amount => GameManager.Iteration.BoughtIncomeObjects?.GetValueOrDefault(Id) ?? 0;

    /// <summary>Moves the cycle on. From 1 on it tells how many cycles are complete.</summary>
    public float IncrementAndReturnCurrentProgress(double diff) => 0;

    /// <summary>What one cycle earns.</summary>
    public double TotalAmountToGet(bool withoutDynamicModifiers, List<IncomeModyfier>? forcedIncomeModyfiers) => 0;

    public double IncomePerSecond(bool withoutDynamicModifiers) => 0;

    /// <summary>Tells the screens what was earned.</summary>
    public void NotifyListeners(double amount) { }
}
