using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>What a package may hold. Each draw wins one entry, the likelier the greater its weight.</summary>
public sealed class Loot
{
    public int Id { get; set; }

    /// <summary>For authors only.</summary>
    public string DevName { get; set; } = "";

    /// <summary>Weight to item ids with their amounts.</summary>
    public Dictionary<int, Dictionary<int, double>>? ChanceToReward { get; set; }

    public Dictionary<int, double> GetRandomRewardDict(long amount) => LootRule.Draw(ChanceToReward, amount, Luck.Dice);

    public void Claim(long amount) => new Reward { ItemIdsAmount = GetRandomRewardDict(amount) }.Claim(false, 1, false);
}
