namespace TarvelLogic;

/// <summary>What the next objects cost, and buying them.</summary>
public sealed partial class IncomeObject
{
    /// <summary>The most that one purchase of as many as possible counts.</summary>
    private const int MostAtOnce = 1001;

    private readonly PriceList _prices;
    private (double Jules, int Amount, int EnhanceStep, bool IsEnhanceActive)? _calculatedFor;
    private double _calculatedMaxCost;
    private int _calculatedMaxAmount;

    /// <summary>The price of one object when so many are owned. Each enhancement lets the growth begin anew, for a fixed price on top.</summary>
    public double GetSingleCost(int amount) => _prices.Get(amount, IsEnhanceActive() ? EnhanceStep : 0);

    /// <summary>Trophies make it cheaper, one after the other.</summary>
    public void ModifyCost(ref double cost)
    {
        foreach (var trophy in GameManager.PlayerOrNone?.GetTrophies().GetItems() ?? [])
        {
            foreach (var modifier in trophy.GetAllModifiers(false) ?? [])
            {
                if (modifier.IsCostModifier && (modifier.FamilyTarget == FamilyType || modifier.FamilyTarget == Family.Unknown))
                    cost -= cost * modifier.Value;
            }
        }

        // Beyond all numbers nothing is cheap: what no longer is one must not end as a price of 1.
        if (double.IsNaN(cost))
            cost = double.PositiveInfinity;
        if (cost > 0)
            return;
        Log.Warning("Cost is smaller than 0!");
        cost = 1;
    }

    /// <param name="mode">None stands for the player's current one.</param>
    public double GetCurrentCost(BuyingMode? mode = null)
    {
        mode ??= GameManager.IncomeObjects.BuyingMode;
        double cost;
        if (mode == BuyingMode.Max)
        {
            CalculateMax();
            cost = _calculatedMaxCost;
        }
        else
        {
            cost = GetBatchCost(GetBatch(mode.Value));
        }

        ModifyCost(ref cost);
        return cost;
    }

    public double BuyCost() => GetCurrentCost();

    public int GetAmountOfIncomeObjectsToBuy()
    {
        var mode = GameManager.IncomeObjects.BuyingMode;
        if (mode != BuyingMode.Max)
            return GetBatch(mode);
        CalculateMax();
        return _calculatedMaxAmount;
    }

    public bool IsAbleToBuyAtLeastTen() => GameManager.Pocket.Jules.IsEnough(GetCurrentCost(BuyingMode.Ten));

    public double GetCostForMaximum() => GetMaximum().Cost;

    public int GetAmountToBuyForMax() => GetMaximum().Amount;

    /// <summary>
    /// Works out how many objects the Jules can buy. Screens ask every frame, so it does nothing until the Jules, the objects or
    /// their prices have changed.
    /// </summary>
    public void CalculateMax()
    {
        var state = (GameManager.Pocket.Jules.Amount, Amount, EnhanceStep, IsEnhanceActive());
        if (_calculatedFor == state)
            return;
        _calculatedFor = state;
        (_calculatedMaxCost, _calculatedMaxAmount) = GetMaximum();
    }

    public bool Buy()
    {
        var cost = GetCurrentCost();
        var amount = GetAmountOfIncomeObjectsToBuy();
        if (amount == 0 || !GameManager.Pocket.Jules.IsEnough(cost))
            return false;
        Amount += amount;
        GameManager.Pocket.Jules.Spend(cost);
        var watts = GameManager.Pocket.Watts.AddSingle(WattsPerObject * amount, false, true, FamilyType);
        GameManager.Player.IncomeObjectBought(amount);
        EventManager.OnIncomeStateChanged.Invoke();
        _onWattsAdded?.Invoke(watts);
        GameManager.Player.IncrementTaskProgress(TaskType.CreateIncomeObject, amount);
        return true;
    }

    private static int GetBatch(BuyingMode mode) => mode switch
    {
        BuyingMode.Ten => 10,
        BuyingMode.Hundred => 100,
        _ => 1,
    };

    private double CalculateSingleCost(int amount, int step)
    {
        double growth = CostModifierPerAmount;
        var sum = 0.0;
        var rest = amount;
        for (var i = 0; i < step && i < EnhanceSteps?.Count; i++)
        {
            sum += Math.Floor(Math.Pow(growth, EnhanceSteps[i]) * InitialObjectCost);
            rest -= EnhanceSteps[i];
        }

        if (rest < 0)
            Log.Error("Amount is smaller than 0 !!");
        return sum + Math.Floor(Math.Pow(growth, rest) * InitialObjectCost);
    }

    private double GetBatchCost(int count)
    {
        var amount = Amount;
        var cost = 0.0;
        for (var i = 0; i < count; i++)
            cost += GetSingleCost(amount + i);
        if (cost >= 0)
            return cost;
        Log.Error("Cost is lower than 0!!!");
        return 0;
    }

    /// <summary>The first object is counted without taking its price off, and the last look goes one object ahead: so the sum can always be paid.</summary>
    private (double Cost, int Amount) GetMaximum()
    {
        var jules = GameManager.Pocket.Jules.Amount;
        var next = Amount;
        var cost = GetSingleCost(next);
        if (!(jules >= cost) || jules <= 0)
            return (cost, 0);
        var count = 1;
        for (next++; jules > 0 && count < MostAtOnce; next++, count++)
        {
            var price = GetSingleCost(next);
            if (price + GetSingleCost(next + 1) > jules)
                break;
            cost += price;
            jules -= price;
        }

        return (cost, count);
    }
}
