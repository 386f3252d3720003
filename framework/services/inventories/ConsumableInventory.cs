using OrrisKit.InventoryModule;
using OrrisKit.Networking;

namespace OrrisKit;

/// <summary>One inventory of slots: says what it holds and what still fits in.</summary>
public sealed class ConsumableInventory(ConsumableInventoryConfiguration configuration, ConsumableInventoryModel? model)
    : DataObject<ConsumableInventoryModel>(model, true)
{
    private readonly double _slot = configuration.MaxAmountPerSlot > 0
        ? configuration.MaxAmountPerSlot
        : throw new ArgumentException($"The slots of the inventory {configuration.Name} hold nothing: MaxAmountPerSlot is {configuration.MaxAmountPerSlot}.");

    public int UpgradeLevel => Data?.UpgradeLevel ?? 0;

    public int MaxAmountPerSlot => Data?.MaxAmountPerSlot ?? 0;

    public bool IsAbleToBeUpgraded => UpgradeLevel < configuration.MaxUpgradeLevel;

    public int MaxSlots => configuration.InitialSlotsCount + configuration.SlotsPerUpgrade * UpgradeLevel;

    private int FreeSlots => MaxSlots - (Data?.ItemToAmount?.Count ?? 0);

    public double GetAmount(int id) => Data?.ItemToAmount?.FindLast(item => item.Id == id)?.Amount ?? 0;

    public bool IsEnough(int id, double amount) => Data != null && amount <= GetAmount(id);

    /// <summary>Beyond the one that the item has begun.</summary>
    public int GetAmountOfRequiredNewSlots(int id, double amount) =>
        Data == null || amount < LeftIn(id) ? 0 : (int)Math.Ceiling((amount - LeftIn(id)) / _slot);

    public bool IsAbleToAdd(int id, double amount) =>
        Data != null && (amount < LeftIn(id) || FreeSlots >= GetAmountOfRequiredNewSlots(id, amount));

    /// <summary>Each item is measured by what is stored, not by the others of the list.</summary>
    public bool IsAbleToAdd(IReadOnlyList<ItemAmountModel> items)
    {
        if (Data == null)
            return false;
        var remaining = FreeSlots;
        foreach (var item in items)
        {
            var needed = GetAmountOfRequiredNewSlots(item.Id, item.Amount);
            if (remaining < needed)
                return false;
            remaining -= needed;
        }

        return true;
    }

    /// <summary>What the slot that the item has begun still takes.</summary>
    private double LeftIn(int id) => _slot - GetAmount(id) % _slot;
}

public sealed record ConsumableInventoryModel
{
    public string? Name { get; init; }

    /// <summary>Each entry takes a slot.</summary>
    public List<ItemAmountModel>? ItemToAmount { get; init; }

    public int UpgradeLevel { get; init; }

    /// <summary>What the server noted; the slots are counted by the configuration.</summary>
    public int MaxAmountPerSlot { get; init; }
}
