namespace TarvelLogic;

/// <summary>Items that the player gets together.</summary>
public sealed class Reward
{
    public Dictionary<int, double> ItemIdsAmount { get; set; } = [];

    public void AddJules(double basicCurrencyAmount) { }

    public bool Claim(bool dontMarkAsClaimed, int mod, bool silent) => true;
}
