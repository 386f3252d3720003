namespace TarvelLogic;

/// <summary>One balance of the player.</summary>
public sealed class Currency(CurrencyType type)
{
    public CurrencyType Type { get; } = type;

    public double Amount { get; private set; }

    public void Initialize(double value) =>
        Amount = Type == CurrencyType.Premium ? Math.Max(value, GameMaster.Settings.Prem) : value;

    public double AddSingle(double singleIncome, bool withoutModifiers, bool round, Family forIncomeObject)
    {
        Amount += Math.Round(singleIncome, MidpointRounding.ToEven);
        EventManager.OnCurrencyChanged?.Invoke();
        return singleIncome;
    }

    public bool IsEnough(double cost) => cost <= Amount;

    public void Spend(double toSpend)
    {
        if (IsEnough(toSpend))
            Amount -= toSpend;
    }

    public void SavePremium()
    {
        if (Type == CurrencyType.Premium)
            GameMaster.Settings.Prem = Amount;
    }
}
