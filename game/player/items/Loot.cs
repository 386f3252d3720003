namespace TarvelLogic;

/// <summary>What a package may hold. Each draw wins one entry, the likelier the greater its weight.</summary>
public sealed class Loot
{
    public int Id { get; set; }

    /// <summary>For authors only.</summary>
    public string DevName { get; set; } = "";

    /// <summary>Weight to item ids with their amounts.</summary>
    public Dictionary<int, Dictionary<int, double>>? ChanceToReward { get; set; }

    public Dictionary<int, double> GetRandomRewardDict(long amount)
    {
        var result = new Dictionary<int, double>();
        var total = (ChanceToReward?.Keys.Sum(static weight => (long)weight) ?? 0) + 1;
        for (var i = 0L; i < amount; i++)
        {
            foreach (var (id, count) in Pick(Luck.Dice.NextInt64(Math.Max(1, total))) ?? [])
                result[id] = result.GetValueOrDefault(id) + count;
        }

        return result;
    }

    public void Claim(long amount) => new Reward { ItemIdsAmount = GetRandomRewardDict(amount) }.Claim(false, 1, false);

    /// <summary>The entry that a number from 0 to the sum of all weights stands for.</summary>
    internal Dictionary<int, double>? Pick(long drawn)
    {
        foreach (var (weight, reward) in ChanceToReward ?? [])
        {
            drawn -= weight;
            if (drawn <= 0)
                return reward;
        }

        return null;
    }
}
