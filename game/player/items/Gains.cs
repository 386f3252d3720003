using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>What has a green button waits for the player. Everything else goes on by itself.</summary>
public enum GainKind
{
    /// <summary>Hangs in the light for a second.</summary>
    Passing,

    /// <summary>Owned for the first time.</summary>
    First,

    /// <summary>Something is in it.</summary>
    Closed,
}

/// <summary>A thing that the player has just got; it is his already.</summary>
/// <param name="Item">With the amount that he got.</param>
public sealed record Gain(Item Item, GainKind Kind)
{
    /// <summary>So much of it the balance tells only when the thing has arrived there.</summary>
    public double Untold { get; init; }

    /// <summary>Notes that the player has it now.</summary>
    public static Gain Of(Item item, double amount)
    {
        var isFirst = (GameManager.Player.FoundItems ??= []).Add(item.Id) && item.GetOwnedAmount() <= amount;
        return new Gain(new Item(item.Data, amount), KindOf(item, isFirst));
    }

    /// <summary>Things of one kind are one; what waits comes after all that doesn't.</summary>
    public static List<Gain> AddUp(IEnumerable<Gain> gains) =>
    [
        .. gains.GroupBy(static gain => gain.Item.Id)
            .Select(static same => new Gain(new Item(same.First().Item.Data, same.Sum(static gain => gain.Item.Amount)), same.Max(static gain => gain.Kind))
            {
                Untold = same.Sum(static gain => gain.Untold),
            })
            .OrderBy(static gain => gain.Kind),
    ];

    /// <summary>What still waits after all were seen together. Of many first ones only the most seldom has a moment of its own.</summary>
    public static IEnumerable<Gain> WaitingAmong(IReadOnlyList<Gain> gains)
    {
        const int mostFirst = 3;
        var first = gains.Where(static gain => gain.Kind == GainKind.First)
            .OrderByDescending(static gain => gain.Item.Type == ItemType.Trophy).ThenBy(static gain => gain.Item.Amount).ToArray();
        return [.. first.Take(first.Length > mostFirst ? 1 : mostFirst), .. gains.Where(static gain => gain.Kind == GainKind.Closed)];
    }

    internal static GainKind KindOf(Item item, bool isFirst) =>
        item.IsToOpen ? GainKind.Closed : isFirst && IsOfUse(item) ? GainKind.First : GainKind.Passing;

    /// <summary>Balances are seen all day, and what nobody can use yet means nothing to him.</summary>
    private static bool IsOfUse(Item item)
    {
        if (GameManager.Items.GetCurrencyOfItem(item.Id) != null)
            return false;
        var config = GameManager.Backend.NetworkConfiguration;
        var level = item.Target switch
        {
            TargetPlace.Craft => config.CraftsUnlockLevel,
            TargetPlace.EnhancePanel => config.SoulOfTheGodRequiredLevel,
            TargetPlace.MineCrafts or TargetPlace.Mine => config.HellMineUnlockLevel,
            _ => 0,
        };
        return GameManager.Player.GetCurrentLevel() >= level;
    }
}

public sealed partial class Player
{
    /// <summary>All that he has ever had, so that the first of its kind is noticed.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public HashSet<int>? FoundItems { get; set; }
}
