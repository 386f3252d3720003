namespace TarvelLogic;

/// <summary>The timed income multipliers that are running, by the currency that they raise. They outlive a big bang.</summary>
public sealed class DynamicIncomeModyfiers
{
    private readonly Dictionary<CurrencyType, List<IncomeModyfier>> _incomeModyfiers = [];
    private readonly List<IncomeModyfier> _modyfiers = [];

    /// <summary>Those that ended since the last tick: they still count for a part of the time away.</summary>
    private readonly List<IncomeModyfier> _ended = [];

    /// <summary>New ones begin to run as soon as they are won: the player wants it so, or has no backpack yet to keep them in.</summary>
    public static bool BeginAtOnce => GameManager.Settings.IsAutoCollectIcomeModifierEnabled || !GameManager.StoryLine.IsBaseStoryCompleted;

    public bool Initialize(GameSave save)
    {
        _ended.Clear();
        foreach (var type in Enum.GetValues<CurrencyType>())
            _incomeModyfiers[type] = [];
        foreach (var (type, models) in save.Player.RunningBoosts ?? save.CurrModifiers ?? [])
        {
            foreach (var model in models ?? [])
            {
                var modyfier = new IncomeModyfier(model);
                if (model?.IsOver == true || modyfier.IsEnded())
                    End(modyfier);
                else if (_incomeModyfiers.TryGetValue(type, out var running))
                    running.Add(modyfier);
            }
        }

        return false;
    }

    /// <summary>Also those that have just ended: a record that is kept while the game loads has not been paid for its absence yet.</summary>
    public Dictionary<CurrencyType, List<IncomeModyfierModel>> GetSave() => _incomeModyfiers.ToDictionary(
        static entry => entry.Key,
        entry => entry.Value.Concat(_ended.Where(modyfier => modyfier.CurrencyType == entry.Key)).Select(static modyfier => modyfier.Data).ToList());

    /// <summary>Starts the multiplier of an item, or lengthens the one that runs already.</summary>
    public void ModifierClaimed(Item? incomeModyfier, double amount)
    {
        if (incomeModyfier?.IncomeModyfier is not { } template)
            return;
        if (!_incomeModyfiers.TryGetValue(template.CurrType, out var running))
            _incomeModyfiers[template.CurrType] = running = [];
        var seconds = Math.Round(template.D * amount, MidpointRounding.ToEven);
        if (running.Find(modyfier => modyfier.IsSame(template)) is { } same)
        {
            same.AddSeconds(seconds);
        }
        else
        {
            running.Add(new IncomeModyfier(new IncomeModyfierModel
            {
                CurrType = template.CurrType,
                Mul = template.Mul,
                D = seconds,
                ClaimTs = Timer.Timestamp(),
                Id = incomeModyfier.Id,
            }));
        }

        UnregisterOldModyfiers(false);
        EventManager.OnIncomeModifiersChanged.Invoke();
    }

    public List<IncomeModyfier>? GetIncomeModyfiersForCurrencyType(CurrencyType type, bool unregisterOldOnes)
    {
        if (unregisterOldOnes)
            UnregisterOldModyfiers(true);
        return _incomeModyfiers.GetValueOrDefault(type);
    }

    internal void ForgetEnded() => _ended.Clear();

    /// <summary>All that ran at some time since then.</summary>
    public List<IncomeModyfier> GetModyfiersSince(CurrencyType type, double timestamp) =>
    [
        .. _ended.Where(modyfier => modyfier.CurrencyType == type && modyfier.EndTimestamp() >= timestamp),
        .. GetIncomeModyfiersForCurrencyType(type, false) ?? [],
    ];

    public void UnregisterOldModyfiers(bool invokeCallback)
    {
        var isAnyRemoved = false;
        foreach (var running in _incomeModyfiers.Values)
        {
            for (var i = running.Count - 1; i >= 0; i--)
            {
                if (running[i].FollowClock())
                    GameManager.SaveSoon();
                if (!running[i].IsEnded())
                    continue;
                End(running[i]);
                running.RemoveAt(i);
                isAnyRemoved = true;
            }
        }

        if (isAnyRemoved && invokeCallback)
            EventManager.OnIncomeModifiersChanged.Invoke();
    }

    /// <summary>The sum of what runs now, or of the given ones, ended or not.</summary>
    public float GetCurrentModifier(CurrencyType incomeCurrencyType, List<IncomeModyfier>? forcedModyfiers)
    {
        if (_incomeModyfiers.Count == 0)
            return 0;
        if ((forcedModyfiers ?? GetIncomeModyfiersForCurrencyType(incomeCurrencyType, true)) is not { } modyfiers)
        {
            Log.Error($"Modifiers are null for type: {incomeCurrencyType}");
            return 0;
        }

        var sum = 0f;
        foreach (var modyfier in modyfiers)
            sum += modyfier?.Multiplier ?? 0;
        return sum;
    }

    /// <summary>The same list at every call, filled anew.</summary>
    public List<IncomeModyfier> GetActiveModyfiers()
    {
        _modyfiers.Clear();
        foreach (var running in _incomeModyfiers.Values)
            _modyfiers.AddRange(running);
        return _modyfiers;
    }

    public bool IsAnyIncomeModifierActive() => GetActiveModyfiers().Count > 0;

    public void ClearAllBasicModifiers() => _incomeModyfiers.GetValueOrDefault(CurrencyType.Basic)?.Clear();

    private void End(IncomeModyfier modyfier)
    {
        modyfier.Data.IsOver = true;
        _ended.Add(modyfier);
    }
}
