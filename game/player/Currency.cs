namespace TarvelLogic;

/// <summary>One balance of the player, and the one place where everything that raises an income comes together.</summary>
public sealed class Currency(CurrencyType type)
{
    public CurrencyType Type { get; } = type;

    public double Amount { get; private set; }

    public List<IncomeObject>? IncomeObjects => GameManager.IncomeObjects.GetIncomeObjectsForCurrencyType(Type);

    public override string ToString() => StringFormat.FormatCurrency(Amount);

    /// <summary>Sets the balance of an installed save. Gems that were noted beside the save are not lost with an older one.</summary>
    public void Initialize(double value) =>
        Amount = Type == CurrencyType.Premium ? Math.Max(value, GameMaster.Settings.Prem) : value;

    public double GetIncomePerSecond(bool withoutDynamicModifiers)
    {
        var sum = 0.0;
        if (IncomeObjects is not { } objects)
            return sum;
        foreach (var incomeObject in objects)
            sum += incomeObject?.IncomePerSecond(withoutDynamicModifiers) ?? 0;
        return sum;
    }

    /// <summary>Lets the income objects earn for so many seconds.</summary>
    public void Increment(double timeFromLastCalculation, List<IncomeModyfier>? forcedIncomeModyfiers)
    {
        if (IncomeObjects is not { } objects)
            return;
        // By index, since whoever hears of the income may buy.
        for (var i = 0; i < objects.Count; i++)
        {
            var incomeObject = objects[i];
            if (incomeObject.Amount < 1)
                continue;
            var progress = incomeObject.IncrementAndReturnCurrentProgress(timeFromLastCalculation);
            if (!(progress >= 1))
                continue;
            var gain = incomeObject.TotalAmountToGet(false, forcedIncomeModyfiers) * Math.Floor((double)progress);
            Set(Amount + gain);
            incomeObject.NotifyListeners(gain);
            EventManager.OnCurrencyChanged.Invoke();
        }
    }

    /// <summary>Multiplies a gain by all that the player has: running multipliers, species, items, skills, friends and guild.</summary>
    public void AddModifiers(ref double toAdd, List<IncomeModyfier>? forcedModyfiers, bool withoutDynamicModifiers, Family forIncomeObject)
    {
        if (!withoutDynamicModifiers)
        {
            toAdd += Math.Ceiling(toAdd * GameManager.DynamicIncomeModyfiers.GetCurrentModifier(Type, forcedModyfiers));
            if (toAdd < 0)
            {
                Log.Error("to Add is smaller then zero after adding dynamic modyfiers");
                toAdd = 0;
                return;
            }
        }

        toAdd += Math.Ceiling(toAdd * GameManager.Species.GetSumOfModifiersForCurrencyType(Type));
        if (forIncomeObject != Family.Unknown)
            toAdd += toAdd * GameManager.Items.GetIncomeModifier(Type, forIncomeObject);
        toAdd += toAdd * GameManager.Items.GetIncomeModifier(Type, Family.Unknown);
        GameManager.Skills.AddModifier(ref toAdd, Type switch
        {
            CurrencyType.Basic => SkillType.JulesModifier,
            CurrencyType.Watts => SkillType.WattsModifier,
            _ => SkillType.Unknown,
        });
        if (GameManager.Backend.IsLoggedIn)
        {
            toAdd += toAdd * GameManager.Backend.SoulOfTheGod.GetPlayersSoulEffectValue(Type switch
            {
                CurrencyType.Basic => SoulOfTheGodEnhanceType.EnergyIncome,
                CurrencyType.Watts => SoulOfTheGodEnhanceType.PowderIncome,
                _ => SoulOfTheGodEnhanceType.Unknown,
            });
        }

        if (Type == CurrencyType.Watts)
            GameManager.Backend.Friends.AddBlessingsPowderModifier(ref toAdd);
        if (Type == CurrencyType.Basic)
            toAdd += toAdd * (GameManager.PlayerOrNone?.GetExtraExperienceBoostValue() ?? 0);
        if (GameManager.Backend is { IsLoggedIn: true, Guilds.MyGuild: { } guild })
        {
            toAdd += Math.Round(toAdd * guild.GetTotalSkillValue(Type switch
            {
                CurrencyType.Basic => GuildSkillType.EnergyIncome,
                CurrencyType.Watts => GuildSkillType.PowderIncome,
                _ => GuildSkillType.Unknown,
            }), MidpointRounding.ToEven);
        }

        if (toAdd < 0)
        {
            Log.Error("To add is smaller then zero in AddModifiers");
            toAdd = 0;
        }
    }

    /// <summary>Adds one gain and tells what it came to, which is what the player sees and what is counted.</summary>
    public double AddSingle(double singleIncome, bool withoutModifiers, bool round, Family forIncomeObject)
    {
        var income = singleIncome;
        if (!withoutModifiers)
            AddModifiers(ref income, null, false, forIncomeObject);
        var balance = Amount + Math.Round(income, MidpointRounding.ToEven);
        Set(round ? Math.Floor(balance) : balance);
        EventManager.OnCurrencyChanged.Invoke();
        var result = round ? Math.Floor(income) : income;
        switch (Type)
        {
            case CurrencyType.Premium:
                GameManager.Player.TotalEarnedGems += result;
                SavePremium();
                break;
            case CurrencyType.Watts:
                GameManager.Player.TotalEarnedWatts += result;
                break;
        }

        return result;
    }

    public bool IsEnough(double cost) => cost <= Amount;

    /// <summary>Tells the player what he lacks.</summary>
    public bool IsEnoughWithAlert(double value)
    {
        if (IsEnough(value))
            return true;
        var alert = Type switch
        {
            CurrencyType.Basic => "NOT_ENOUGH_ENERGY_ALERT",
            CurrencyType.Watts => "NOT_ENOUGH_POWDER_ALERT",
            CurrencyType.Premium => "NOT_ENOUGH_GEMS_ALERT",
            _ => null,
        };
        if (alert != null)
            new Alert(alert, Type == CurrencyType.Premium ? StringFormat.FormatPremiumCurrency(value) : StringFormat.FormatCurrency(value)).Raise();
        return false;
    }

    /// <summary>Pays, or does nothing at all when there is too little. Each gem that is spent adds to the piggy bank.</summary>
    public void Spend(double toSpend)
    {
        if (!IsEnough(toSpend))
            return;
        if (Type == CurrencyType.Premium)
            GameManager.Player.AddToPiggyBank((long)Math.Floor(toSpend), false);
        Set(Amount - toSpend);
        SavePremium();
    }

    /// <summary>Gems are saved together with what they were earned by or spent on.</summary>
    public void SavePremium()
    {
        if (Type == CurrencyType.Premium)
            GameManager.SaveSoon();
    }

    /// <summary>One wrong gain must not cost the player all that he had: from NaN no balance ever comes back.</summary>
    private void Set(double balance)
    {
        if (double.IsFinite(balance))
            Amount = balance;
        else
            Log.Error("the currency is NaN");
    }
}
