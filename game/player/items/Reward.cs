/*
 * Gathers amounts by item id along with ready-made items, and books them for the player. Claim
 * gets both from GetItems and hands each to ClaimItem, which only logs server and guild items,
 * adds currencies to the pocket and sends the rest to AddToInventory, where a modifier may start
 * instead of being stored. Unless silent, OnItemClaimed then carries the multiplied amount.
 */
using Newtonsoft.Json;

namespace TarvelLogic;

/// <summary>Items that the player gets together. Every gain of the game but income goes through <see cref="ClaimItem"/>.</summary>
public sealed class Reward
{
    public Dictionary<int, double> ItemIdsAmount { get; set; } = [];

    /// <summary>What was worked out for this player; authors name only ids.</summary>
    [JsonIgnore]
    public List<Item> AddedItems { get; } = [];

    public static Reward FromRewardModel(RewardModel? dataRewardModel)
    {
        var reward = new Reward();
        // No model gives an empty reward. Amounts lose their fraction, 2.9 becoming 2, and a
        // repeated template id keeps its last amount.
        foreach (var item in dataRewardModel?.Items ?? [])
            reward.ItemIdsAmount[item.TemplateId] = Math.Truncate(item.Amount);
        return reward;
    }

    /// <summary>Puts an item where its kind belongs, and tells the game.</summary>
    /// <param name="mod">Multiplies the amount.</param>
    public static void ClaimItem(Item? item, int mod, bool silent)
    {
        if (item == null)
        {
            Log.Warning("Item is null");
            return;
        }

        var amount = item.Amount * mod;
        // The server has booked it, for the player or for his guild.
        if (item.IsServerItem || item.IsGuildItem)
            Log.Info("item unclaimable, not added localy");
        else if (GameManager.Items.GetCurrencyOfItem(item.Id) is { } currency)
            AddToPocket(currency, amount);
        else
            AddToInventory(item, amount);
        // Raised for server and guild items too, so listeners also hear of gains that are not
        // booked here.
        if (!silent)
            EventManager.OnItemClaimed.Invoke(item, amount);
    }

    public bool Claim(bool dontMarkAsClaimed, int mod, bool silent)
    {
        // An id without a template comes as null; ClaimItem warns and returns, so the other items
        // are still claimed.
        foreach (var item in GetItems())
            ClaimItem(item, mod, silent);
        return true;
    }

    /// <summary>None stands for an id that no template has.</summary>
    public List<Item?> GetItems() => [.. ItemIdsAmount.Select(static entry => Item.Create(entry.Value, entry.Key)), .. AddedItems];

    public void AddItem(Item? item)
    {
        // Replaces an amount already there for this id, where SumReward would add to it.
        if (item != null)
            ItemIdsAmount[item.Id] = item.Amount;
    }

    /// <summary>
    /// Kept among AddedItems, so it neither overwrites a jules amount stored by id nor gets written
    /// to JSON.
    /// </summary>
    public void AddJules(double basicCurrencyAmount) =>
        AddedItems.Add(new Item(GameManager.Items.GetJulesCurrencyTemplayeItem().Data, basicCurrencyAmount, true));

    public void SumReward(Reward toAdd)
    {
        // Having 5 and adding 3 gives 8; an id not yet there starts from 0. Only amounts by id are
        // merged.
        foreach (var (id, amount) in toAdd.ItemIdsAmount)
            ItemIdsAmount[id] = ItemIdsAmount.GetValueOrDefault(id) + amount;
    }

    /// <summary>
    /// Takes over the dictionary itself, so a later AddItem on either reward shows in both.
    /// </summary>
    public void UpdateModel(Reward model) => ItemIdsAmount = model.ItemIdsAmount;

    private static void AddToPocket(Currency currency, double amount)
    {
        currency.AddSingle(amount, true, false, Family.Unknown);
        Log.Info(currency.Type switch
        {
            CurrencyType.Basic => "Claimed jules currency item with amount : ",
            CurrencyType.Premium => "Claimed premium item with amount: ",
            _ => "Claimed watts item with amount: ",
        } + amount);
    }

    private static void AddToInventory(Item item, double amount)
    {
        switch (item.Type)
        {
            case ItemType.Trophy:
                item.GetInventory()?.AddItem(item.Id, amount, 0);
                Log.Info("Claimed trophy" + item.GetName());
                break;
            case ItemType.Avatar:
                item.GetInventory()?.AddItem(item.Id, amount, 0);
                Log.Info("Claimed avatar" + item.GetName());
                break;
            case ItemType.Modyfier:
                // BeginAtOnce decides whether the modifier starts now or waits in the inventory
                // for UseModifier. One without an income model is stored in either case.
                if (item.IncomeModyfier != null && DynamicIncomeModyfiers.BeginAtOnce)
                    GameManager.DynamicIncomeModyfiers.ModifierClaimed(item, amount);
                else
                    item.GetInventory()?.AddItem(item.Id, amount, 0);
                Log.Info($"Claimed item  {item.GetName()} with amount {amount}");
                break;
            default:
                // Time grows with the amount: 3 pieces of 60 seconds add 180. Without a time limit
                // it is 0.
                item.GetInventory()?.AddItem(item.Id, amount, item.IsTimeValid ? item.SecondsOfTimeToAdd * amount : 0);
                break;
        }
    }
}
