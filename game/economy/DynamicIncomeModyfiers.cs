namespace TarvelLogic;

/// <summary>The timed multipliers that are running.</summary>
public sealed class DynamicIncomeModyfiers
{
    private Dictionary<CurrencyType, List<IncomeModyfierModel>> _incomeModyfiers = [];

    public bool Initialize(GameSave save)
    {
        _incomeModyfiers = save.CurrModifiers ?? [];
        return false;
    }

    public Dictionary<CurrencyType, List<IncomeModyfierModel>> GetSave() =>
        _incomeModyfiers.ToDictionary(static entry => entry.Key, static entry => entry.Value.ToList());

    /// <summary>Starts the multiplier of an item, or lengthens the one that runs.</summary>
    public void ModifierClaimed(Item? incomeModyfier, double amount) { }

    /// <summary>The sum of what runs now, or of the given ones.</summary>
    public float GetCurrentModifier(CurrencyType incomeCurrencyType, List<IncomeModyfier>? forcedModyfiers) => 0;

    public void ClearAllBasicModifiers() => _incomeModyfiers.Remove(CurrencyType.Basic);
}
