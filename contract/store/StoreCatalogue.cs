using Newtonsoft.Json.Linq;
using TarvelLogic;

namespace Tarvello.Contract;

/// <summary>A product of the store as game and server know it.</summary>
/// <param name="Shelf">Products on one shelf rest together: the steps of one offer.</param>
/// <param name="Rest">Seconds until the shelf is full again. The store takes no money, so this is its price.</param>
/// <param name="Type">What the server has to know of it; otherwise its goods are the game's own affair.</param>
public sealed record StoreEntry(string ProductId, string Shelf, double Rest, OfferType Type = OfferType.Unknown, int OfferId = 0);

/// <summary>Every product that the content names, wherever it does. So none can be on sale that the store doesn't know.</summary>
public sealed class StoreCatalogue
{
    private const double Week = 604800;

    /// <summary>Once in a life.</summary>
    private const double Never = 1e10;

    private static readonly string[] Files = ["shop_products", "remote_shop", "game_shops", "npc_offers"];

    private readonly Dictionary<string, StoreEntry> _entries = [];

    public StoreCatalogue(SharedContent content)
    {
        foreach (var entry in Files.SelectMany(file => Objects(content.Text(file))))
        {
            if ((string?)(entry["ShopProductId"] ?? entry["StoreProductId"] ?? entry["ProductId"]) is { Length: > 0 } id)
                Add(new StoreEntry(id, id, RestOf(entry)));
        }
        foreach (var offer in Objects(content.Text("special_offers")).Where(static entry => entry["Id"] != null))
            AddOffer(offer);
        var vip = content.Record<VIPConfig>("vip_config");
        Add(new StoreEntry(vip.VipPackageId, vip.VipPackageId, vip.Validity, OfferType.VipOffer));
        Add(new StoreEntry(vip.VipStarterPackPackageId, vip.VipStarterPackPackageId, Never, OfferType.VipStarterPackOffer));
    }

    public StoreEntry? Find(string productId) => _entries.GetValueOrDefault(productId);

    /// <summary>Seconds until it can be had again. A shelf rests as long as what was last taken from it says, not what comes next.</summary>
    /// <param name="taken">When, by shelf and by product. Older servers tell of shelves alone.</param>
    public double SecondsOfRest(StoreEntry entry, IReadOnlyDictionary<string, double> taken, double now)
    {
        if (!taken.TryGetValue(entry.Shelf, out var at))
            return 0;
        var last = _entries.Values.FirstOrDefault(other => other.Shelf == entry.Shelf && taken.TryGetValue(other.ProductId, out var moment) && moment == at) ?? entry;
        return RestRule.SecondsLeft(at, last.Rest, now);
    }

    /// <summary>An offer with several products sells one after the other, and rests longer after each.</summary>
    private void AddOffer(JObject offer)
    {
        var id = (int)offer["Id"]!;
        var steps = offer["ProductIds"]?.Values<string>().ToArray() ?? [];
        var rests = offer["StepRests"]?.Values<double>().ToArray() ?? [];
        for (var i = 0; i < steps.Length; i++)
            Add(new StoreEntry(steps[i]!, $"offer {id}", i < rests.Length ? rests[i] : RestOf(offer), OfferType.SpecialOffer, id));
        if ((string?)offer["ProductId"] is { Length: > 0 } product)
            Add(new StoreEntry(product, $"offer {id}", RestOf(offer), OfferType.SpecialOffer, id));
    }

    private void Add(StoreEntry entry) => _entries[entry.ProductId] = entry;

    private static double RestOf(JObject entry) => (double?)entry["RestSeconds"] ?? Week;

    private static IEnumerable<JObject> Objects(string? text) =>
        text == null ? [] : JToken.Parse(text).SelectTokens("$..*").OfType<JObject>();
}
