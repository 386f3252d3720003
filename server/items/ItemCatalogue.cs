using TarvelLogic;

namespace Tarvello.Server;

/// <summary>What the server needs to know of an item template.</summary>
internal sealed class ItemEntry
{
    public int Id { get; set; }
    public ItemType Type { get; set; }
    public bool IsTimeValid { get; set; }
    public double ValiditySeconds { get; set; }
    public int LootId { get; set; }
    public RewardModel? PackageReward { get; set; }

    /// <summary>The server keeps its amount, in the user's inventory.</summary>
    public bool IsServerItem { get; set; }

    /// <summary>The guild keeps its amount.</summary>
    public bool IsGuildItem { get; set; }
}

/// <summary>The items of the shared content. They are read when somebody first asks, so the server starts without them.</summary>
internal sealed class ItemCatalogue(SharedContent content)
{
    private readonly Lazy<Dictionary<int, ItemEntry>> _items = new(() => content.List<ItemEntry>("items").ToDictionary(item => item.Id));

    public bool IsEmpty => _items.Value.Count == 0;

    public IEnumerable<ItemEntry> All => _items.Value.Values;

    public ItemEntry? Find(int id) => _items.Value.GetValueOrDefault(id);

    /// <summary>Server items go into the user's inventory; the answer's reward names everything, and the game takes the rest.</summary>
    public RewardModel Grant(Player player, IEnumerable<KeyValuePair<int, double>> amounts, double now)
    {
        var reward = new RewardModel();
        foreach (var (id, amount) in amounts)
        {
            if (Find(id) is { IsServerItem: true } item)
                player.User.Inventory.Add(item, amount, now);
            reward.Items.Add(new ItemAmountModel { TemplateId = id, Amount = amount });
        }
        return reward;
    }
}
