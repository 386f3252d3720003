namespace Tarvello.Benchmarks;

/// <summary>The shops of the game's own currencies, with all their videos. What helps at once comes first; the rest of the gems goes into trophies.</summary>
internal sealed class Stalls : IOffering
{
    private const int Gems = 3;
    private const int Potion = 116;
    private const int Never = 10;

    /// <summary>Fossils, DNA strands, essences and meteor shards, in gems by content/goods.md. He pays with none: trophies need them.</summary>
    private static readonly Dictionary<int, double> Materials = new() { [24] = 0.15, [34] = 4, [147] = 0.6, [66] = 12 };

    private readonly Dictionary<int, double> _restsUntil = [];

    public double Visit()
    {
        GameManager.Shops.Loop();
        var forTrophies = 0.0;
        foreach (var slot in GameManager.Shops.Shops.SelectMany(static shop => shop.ActiveSlots).OrderBy(Order).ThenBy(static slot => slot.Price?.Amount ?? 0).ToArray())
        {
            if (Order(slot) == Never || slot.IsSoldout() || slot.Price?.IsEnough(false) == false || !HasRested(slot) || !slot.Buy())
                continue;
            forTrophies += PutAsideForTrophies([slot.ToBuy!]);
        }

        return forTrophies;
    }

    /// <summary>Takes the materials among what he has just got out of his inventory.</summary>
    /// <returns>What they are worth in gems.</returns>
    public static double PutAsideForTrophies(IEnumerable<Item> things)
    {
        var sum = 0.0;
        foreach (var thing in things)
        {
            if (!Materials.TryGetValue(thing.Id, out var worth))
                continue;
            thing.Spend();
            sum += thing.Amount * worth;
        }

        return sum;
    }

    /// <summary>What the store sells comes back a while after each purchase.</summary>
    private bool HasRested(GameShopSlot slot)
    {
        if (_restsUntil.GetValueOrDefault(slot.Id) > Timer.Timestamp())
            return false;
        if (slot.IsForMoney)
            _restsUntil[slot.Id] = Timer.Timestamp() + slot.Data.RestSeconds;
        return true;
    }

    private static int Order(GameShopSlot slot) => slot switch
    {
        { Price: null } => 0,
        { Price: var price } when Materials.ContainsKey(price.Id) => Never,
        { ToBuy.Id: Gems } => 1,
        { ToBuy.Type: ItemType.Modyfier } => 2,
        { ToBuy.Id: Potion } => 3,
        { ToBuy: { } good } when Materials.ContainsKey(good.Id) => 4,
        _ => Never,
    };
}
