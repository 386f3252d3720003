using TarvelLogic;

namespace Tarvello.Server;

/// <summary>What a blow brings to light.</summary>
/// <param name="soul">Its stones are made of what is found here, so the chances stand beside its other numbers. They are in percent.</param>
internal sealed class MineDrops(HellMineConfigModel mine, SoulOfTheGodConfigModel soul)
{
    /// <summary>By the number of the mine's type.</summary>
    private static readonly int[] Elements = [120, 121, 123, 122];

    /// <param name="crystals">Broken off by the blow.</param>
    /// <param name="catalystBonus">Percent that skills and soul add.</param>
    public Dictionary<int, double> Of(MineCell cell, int crystals, int mineType, int floor, double catalystBonus, Random chance)
    {
        var found = new Dictionary<int, double>();
        if (crystals > 0)
            found[Elements[mineType]] = crystals;
        if (cell.Left > 0)
            return found;
        if (Hits(soul.CatalystBaseChance + (floor * soul.CatalystMineLevelChanceUpgrade) + catalystBonus))
            Add(soul.CatalystId, 1);
        if (Hits(soul.EssenceBaseChance + (floor * soul.EssenceMineLevelChanceUpgrade)))
            Add(soul.EssenceId, 1);
        if (mine.ListOfTierRewardConfigs.Find(tier => tier.Tier == cell.Tier) is { PossibleRewards: { Count: > 0 } rewards })
        {
            foreach (var item in rewards[chance.Next(rewards.Count)].Items)
                Add(item.TemplateId, item.Amount);
        }
        return found;

        bool Hits(double percent) => chance.NextDouble() * 100 < percent;

        void Add(int id, double amount) => found[id] = found.GetValueOrDefault(id) + amount;
    }
}
