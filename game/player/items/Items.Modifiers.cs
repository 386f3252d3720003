/*
 * Adds up the modifiers of owned items, income per currency and family, the other kinds as one
 * number each. A getter returns its kept sum or builds it through ForEachMod, which visits the
 * owned items with their weights. ClearCached drops all sums; inventory events, a data refresh and
 * a new set of modifiers run it, and the next getter counts again.
 */
using System.Text;

namespace TarvelLogic;

/// <summary>What the player's trophies and guild runes change together. Each sum is worked out once, until his items change.</summary>
public sealed partial class Items
{
    private readonly Dictionary<CurrencyType, IncomeModifierCache> _incomeMods = [];
    private double? _donateXpModifier;
    private double? _donateCooldownModifier;
    private double? _giftsCooldownModifier;
    private double? _experienceModifier;
    private double? _extraExperienceModifier;

    public void ClearCached()
    {
        _incomeMods.Clear();
        _donateXpModifier = _donateCooldownModifier = _giftsCooldownModifier = _experienceModifier = _extraExperienceModifier = null;
    }

    /// <summary>Calls with each modifier of what is owned, and how many times it counts.</summary>
    /// <param name="builder">Gets a list to read.</param>
    public void ForEachMod(Action<Modifier, double> action, StringBuilder? builder = null)
    {
        foreach (var item in GetItemsWithModifiers())
        {
            var owned = item.GetOwnedAmount();
            if (owned <= 0)
                continue;
            builder?.Append("  >").AppendLine(item.GetName());
            // A trophy that does not stack counts once however many are owned, everything else per
            // piece. With 3 owned, a value of 0.05 gives 0.05 or 0.15.
            var weight = item.IsTrophie() && !item.IsTrophyStackable ? 1 : owned;
            foreach (var modifier in item.GetAllModifiers(false) ?? [])
                action(modifier, weight);
            builder?.Append("  <").AppendLine(item.GetName()).AppendLine();
        }
    }

    /// <param name="family">Only what is meant for this family; <see cref="Family.Unknown"/> for what is meant for all.</param>
    public double GetIncomeModifier(CurrencyType currency, Family family)
    {
        // Built for all families of the currency at once, so asking for a second family is only a
        // lookup. A family without modifiers gives 0.
        if (!_incomeMods.TryGetValue(currency, out var cache))
            cache = _incomeMods[currency] = SumIncomeModifiers(currency);
        return cache.Modifiers.GetValueOrDefault(family);
    }

    public double GetDonateXpModifier() => _donateXpModifier ??= Sum(static modifier => modifier.IsDonationXpModifier);

    public double GetDonateCooldownModifier() => _donateCooldownModifier ??= Sum(static modifier => modifier.IsDonationTimeModifier);

    public double GetGiftsCooldownModifier() => _giftsCooldownModifier ??= Sum(static modifier => modifier.IsGiftTimeModifier);

    public double GetExperienceModifier() => _experienceModifier ??= Sum(static modifier => modifier.IsExperienceModiifer);

    public double GetExtraExperienceModifier()
    {
        if (_extraExperienceModifier is { } known)
            return known;
        // Must precede the sum, so that trophies still on the server count. Adding them clears the
        // kept sums, so this one is stored only afterwards.
        MoveServerTrophies();
        return (_extraExperienceModifier = Sum(static modifier => modifier.IsExtraExperienceModiifer)).Value;
    }

    /// <summary>
    /// Fits the event that passes a string. Its value does not matter, since a change in any
    /// inventory drops all sums.
    /// </summary>
    private void ClearCached(string inventory) => ClearCached();

    private IncomeModifierCache SumIncomeModifiers(CurrencyType currency)
    {
        var cache = new IncomeModifierCache();
        ForEachMod((modifier, weight) =>
        {
            // Rounded after each addition, which trims what the float value brings along: 0.05
            // with weight 3 is stored as 0.15.
            if (modifier.CurrencyType == currency)
                cache.Modifiers[modifier.FamilyTarget] = Round(cache.Modifiers.GetValueOrDefault(modifier.FamilyTarget) + modifier.Value * weight);
        });
        return cache;
    }

    private double Sum(Predicate<Modifier> isMeant)
    {
        var sum = 0.0;
        ForEachMod((modifier, weight) =>
        {
            // Here each summand is rounded on its own, so 0.004 with weight 1 adds nothing.
            if (isMeant(modifier))
                sum += Round(modifier.Value * weight);
        });
        return sum;
    }

    /// <summary>
    /// A tie goes to the even digit: 0.125 becomes 0.12 and 0.375 becomes 0.38.
    /// </summary>
    private static double Round(double value) => Math.Round(value, 2, MidpointRounding.ToEven);

    private sealed class IncomeModifierCache
    {
        public Dictionary<Family, double> Modifiers { get; } = [];
    }
}
