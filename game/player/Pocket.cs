namespace TarvelLogic;

/// <summary>The player's three balances, and what a tap on the world earns.</summary>
public sealed class Pocket : IDisposable
{
    private const double PERCENT_OF_INCOME_PER_SECOND_FOR_SINGLE_TAP = 0.02;

    private readonly Dictionary<CurrencyType, double> _withModifiers = [];
    private readonly Dictionary<CurrencyType, double> _withoutModifiers = [];
    private readonly Listening _listening = new();
    private bool _eventsAreSet;
    private double? _cachedTapValue;

    /// <summary>The text of the last tap, which floats up beside the finger.</summary>
    public StringClickRepresentation? StringRepresentation { get; private set; }

    public Currency Jules { get; } = new(CurrencyType.Basic);

    public Currency Watts { get; } = new(CurrencyType.Watts);

    public Currency Premium { get; } = new(CurrencyType.Premium);

    /// <summary>What a tap earns, before the modifiers that <see cref="Click"/> adds once more.</summary>
    public double JulesPerClickIncome => _cachedTapValue ??=
        Math.Max(1, GetIncomePerSecondForCurrencyType(CurrencyType.Basic, false) * PERCENT_OF_INCOME_PER_SECOND_FOR_SINGLE_TAP);

    public Currency? GetCurrencyByType(CurrencyType type) => type switch
    {
        CurrencyType.Basic => Jules,
        CurrencyType.Watts => Watts,
        CurrencyType.Premium => Premium,
        _ => null,
    };

    /// <summary>One tap on the world, by the player or by his bot.</summary>
    public double Click(bool autoclick)
    {
        SetEvents();
        var income = JulesPerClickIncome;
        if (double.IsNaN(income))
            Log.Error("Income after click is NaN");
        income = Jules.AddSingle(income, false, false, Family.Unknown);
        if (!autoclick)
        {
            GameManager.Player.NumberOfClicks++;
            GameManager.Player.IncrementDailyTaskProgress(TaskType.TapTap, 1);
        }

        CacheStringRepresentation(income);
        return income;
    }

    public void CacheStringRepresentation(double income)
    {
        if (StringRepresentation?.IsValid(income) != true)
            StringRepresentation = new StringClickRepresentation(income, false);
    }

    /// <summary>Lets every income object earn for so many seconds.</summary>
    public void Update(double diff)
    {
        Jules.Increment(diff, null);
        Watts.Increment(diff, null);
        Premium.Increment(diff, null);
    }

    /// <summary>Pays a time in which no frame ran. Each stretch of it counts the multipliers that ran in it.</summary>
    public void CatchUp(double from, double to)
    {
        foreach (var currency in (ReadOnlySpan<Currency>)[Jules, Watts, Premium])
        {
            var modyfiers = GameManager.DynamicIncomeModyfiers.GetModyfiersSince(currency.Type, from);
            var start = from;
            foreach (var end in modyfiers.SelectMany(static modyfier => new[] { modyfier.ClaimTimestamp, modyfier.EndTimestamp() })
                         .Where(moment => moment > from && moment < to).Order().Append(to).ToArray())
            {
                // One that was claimed while the clock ran ahead seems to begin later. It ran all the same.
                currency.Increment(end - start, modyfiers.FindAll(modyfier =>
                    modyfier.EndTimestamp() >= end && (modyfier.ClaimTimestamp <= start || modyfier.ClaimTimestamp > to)));
                start = end;
            }
        }
    }

    /// <summary>Worked out once, until something changes that incomes depend on.</summary>
    public double GetIncomePerSecondForCurrencyType(CurrencyType type, bool withoutModifiers)
    {
        var cache = withoutModifiers ? _withoutModifiers : _withModifiers;
        if (!cache.TryGetValue(type, out var income))
            cache[type] = income = GetCurrencyByType(type)?.GetIncomePerSecond(withoutModifiers) ?? 0;
        return income;
    }

    public void ResetCache()
    {
        _cachedTapValue = null;
        _withModifiers.Clear();
        _withoutModifiers.Clear();
    }

    public void ResetCache(SoulOfTheGodEnhanceResultModel? result) => ResetCache();

    /// <summary>From now on every change of incomes is heard of.</summary>
    public void SetEvents()
    {
        if (_eventsAreSet)
            return;
        _eventsAreSet = true;
        // First in every row: whoever shows an income asks for it during the same event.
        foreach (var notice in new[]
                 {
                     EventManager.DailyTaskChanged, EventManager.OnResearchesStateChanged, EventManager.InventoryStateChanged,
                     EventManager.OnIncomeModifiersChanged, EventManager.OnBigBangDone, EventManager.OnAgeStateChanged,
                     EventManager.OnGuildRefreshed, EventManager.OnIncomeStateChanged, EventManager.OnSkillsStateChanged, EventManager.OnUserRefreshed,
                 })
            _listening.AddFirst(notice, ResetCache);
        _listening.Add(EventManager.OnSoulOfTheGodUpgradeResult, ResetCache);
    }

    public void Dispose()
    {
        _eventsAreSet = false;
        _listening.End();
    }

    public sealed class StringClickRepresentation(double value, bool includeSymbol)
    {
        private readonly Wording _wording = Wording.Now;

        public string ValueInString { get; } =
            StringFormat.FormatCurrency(value) + (includeSymbol ? IconStringGetter.GetCurrencyIcon(CurrencyType.Basic) : "");

        public bool IsValid(double val) => Math.Abs(value - val) <= 0.005 && _wording == Wording.Now;
    }
}
