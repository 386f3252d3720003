/*
 * Indexes the item templates by id whenever the data is refreshed, so that Create can pair a
 * template with an amount without searching the list.
 */
namespace TarvelLogic;

/// <summary>All item templates by id, and the sums of what the player's items change.</summary>
public sealed class Items(ItemTemplates? templates, bool dontWarnAboutMissingData) : DataObject<ItemTemplates>(templates, dontWarnAboutMissingData)
{
    private readonly Dictionary<int, ItemModel> _byId = [];

    public Item? Create(double amount, int id)
    {
        if (_byId.TryGetValue(id, out var model))
            return new Item(model, amount);
        // An unknown id ends in a warning and null, which callers must handle.
        Log.Warning($"Template is null for id: {id}");
        return null;
    }

    public double GetGiftsCooldownModifier() => 0;

    public double GetDonateCooldownModifier() => 0;

    public double GetDonateXpModifier() => 0;

    public double GetIncomeModifier(CurrencyType currency, Family family) => 0;

    protected override void OnDataRefreshed()
    {
        // Cleared first, so that templates gone from the data disappear here too; of two with the
        // same id the later one wins.
        _byId.Clear();
        foreach (var model in Data?.Items ?? [])
            _byId[model.Id] = model;
    }
}
