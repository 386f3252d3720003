/*
 * Opens a player's packages in one call. Open takes them out of his inventory, Draw adds up what
 * they hold, and Grant stores the server items among it and names everything in the reward.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Opens packages that lie on the server. It draws what they hold, so a game can't wish for it.</summary>
internal sealed class LootBoxes(SharedContent content, ItemCatalogue items) : IFeature
{
    private const int MostAtOnce = 100_000;

    /// <summary>Weight to the items that it wins.</summary>
    internal sealed class LootTable
    {
        public int Id { get; set; }
        public Dictionary<int, Dictionary<int, double>> ChanceToReward { get; set; } = [];
    }

    private readonly Lazy<Dictionary<int, LootTable>> _tables = new(() => content.List<LootTable>("loots").ToDictionary(table => table.Id));

    public void Map(Api api) => api.Post("users/loots/open", Open);

    private Reply Open(Call call)
    {
        var id = call.Fields.Whole("lootboxId");
        // The lower bound matters: Take subtracts the amount, so a negative one would add
        // packages.
        var amount = call.Fields.Whole("amount", 1, MostAtOnce);
        if (items.Find(id) is not { Type: ItemType.Package, IsServerItem: true } package)
            throw Refusal.BadInput("This item is no package of the server.");
        if (!call.Player.User.Inventory.Take(id, amount))
            throw Refusal.Conflict("There are not that many packages.");
        var won = Draw(package, amount, call.Luck);
        if (won.Count == 0)
            throw Refusal.Conflict("This package has no content yet.");
        return new Reply(Carry: Carry.User, Reward: items.Grant(call.Player, won, call.Now));
    }

    /// <summary>
    /// Joins the fixed content with the drawn loot. Three packages with 2 of an item each give 6;
    /// if the draw adds 1 of the same item, Win makes it 7.
    /// </summary>
    private Dictionary<int, double> Draw(ItemEntry package, int amount, Random luck)
    {
        var won = new Dictionary<int, double>();
        foreach (var item in package.PackageReward?.Items ?? [])
            Win(item.TemplateId, item.Amount * amount);
        // A package whose LootId has no table hands null to the draw.
        foreach (var (id, count) in LootRule.Draw(_tables.Value.GetValueOrDefault(package.LootId)?.ChanceToReward, amount, luck))
            Win(id, count);
        return won;

        void Win(int id, double count) => won[id] = won.GetValueOrDefault(id) + count;
    }
}
