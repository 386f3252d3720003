namespace TarvelLogic;

/// <summary>Item amounts that live in the save, with the end of those that expire. Whoever spends asks first whether there is enough.</summary>
public sealed class Inventory
{
    /// <summary>The server's time may be wrong by so much until it answers again.</summary>
    private const double LongestDoubt = 3600;

    private readonly List<int> _toRemove = [];
    private readonly Listening _listening = new();
    private List<Item>? _items;

    public Dictionary<int, double>? ItemIdToAmount { get; set; }

    /// <summary>Server time at which an item is gone.</summary>
    public Dictionary<int, double>? ItemIdToValidityTimestamp { get; set; }

    /// <summary>Drops the items that the game no longer has.</summary>
    public void Initialize()
    {
        if (GameManager.ConfigOrNone?.RemovedItemsIds is not { } removed)
        {
            Log.Warning("Removed Items list or config is null");
            return;
        }

        foreach (var id in removed)
            ItemIdToAmount?.Remove(id);
    }

    public void RegisterEvents()
    {
        UnregisterEvents();
        _listening.Add(EventManager.Loop, Loop);
    }

    public void UnregisterEvents() => _listening.End();

    /// <summary>The same list until something changes.</summary>
    public List<Item> GetItems()
    {
        if (_items != null)
            return _items;
        _items = [];
        _toRemove.Clear();
        ItemIdToAmount ??= [];
        foreach (var (id, amount) in ItemIdToAmount)
        {
            if (amount <= 0)
            {
                Log.Info("Somehow item in inventory has got no amount");
                _toRemove.Add(id);
            }
            else if (Item.Create(amount, id) is { } item)
            {
                _items.Add(item);
            }
            else if (GameManager.IsPlaying)
            {
                Log.Warning("Removing null or server item");
                _toRemove.Add(id);
            }
        }

        foreach (var id in _toRemove)
            ItemIdToAmount.Remove(id);
        return _items;
    }

    /// <summary>What the player has not looked at yet.</summary>
    /// <param name="seen">The ids that were on his screen, as the settings keep them.</param>
    public int CountUnseen(HashSet<int> seen)
    {
        var unseen = 0;
        foreach (var item in GetItems())
            unseen += seen.Contains(item.Id) ? 0 : 1;
        return unseen;
    }

    public void ClearCached() => _items = null;

    public void AddItem(int id, double amount, double validityTimeSec)
    {
        ClearCached();
        GameManager.Items.ClearCached();
        GameManager.IncomeObjects.ResetCached();
        if (GameManager.Items.TryGetTemplateById(id) is not { } template)
        {
            Log.Warning("Tried to add not existing item");
            return;
        }

        ItemIdToAmount ??= [];
        ItemIdToValidityTimestamp ??= [];
        ChangeOrAddValidity(template, validityTimeSec);
        ItemIdToAmount[id] = GetAmount(id) + amount;
        GameManager.SaveSoon();
        GameManager.IncomeObjects.ResetCached();
        EventManager.InventoryStateChanged.Invoke();
        Report("earn_virtual_currency", id, amount);
    }

    /// <summary>Lengthens what still runs; what has run out begins anew.</summary>
    public void ChangeOrAddValidity(ItemModel itemTemplate, double validityTimeSec)
    {
        if (!itemTemplate.IsTimeValid)
            return;
        ItemIdToValidityTimestamp ??= [];
        var end = ItemIdToValidityTimestamp.GetValueOrDefault(itemTemplate.Id);
        ItemIdToValidityTimestamp[itemTemplate.Id] = Math.Max(Timer.ServerTimestamp(), end) + validityTimeSec;
    }

    /// <summary>Lets go what has expired, on every tick.</summary>
    public void Loop()
    {
        if (ItemIdToValidityTimestamp is not { Count: > 0 } validity)
            return;
        var now = Timer.ServerTimestamp();
        _toRemove.Clear();
        foreach (var (id, end) in validity)
        {
            if (end <= now)
            {
                _toRemove.Add(id);
            }
            else if (Timer.IsServerTimeSure && now > (GameManager.Backend.LoggedInUser?.CreatedAt ?? 0) && GameManager.Items.TryGetTemplateById(id) is { } template
                && Math.Max(now, Timer.Timestamp()) + (GetAmount(id) * template.ValiditySeconds) is var latest && end > latest + LongestDoubt)
            {
                // It was got while the clock ran ahead, and lasts no longer than all of it together. The next tick looks at the others.
                // By the device's clock, too: a server that is hours behind may only be visited.
                validity[id] = latest;
                break;
            }
        }

        foreach (var id in _toRemove)
        {
            validity.Remove(id);
            ItemIdToAmount?.Remove(id);
            ClearCached();
        }
    }

    public int SecondsLeft(int id) =>
        ItemIdToValidityTimestamp != null && IsEnough(id, 1) && ItemIdToValidityTimestamp.TryGetValue(id, out var end)
            ? Timer.GetSecondsLeft(end, true)
            : 0;

    public bool IsEnough(int id, double amount) => ItemIdToAmount != null && amount <= GetAmount(id);

    public double GetAmount(int id) => ItemIdToAmount?.GetValueOrDefault(id) ?? 0;

    public void Spend(int id, double amount)
    {
        ClearCached();
        if (ItemIdToAmount == null)
        {
            Log.Error("Cannot spend item ItemIdToAmount is null");
            return;
        }

        var rest = GetAmount(id) - amount;
        if (rest < 0)
            Log.Error("Item amount, after removing, is now smaller than zero");
        Report("spend_virtual_currency", id, amount);
        GameManager.SaveSoon();
        if (rest <= 0)
        {
            ItemIdToAmount.Remove(id);
        }
        else
        {
            ItemIdToAmount[id] = rest;
            GameManager.IncomeObjects.ResetCached();
        }

        EventManager.InventoryStateChanged.Invoke();
    }

    private static void Report(string eventName, int id, double amount) => GameMaster.Analytics?.SendEvent(
        eventName,
        new Parameter("id", id),
        new Parameter("amount", amount),
        new Parameter("name", GameManager.Items.TryGetTemplateById(id)?.NameTag ?? ""));
}
