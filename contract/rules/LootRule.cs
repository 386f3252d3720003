namespace Tarvello.Contract;

/// <summary>What a package holds. Each draw wins one entry of its table, the likelier the greater its weight.</summary>
public static class LootRule
{
    /// <param name="table">Weight to the items that it wins, in the order in which authors wrote them.</param>
    public static Dictionary<int, double> Draw(IReadOnlyDictionary<int, Dictionary<int, double>>? table, long draws, Random luck)
    {
        var won = new Dictionary<int, double>();
        if (table is null or { Count: 0 })
            return won;
        var total = table.Keys.Sum(static weight => (long)weight);
        var times = new Dictionary<int, long>();
        for (var i = 0L; i < draws; i++)
        {
            if (Pick(table.Keys, luck.NextInt64(Math.Max(0, total) + 1)) is { } weight)
                times[weight] = times.GetValueOrDefault(weight) + 1;
        }
        foreach (var (weight, count) in times)
        {
            foreach (var (item, amount) in table[weight])
                won[item] = won.GetValueOrDefault(item) + amount * count;
        }
        return won;
    }

    /// <summary>The weight that a number from 0 to the sum of all weights stands for.</summary>
    public static int? Pick(IEnumerable<int> weights, long drawn)
    {
        foreach (var weight in weights)
        {
            drawn -= weight;
            if (drawn <= 0)
                return weight;
        }
        return null;
    }
}
