/*
 * Goes through game_shops shop by shop: first the rules for the shop as a whole, then those for
 * each slot, whose goods are looked up in items.json. Faults of a shop go through ExpectInShop,
 * which puts the type in front. Faults of a slot name the type themselves where it matters, since
 * Fault adds only the nearest Id, which is the slot's own.
 */
using Newtonsoft.Json.Linq;

namespace Tarvello.Tests;

internal sealed partial class ContentFaults
{
    /// <summary>Purchases from the store are counted together with its products, so their ids must not meet.</summary>
    private const int FirstIdOfBots = 10000;

    private void CheckShops()
    {
        // A repeated id would make ToDictionary throw; CheckIds has reported it already, so the
        // first entry stands for it.
        var items = Entries("items").DistinctBy(static item => (int)item["Id"]!).ToDictionary(static item => (int)item["Id"]!);
        var types = new HashSet<string?>();
        foreach (var shop in Entries("game_shops"))
        {
            var type = (string?)shop["Type"];
            var slots = shop["Slots"]?.ToArray() ?? [];
            ExpectInShop(types.Add(type), "there is another of this type");
            ExpectInShop((bool?)shop["AreSlotsRandomized"] != true || Number(shop, "RefreshTime") > 0, "draws its goods, but never: set RefreshTime");
            ExpectInShop((bool?)shop["AreSlotsRandomized"] != true || (Number(shop, "NumberOfSlotsToChoose") > 0 && Number(shop, "NumberOfSlotsToChoose") <= slots.Length),
                "needs a NumberOfSlotsToChoose from 1 to the number of its slots");
            ExpectInShop(slots.Select(static slot => (int)slot["Id"]!).Distinct().Count() == slots.Length, "two slots have one id");
            foreach (var slot in slots)
            {
                var isForStore = (bool?)slot["IsForMoney"] == true;
                var sold = items.GetValueOrDefault((int?)slot.SelectToken("ToBuy.TemplateId") ?? 0);
                // The item is tested first, so that Amount is read only after it was found.
                Expect("game_shops", slot, sold != null && Number(slot["ToBuy"]!, "Amount") >= 1, $"sells nothing in the {type}: set ToBuy");
                Expect("game_shops", slot, (bool?)sold?["IsServerItem"] != true, $"sells an item of the server in the {type}, which would be lost");
                // Compares two yes-or-no answers, so it fails both for a face sold elsewhere and
                // for other goods sold among Avatars.
                Expect("game_shops", slot, (type == "Avatars") == ((string?)sold?["Type"] == "Avatar"), $"is in the wrong shop ({type}): faces belong to Avatars, and nothing else does");
                Expect("game_shops", slot, isForStore || (bool?)slot["IsForVideo"] == true || slot.SelectToken("PriceModel.TemplateId") != null,
                    $"has no price in the {type}: set PriceModel or IsForVideo");
                // Id 10000 passes and 9999 doesn't; a slot that isn't for money is free of all
                // three conditions.
                Expect("game_shops", slot, !isForStore || (type == "AutoBot" && slot["ProductId"] != null && (int)slot["Id"]! >= FirstIdOfBots),
                    $"can't be bought from the store: that needs the AutoBot shop, a ProductId, and an id from {FirstIdOfBots} on");
            }

            void ExpectInShop(bool isSound, string fault) => Expect("game_shops", shop, isSound, $"{type}: {fault}");
        }
    }
}
