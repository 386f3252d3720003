/*
 * Turns the reward models of the server into Items, once per object, and hands each of them to
 * Reward.ClaimItem when the reward is claimed.
 */
namespace TarvelLogic;

/// <summary>A reward as the server sends it, and as packages hold it.</summary>
public sealed class BackendReward(RewardModel? model) : DataObject<RewardModel>(model)
{
    private List<BackendItem>? _items;
    private List<Item?>? _cachedItems;

    public List<BackendItem>? Items => _items ??= Data?.Items?.ConvertAll(static item => new BackendItem(item));

    /// <summary>
    /// An entry is null if no template has its id, so callers must reckon with gaps.
    /// </summary>
    public List<Item?>? GetItems() => _cachedItems ??= Items?.ConvertAll(static item => item.GetItem());

    public bool Claim(int mod)
    {
        // Null only if the model or its list is missing; an empty list gives true.
        if (GetItems() is not { } items)
            return false;
        foreach (var item in items)
            Reward.ClaimItem(item, mod, false);
        return true;
    }
}

public sealed class BackendItem(ItemAmountModel? model) : DataObject<ItemAmountModel>(model)
{
    public int TemplateId => Data.TemplateId;

    public double Amount => Data.Amount;

    public Item? GetItem() => Item.Create(Amount, TemplateId);
}
