using TarvelLogic;

namespace Tarvello.Server;

/// <summary>What a blow brings to light.</summary>
internal sealed class MineDrops(HellMineConfigModel config, MineDrops.Chances chances)
{
    /// <summary>By the number of the mine's type.</summary>
    private static readonly int[] Elements = [120, 121, 123, 122];

    /// <summary>In percent. They stand beside the soul's other numbers, since its stones are made of what is found here.</summary>
    internal sealed class Chances
    {
        public int CatalystId { get; set; }
        public double CatalystBaseChance { get; set; }
        public double CatalystMineLevelChanceUpgrade { get; set; }
        public int EssenceId { get; set; }
        public double EssenceBaseChance { get; set; }
        public double EssenceMineLevelChanceUpgrade { get; set; }
    }

    /// <param name="crystals">Broken off by the blow.</param>
    /// <param name="catalystBonus">Percent that skills and soul add.</param>
    public Dictionary<int, double> Of(MineCell cell, int crystals, int mineType, int floor, double catalystBonus, Random chance)
    {
        var found = new Dictionary<int, double>();
        if (crystals > 0) found[Elements[mineType]] = crystals;
        if (cell.Left > 0) return found;
        if (Hits(chances.CatalystBaseChance + (floor * chances.CatalystMineLevelChanceUpgrade) + catalystBonus)) Add(chances.CatalystId, 1);
        if (Hits(chances.EssenceBaseChance + (floor * chances.EssenceMineLevelChanceUpgrade))) Add(chances.EssenceId, 1);
        if (config.ListOfTierRewardConfigs.Find(tier => tier.Tier == cell.Tier) is { PossibleRewards: { Count: > 0 } rewards })
        {
            foreach (var item in rewards[chance.Next(rewards.Count)].Items) Add(item.TemplateId, item.Amount);
        }
        return found;

        bool Hits(double percent) => chance.NextDouble() * 100 < percent;

        void Add(int id, double amount) => found[id] = found.GetValueOrDefault(id) + amount;
    }
}
