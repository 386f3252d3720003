using OrrisKit.DataModels;
using OrrisKit.Networking;

namespace OrrisKit.InventoryModule;

/// <summary>
/// Item amounts by id, with expiry, and with a limit of slots and of the amount in a slot where the owner wants one. Item
/// objects are made when somebody asks for them.
/// </summary>
public class Inventory<T> : DataObject<InventoryModel> where T : class, IItem
{
    /// <summary>What is left after spending "all" of an amount with fractions.</summary>
    private const double Nothing = 0.05;

    private readonly List<T> _items = [];
    private readonly List<int> _toRemove = [];
    private readonly GetItemTemplateDelegate? _itemTemplateDelegate;
    private readonly Func<double>? _getMaxCapacity;
    private readonly int? _maxAmountInSlot;

    public Inventory(string name, InventoryModel? model, GetItemTemplateDelegate? itemTemplate, Func<double>? getMaxCapacity = null, int? maxAmountInSlot = null)
        : base(model)
    {
        Name = name;
        _itemTemplateDelegate = itemTemplate;
        _getMaxCapacity = getMaxCapacity;
        _maxAmountInSlot = maxAmountInSlot;
        LastRefreshTs = Timer.ServerTimestamp();
    }

    public Inventory(string name, List<ItemAmountModel> items, GetItemTemplateDelegate? itemTemplate, Func<double>? getMaxCapacity = null, int? maxAmountInSlot = null)
        : this(name, TranslateToModel(items), itemTemplate, getMaxCapacity, maxAmountInSlot)
    {
    }

    /// <summary>Makes the object of an item, or none when there is no such item.</summary>
    public delegate T? GetItemTemplateDelegate(int id, double amount, double validityTs);

    public string Name { get; }

    /// <summary>Server time of the last change.</summary>
    public double LastRefreshTs { get; private set; }

    public bool IsSlotCapacityInfinite => _maxAmountInSlot == null;

    public static InventoryModel TranslateToModel(List<ItemAmountModel> items)
    {
        var model = new InventoryModel { ItemIdToAmount = [], ItemIdToValidityTimestamp = [] };
        foreach (var item in items)
            model.ItemIdToAmount[item.Id] = item.Amount;
        return model;
    }

    public void Refresh(List<ItemAmountModel> items) => Refresh(TranslateToModel(items));

    /// <summary>Drops what has expired.</summary>
    public void Refresh()
    {
        if (Data?.ItemIdToValidityTimestamp is not { Count: > 0 } timestamps)
            return;
        var now = Timer.ServerTimestamp();
        foreach (var (id, expiry) in timestamps)
        {
            if (expiry > now)
                continue;
            timestamps.Remove(id);
            Data.ItemIdToAmount?.Remove(id);
        }
    }

    public double GetAmount(int id) => Math.Round(StoredAmount(id), MidpointRounding.ToEven);

    public bool IsEnough(int id, double amount) => amount <= GetAmount(id);

    public float GetProgressToAmount(int id, double amount) => amount <= 0 ? 1 : (float)Math.Clamp(GetAmount(id) / amount, 0, 1);

    /// <summary>Calls back with every id and its exact amount; the callback may change the inventory.</summary>
    public void ForEach(Action<int, double> callback)
    {
        if (Data?.ItemIdToAmount is not { } amounts)
            return;
        foreach (var id in amounts.Keys.Reverse().ToArray())
        {
            if (amounts.TryGetValue(id, out var amount))
                callback(id, amount);
        }
    }

    /// <param name="amount">None means all that is held.</param>
    public T? GetItem(int id, double? amount = null, double validityTs = 0)
    {
        var item = _itemTemplateDelegate?.Invoke(id, amount ?? GetAmount(id), validityTs);
        if (item != null)
            item.InventoryOrigin = Name;
        return item;
    }

    /// <summary>
    /// One object for each item, or for each stack where slots are limited. The same list is filled anew by every call, and
    /// entries without an amount or a template are dropped on the way.
    /// </summary>
    /// <param name="writeAmount">False gives objects with amount 0, and no stacks.</param>
    public List<T> GetItems(bool writeAmount)
    {
        _items.Clear();
        _toRemove.Clear();
        if (Data == null)
            return _items;
        Data.ItemIdToAmount ??= [];
        foreach (var (id, amount) in Data.ItemIdToAmount)
        {
            if (amount <= 0)
            {
                Log.Info("Somehow item in inventory has got no amount");
                _toRemove.Add(id);
            }
            else if (writeAmount && _maxAmountInSlot is { } maxAmount)
            {
                AddStacks(id, amount, maxAmount);
            }
            else
            {
                AddObject(id, writeAmount ? Math.Round(amount, MidpointRounding.ToEven) : 0);
            }
        }

        foreach (var id in _toRemove)
            Data.ItemIdToAmount.Remove(id);
        return _items;
    }

    public bool AddItem(T? item) => item != null && AddItem(item.Id, item.Amount, item.ValiditySeconds);

    /// <summary>Adds whole items. Time added to an item that has not expired lengthens its time.</summary>
    public bool AddItem(int id, double amount, double validityTimeSec)
    {
        if (Data == null)
        {
            Log.Error("Can't add the item because inventory is null!! " + Name);
            return false;
        }

        if (!IsAbleToInsertItem(id, amount))
            return false;
        var wholeAmount = Math.Floor(amount);
        if (GetItem(id, wholeAmount, validityTimeSec) is not { } template)
        {
            Log.Warning("Tried to add not existing item");
            return false;
        }

        LastRefreshTs = Timer.ServerTimestamp();
        Data.ItemIdToAmount ??= [];
        Data.ItemIdToValidityTimestamp ??= [];
        if (template.IsTimeValid)
        {
            var expiry = Data.ItemIdToValidityTimestamp.GetValueOrDefault(id);
            Data.ItemIdToValidityTimestamp[id] = Math.Max(LastRefreshTs, expiry) + validityTimeSec;
        }

        SetAmount(id, StoredAmount(id) + wholeAmount);
        return true;
    }

