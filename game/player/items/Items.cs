/*
 * Indexes the authored templates and finds items by id, by currency and by kind. OnDataRefreshed
 * rebuilds all lookups from Data and then drops the modifier sums, so the collections always
 * belong to the same refresh. Templates stay as ItemModel, and items are made from them on
 * request; only GetItem keeps what it made. The constructor listens to two inventory events that
 * clear the sums, until Dispose ends the listening.
 */
namespace TarvelLogic;

/// <summary>All item templates by id, and the sums of what the player's items change.</summary>
public sealed partial class Items : DataObject<ItemTemplates>
{
    /// <summary>Currencies are items too, so that rewards and prices can name them.</summary>
    private static readonly Dictionary<CurrencyType, int> _currenciesItemIds = new()
    {
        [CurrencyType.Basic] = 1,
        [CurrencyType.Watts] = 2,
        [CurrencyType.Premium] = 3,
    };

    private readonly Dictionary<int, ItemModel> _itemTemplates = [];
    private readonly Dictionary<int, Item> _cachedItemTemplates = [];
    private readonly Dictionary<CurrencyType, int> _currencyToItemId = new(new CurrencyTypeEqualityComparer());
    private readonly List<ItemModel> _trophies = [];
    private readonly List<ItemModel> _avatars = [];
    /// <summary>
    /// Trophies and guild runes, the only templates whose modifiers ForEachMod counts.
    /// </summary>
    private readonly List<ItemModel> _cachedModItems = [];
    private readonly Listening _listening = new();

    public Items(ItemTemplates? templates, bool dontWarnAboutMissingData)
        : base(templates, dontWarnAboutMissingData)
    {
        _listening.Add(OrrisKit.EventManager.OnInventoryStateChanged, ClearCached);
        _listening.Add(EventManager.InventoryStateChanged, ClearCached);
    }

    /// <summary>
    /// Null, zero and negative ids give null without a lookup.
    /// </summary>
    public ItemModel? TryGetTemplateById(int? id) => id is > 0 and var known ? _itemTemplates.GetValueOrDefault(known) : null;

    /// <summary>One value for all who ask, without an amount of its own.</summary>
    public Item? GetItem(int id)
    {
        if (_cachedItemTemplates.TryGetValue(id, out var item))
            return item;
        if (TryGetTemplateById(id) is { } template)
            return _cachedItemTemplates[id] = new Item(template);
        // Id 0 gives null quietly, while other unknown ids also warn. A miss is not kept, so
        // asking again warns again.
        if (id != 0)
            Log.Warning($"Didn't found item with id: {id}");
        return null;
    }

    public int GetCurrencyTemplateId(CurrencyType currency)
    {
        if (_currencyToItemId.TryGetValue(currency, out var id))
            return id;
        Log.Error("can't get currency item template id" + currency);
        // TryGetTemplateById turns 0 into null, so GetCurrencyItemTemplate logs its own error
        // after this one.
        return 0;
    }

    public Item GetCurrencyItemTemplate(CurrencyType currency)
    {
        var template = TryGetTemplateById(GetCurrencyTemplateId(currency));
        if (template == null)
            Log.Error("can't get currency item template" + currency);
        return new Item(template, null, true);
    }

    public Item GetJulesCurrencyTemplayeItem() => GetCurrencyItemTemplate(CurrencyType.Basic);

    public Item GetWattsCurrencyTemplateItem() => GetCurrencyItemTemplate(CurrencyType.Watts);

    public Item GetPremiumCurrencyTemplateItem() => GetCurrencyItemTemplate(CurrencyType.Premium);

    /// <summary>The balance that an item stands for, if it stands for one.</summary>
    public Currency? GetCurrencyOfItem(int id)
    {
        // Searches the map backwards, from item id to currency: id 3 gives the premium balance,
        // and an id outside 1 to 3 gives null.
        foreach (var (currency, itemId) in _currencyToItemId)
        {
            if (itemId == id)
                return GameManager.Pocket.GetCurrencyByType(currency);
        }

        return null;
    }

    public List<Item> GetTrophies()
    {
        // Comes first, so that whoever reads the owned amounts of these trophies finds the moved
        // pieces too.
        MoveServerTrophies();
        return Item.GetList(_trophies);
    }

    public List<Item> GetAvatars() => Item.GetList(_avatars);

    public List<Item> GetItemsWithModifiers() => Item.GetList(_cachedModItems);

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        _itemTemplates.Clear();
        // Items made from the former templates have to go as well, or GetItem would go on handing
        // them out.
        _cachedItemTemplates.Clear();
        _currencyToItemId.Clear();
        _trophies.Clear();
        _avatars.Clear();
        _cachedModItems.Clear();
        foreach (var template in Data?.Items ?? [])
        {
            // On a duplicate id the last template wins here, while the lists by kind take each
            // one.
            _itemTemplates[template.Id] = template;
            if (template.Type == ItemType.Trophy)
                _trophies.Add(template);
            if (template.Type == ItemType.Avatar)
                _avatars.Add(template);
            if (template.Type is ItemType.Trophy or ItemType.GuildRune)
                _cachedModItems.Add(template);
        }

        // Filled even when there is no data, so that a currency's balance can be found without its
        // template.
        foreach (var (currency, id) in _currenciesItemIds)
            _currencyToItemId[currency] = id;
        ClearCached();
    }

    protected override void Dispose(bool disposing)
    {
        // Otherwise the events would go on calling an object that is disposed of.
        _listening.End();
        base.Dispose(disposing);
    }

    /// <summary>Trophies once lay on the server. Each player gets his own, one time.</summary>
    private void MoveServerTrophies()
    {
        // Needs a logged-in user and a loaded player at once. If either is missing the flag stays
        // false, and a later call tries again.
        if (GameManager.Backend.LoggedInUser is not { } user || GameManager.PlayerOrNone is not { WasAllOldServerItemsTransitionedToNormal: false } player)
            return;
        // First, since adding a trophy makes the sums ask again.
        player.WasAllOldServerItemsTransitionedToNormal = true;
        // ToArray fixes what is to be moved before the first trophy is added.
        foreach (var item in user.Inventory.GetItems(true).ToArray())
        {
            if (_trophies.Exists(trophy => trophy.Id == item.Id))
                player.GetTrophies().AddItem(item.Id, item.Amount, 0);
        }

        // Asked for once, after the loop, so that the flag and all moved trophies go into the same
        // save.
        GameManager.Backend.UserSaveAsyncSender.UpdateCloudSaveAsync(null);
    }
}
