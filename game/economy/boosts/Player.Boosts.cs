namespace TarvelLogic;

public sealed partial class Player
{
    /// <summary>The timed multipliers that run, so that they come along when the record goes to the server and back.</summary>
    public Dictionary<CurrencyType, List<IncomeModyfierModel>>? RunningBoosts { get; set; }
}
