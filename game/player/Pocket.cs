namespace TarvelLogic;

/// <summary>The player's three balances.</summary>
public sealed class Pocket
{
    public Currency Jules { get; } = new(CurrencyType.Basic);

    public Currency Watts { get; } = new(CurrencyType.Watts);

    public Currency Premium { get; } = new(CurrencyType.Premium);

    /// <summary>Lets every income object earn for so many seconds.</summary>
    public void Update(double seconds) { }
}
