namespace TarvelLogic;

/// <summary>The six producers of the game.</summary>
public sealed class IncomeObjects(List<IncomeObjectModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<IncomeObjectModel>>(models, dontWarnAboutMissingData)
{
    public void TickAutomatickCreation() { }

    /// <summary>The objects that earn this currency, in their order.</summary>
    public List<IncomeObject>? GetIncomeObjectsForCurrencyType(CurrencyType type) => null;

    /// <summary>What items, skills or researches change is worked out anew.</summary>
    public void ResetCached() => EventManager.OnIncomeModifiersChanged?.Invoke();
}
