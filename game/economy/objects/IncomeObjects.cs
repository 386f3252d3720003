using Tarvello.Project.Scripts.Logic.DataObjectModels;

namespace TarvelLogic;

/// <summary>The six producers of the game, in the order in which the player sees them.</summary>
public sealed class IncomeObjects(List<IncomeObjectModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<IncomeObjectModel>>(models, dontWarnAboutMissingData)
{
    private readonly List<IncomeObject> _list = [];
    private readonly Dictionary<int, IncomeObject> _incomeObjects = [];
    private readonly Dictionary<CurrencyType, List<IncomeObject>> _incomeObjectsByCurrencyType = [];
    private BuyingMode _buyingMode = BuyingMode.Max;

    /// <summary>How many one press buys. The device remembers it.</summary>
    public BuyingMode BuyingMode
    {
        get => _buyingMode;
        set => GameManager.Settings.CurrentBuyingMode = _buyingMode = value;
    }

    public List<IncomeObject> GetAll() => [.. _list];

    public IncomeObject? GetById(int id) => _incomeObjects.GetValueOrDefault(id);

    public IncomeObject? GetByFamily(Family family) => GetById((int)family);

    public List<IncomeObject>? GetIncomeObjectsForCurrencyType(CurrencyType type) => _incomeObjectsByCurrencyType.GetValueOrDefault(type);

    public Dictionary<int, IncomeObject> GetSave() => new(_incomeObjects);

    /// <summary>The run has bought at least so many of each family.</summary>
    public bool AreCreated(List<IncomeObjectToAmountModel> required)
    {
        foreach (var entry in required)
        {
            if (!IsCreated((int)entry.Family, entry.Amount))
                return false;
        }

        return GameManager.Iteration.BoughtIncomeObjects != null;
    }

    /// <summary>The run has bought at least so many of each id.</summary>
    public bool AreCreated(Dictionary<int, int> required)
    {
        foreach (var (id, amount) in required)
        {
            if (!IsCreated(id, amount))
                return false;
        }

        return GameManager.Iteration.BoughtIncomeObjects != null;
    }

    /// <summary>Spends the Jules on as many objects as they buy until nothing can be bought: each time on the family that then earns most more.</summary>
    public void MaxAll()
    {
        var config = GameManager.Config;
        if (!IsLevelReached(config.MaxAllButtonMinLevel) || !GameManager.Pocket.Premium.IsEnoughWithAlert(config.MaxAllButtonCost))
            return;
        var objects = _list.FindAll(static incomeObject => incomeObject.GetIsAbleToBeDisplayed());
        if (objects.Count == 0)
        {
            new Alert("MAX_ALL_BUTTON_NO_OBJECT_TO_MAX").Raise();
            return;
        }

        var mode = BuyingMode;
        BuyingMode = BuyingMode.Max;
        var isAnyBought = false;
        while (objects.MaxBy(static incomeObject => incomeObject.SteadyIncomePerSecond(incomeObject.GetAmountOfIncomeObjectsToBuy()))!.Buy())
            isAnyBought = true;
        BuyingMode = mode;
        if (isAnyBought)
            GameManager.Pocket.Premium.Spend(config.MaxAllButtonCost);
        else
            new Alert("NOTHING_TO_CREATE_MAX_ALL_BUTTON").Raise();
    }

    /// <summary>A single one that is ready has a button of its own, which costs nothing.</summary>
    public bool AreSeveralToEnhance()
    {
        var ready = 0;
        foreach (var incomeObject in _list)
        {
            if (incomeObject.IsAbleToBeEnhanced() && ++ready > 1)
                return true;
        }

        return false;
    }

    /// <summary>Takes every step that the objects are ready for.</summary>
    public void EnhanceAll()
    {
        var remote = GameMaster.Firebase.Config;
        var cost = remote.GetLongValue("enhance_all_cost");
        if (!IsLevelReached(remote.GetLongValue("enhance_all_req_lvl")) || !GameManager.Pocket.Premium.IsEnoughWithAlert(cost))
            return;
        var ready = _list.FindAll(static incomeObject => incomeObject.IsAbleToBeEnhanced());
        foreach (var incomeObject in ready)
        {
            while (incomeObject.IsAbleToBeEnhanced())
                incomeObject.Enhance();
        }

        if (ready.Count > 0)
            GameManager.Pocket.Premium.Spend(cost);
        else
            new Alert(_list.TrueForAll(static incomeObject => incomeObject.IsMaxEnhanceLevelReached()) ? "EVERYTHING_IS_ENHANCED" : "NOTHING_TO_ENHANCE").Raise();
    }

    public void TickAutomatickCreation()
    {
        foreach (var incomeObject in _list)
            incomeObject.TickAutomaticCreation();
    }

    /// <summary>Items have changed what objects earn: whoever shows it works it out anew.</summary>
    public void ResetCached() => EventManager.OnIncomeModifiersChanged.Invoke();

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        BuyingMode = GameManager.Settings.CurrentBuyingMode;
        foreach (var replaced in _list)
            replaced.Dispose();
        _list.Clear();
        _incomeObjects.Clear();
        foreach (var type in Enum.GetValues<CurrencyType>())
            _incomeObjectsByCurrencyType[type] = [];
        foreach (var model in Data)
        {
            var incomeObject = new IncomeObject(model);
            _list.Add(incomeObject);
            _incomeObjects[model.Id] = incomeObject;
            _incomeObjectsByCurrencyType[model.IncomeCurrencyType].Add(incomeObject);
        }
    }

    private static bool IsCreated(int id, int amount) =>
        GameManager.Iteration.BoughtIncomeObjects is { } bought && bought.TryGetValue(id, out var owned) && owned >= amount;

    private static bool IsLevelReached(long level)
    {
        if (GameManager.Player.GetCurrentLevel() >= level)
            return true;
        new Alert("REQUAIRED_LEVEL", level).Raise();
        return false;
    }
}
