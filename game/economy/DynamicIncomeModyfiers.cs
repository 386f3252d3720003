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

    public void ClearAllBasicModifiers() => _incomeModyfiers.Remove(CurrencyType.Basic);
}
