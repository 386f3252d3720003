/*
 * Sorts the members that name items into taken and given, and reports known items that are taken
 * though nothing gives them. ItemsOf reads the ids from a member, and IsPrice decides its side by
 * its name and the members around it. The second half compares event_quests with the quests that
 * the events list, in both directions.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

/// <summary>Whether players can have what is asked of them, and do what is written for them.</summary>
internal sealed partial class ContentFaults
{
    /// <summary>Members that name what is taken. All others name what is given.</summary>
    private static readonly string[] Prices = ["PriceModel", "Price", "TryPrice", "ActionItem", "ResetBoardPrice", "Ingredients", "GuildPartyIngredientModels", "Boosters"];

    /// <summary>The coins for gifts to friends and to the guild: the rules themselves give them.</summary>
    private static readonly int[] GivenForGifts = [Friends.ITEM_BLESS_COIN_INDEX, new NetworkConfig().GuildCoinItemTemplateId];

    private void CheckWithinReach()
    {
        // Each value is visited and its parent property kept; elements of an array have no such
        // parent and fall away. The lookup puts prices under true and gifts under false.
        var goods = _files.SelectMany(static file => file.Value.SelectTokens("$..*").Select(token => (File: file.Key, Member: token.Parent as JProperty)))
            .Where(static entry => entry.Member is { Name: "TemplateId" or "ItemId" or "ItemIdsAmount" or "TokenId" or "ChanceToReward" or "Slots" })
            .SelectMany(entry => ItemsOf(entry.Member!).Select(item => (entry.File, Member: entry.Member!, Item: item))).ToLookup(static entry => IsPrice(entry.Member));
        var given = goods[false].Select(static entry => entry.Item).Concat(GivenForGifts).ToHashSet();
        // Ids that items.json lacks are left to CheckMember.
        foreach (var (file, price, item) in goods[true].Where(entry => !given.Contains(entry.Item) && Ids("items").Contains(entry.Item)))
            Fault(file, price, $"takes item {item}, which nothing gives");

        var asked = new HashSet<int>();
        foreach (var (file, one) in _files.Where(static file => file.Key.StartsWith("events/", StringComparison.Ordinal)))
        {
            var quests = one.SelectTokens("Config.EventQuestsBackendConfig.Quests[*].Quest").Select(static quest => (int)quest).ToHashSet();
            asked.UnionWith(quests);
            foreach (var quest in Entries("event_quests").Where(quest => quests.Contains((int)quest["Id"]!)
                && Number(quest, "RequiredEventQuest") is > 0 and var first && !quests.Contains((int)first)))
                Fault(file, one, $"never asks quest {quest["Id"]}: that waits for quest {quest["RequiredEventQuest"]}, which this event lacks");
        }

        foreach (var quest in Entries("event_quests").Where(quest => !asked.Contains((int)quest["Id"]!)))
            Fault("event_quests", quest, "is asked by no event");
    }

    /// <summary>
    /// The keys of ChanceToReward are weights, not ids: a weight of 70 that holds 12 and 13 gives
    /// 12 and 13.
    /// </summary>
    private static IEnumerable<int> ItemsOf(JProperty member) => member.Name == "ChanceToReward" ? member.Value.SelectMany(static weight => IdsIn(((JProperty)weight).Value)) : IdsIn(member.Value);

    /// <summary>
    /// Slots counts only as the member itself, as in recipes. Were it among Prices, the ToBuy of a
    /// shop's slot would lie below it and be mistaken for a price.
    /// </summary>
    private static bool IsPrice(JProperty member) => member.Name == "Slots" || member.Ancestors().OfType<JProperty>().Any(static above => Prices.Contains(above.Name));
}