    /// <summary>Takes whole items away without asking whether there are enough: see <see cref="IsEnough"/>.</summary>
    public void Spend(int id, double amount)
    {
        if (Data == null)
        {
            Log.Error("Can't spend item because inventory is null");
            return;
        }

        if (Data.ItemIdToAmount == null)
        {
            Log.Error("Cannot spend item ItemIdToAmount is null");
            return;
        }

        LastRefreshTs = Timer.ServerTimestamp();
        SetAmount(id, StoredAmount(id) - Math.Floor(amount));
    }

    /// <summary>Moves whole items with the time that they have left. Nothing is spent unless the target took them.</summary>
    /// <param name="amount">None means all that is held.</param>
    public bool MoveTo(int id, Inventory<T> target, double? amount = null)
    {
        var toMove = Math.Floor(amount ?? GetAmount(id));
        if (toMove <= 0 || !IsEnough(id, toMove))
            return false;
        var timeLeft = Math.Max(0, (Data?.ItemIdToValidityTimestamp?.GetValueOrDefault(id) ?? 0) - Timer.ServerTimestamp());
        if (!target.AddItem(id, toMove, timeLeft))
            return false;
        Spend(id, toMove);
        return true;
    }

    public bool IsAbleToInsertItem(int id, double amount)
    {
        if (_getMaxCapacity == null)
            return true;
        if (_maxAmountInSlot is not { } maxAmount)
            return _getMaxCapacity() > (Data?.ItemIdToAmount?.Count ?? 0) || Data?.ItemIdToAmount?.ContainsKey(id) == true;
        return (GetNumberOfFreeSlots() > 0 && amount <= maxAmount) || amount <= GetMaximumAmountAbleToBeInserted(id);
    }

    /// <summary>How much more of an item fits into its own last slot and the free ones.</summary>
    public double GetMaximumAmountAbleToBeInserted(int id, List<T>? items = null)
    {
        if (_maxAmountInSlot is not { } maxAmount)
            return 0;
        items ??= GetItems(true);
        var allStacks = items.Count;
        items.RemoveAll(item => item.Id != id);
        return ((double)GetSlotsCount() - allStacks + items.Count) * maxAmount - GetAmount(id);
    }

    /// <summary>How many further slots an amount would take.</summary>
    public int GetNumberOfSlotsThatGivenAmountOfItemsWillOccupy(int id, double amountToInsert)
    {
        if (_maxAmountInSlot is not { } maxAmount)
        {
            Log.Error("Cant Get number of slots that will occupy from Inventory with infinite slots capacity with this function");
            return 0;
        }

        var inLastSlot = GetAmount(id) % maxAmount;
        if (inLastSlot != 0)
            amountToInsert -= Math.Min(amountToInsert, maxAmount - inLastSlot);
        return (int)Math.Ceiling(amountToInsert / maxAmount);
    }

    public int GetSlotsCount() =>
        _getMaxCapacity == null ? int.MaxValue : (int)Math.Min(int.MaxValue, Math.Round(_getMaxCapacity(), MidpointRounding.ToEven));

    public int GetNumberOfOccupiedSlots() => GetItems(true).Count;

    public int GetNumberOfFreeSlots() => GetSlotsCount() - GetNumberOfOccupiedSlots();

    /// <summary>Seconds until the item expires; 0 when it does not, or when none is held.</summary>
    public int SecondsLeft(int id) =>
        Data?.ItemIdToValidityTimestamp is { } timestamps && IsEnough(id, 1) && timestamps.TryGetValue(id, out var expiry)
            ? Timer.GetSecondsLeft(expiry)
            : 0;

    /// <summary>Differs when the content does.</summary>
    public int GetHash()
    {
        var hash = 0;
        foreach (var (id, amount) in Data?.ItemIdToAmount ?? [])
            hash = unchecked(49 * hash + 7 * id + amount.GetHashCode());
        return unchecked(7 * hash + Name.GetHashCode(StringComparison.Ordinal));
    }

    public List<TL> GetSave<TL>() where TL : ItemAmountModel, new() =>
        [.. (Data?.ItemIdToAmount ?? []).Select(static entry => new TL { Id = entry.Key, Amount = entry.Value })];

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        LastRefreshTs = Timer.ServerTimestamp();
    }

    private double StoredAmount(int id) => Data?.ItemIdToAmount?.GetValueOrDefault(id) ?? 0;

    private void SetAmount(int id, double amount)
    {
        if (Math.Abs(amount) <= Nothing)
            Data.ItemIdToAmount!.Remove(id);
        else
            Data.ItemIdToAmount![id] = amount;
        EventManager.OnInventoryStateChanged.Invoke(Name);
        EventManager.OnItemStateChanged.Invoke(id, amount);
    }

    private void AddStacks(int id, double amount, int maxAmount)
    {
        if (amount <= maxAmount)
        {
            AddObject(id, Math.Round(amount, MidpointRounding.ToEven));
            return;
        }

        for (; amount > maxAmount; amount -= maxAmount)
            AddObject(id, maxAmount);
        AddObject(id, amount);
    }

    private void AddObject(int id, double amount)
    {
        if (GetItem(id, amount) is { } item)
        {
            _items.Add(item);
            return;
        }

        Log.Info($"Removing null item with id: {id}");
        _toRemove.Add(id);
    }
}
