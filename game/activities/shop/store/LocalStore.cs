using Tarvello.Contract;

namespace Tarvello;

/// <summary>
/// Stands in for a store and takes no money: what was taken rests for a while instead. The game's server keeps the books, so that
/// they are the same on all devices of a player.
/// </summary>
public sealed class LocalStore : IStore
{
    internal const string Record = "store";

    /// <summary>When something was last taken from each shelf, and each product, as the server has said.</summary>
    private readonly Setting<Dictionary<string, double>> _taken = new("store_taken", []);

    private readonly List<BuyInStoreRequest> _unsettled = [];

    /// <summary>For developers: the next purchase ends like this, whatever the server says.</summary>
    public PurchaseStatus? NextResult { get; set; }

    public string? FirstNotice => "STORE_FIRST_NOTICE";

    private static StoreCatalogue Catalogue => GameMaster.ScriptableObjectConfigsManager.Store;

    public StoreProduct? Find(string? productId)
    {
        if (productId == null || (Catalogue.Find(productId) ?? FindRemote(productId)) is not { } entry)
            return null;
        var rest = Catalogue.SecondsOfRest(entry, _taken.Value, Timer.ServerTimestamp());
        return new StoreProduct(productId, GameManager.Language.Get("STORE_PRICE_FREE"), rest <= 0, rest);
    }

    public void Buy(string productId, int offerId, string payload, OfferType type) => Ask(new BuyInStoreRequest(productId, offerId, type));

    /// <summary>The server knows the purchase by its number, so asking again buys nothing more.</summary>
    public void Retry()
    {
        var unsettled = _unsettled.ToArray();
        _unsettled.Clear();
        foreach (var purchase in unsettled)
            Ask(purchase.Again());
    }

    /// <summary>The call that bought it is crossed out by the save that holds the goods.</summary>
    public void Finish(string purchaseId)
    {
    }

    /// <summary>What the answer of the server brings, once, whoever hears it: also the game after a crash.</summary>
    internal static void Register()
    {
        Carried.On<Dictionary<string, double>>(Record, static taken => (GameMaster.PurchaseProcessing.Store as LocalStore)?._taken.Value = taken);
        OpenCalls.OnAnswer(BuyInStoreRequest.Address, static (_, call) =>
            GameMaster.PurchaseProcessing.OnInappPurchaseProcessingFinished(BuyInStoreRequest.Read(call, PurchaseStatus.Validated)));
    }

    /// <summary>A server may sell more than this game's own content names.</summary>
    private static StoreEntry? FindRemote(string productId) =>
        GameManager.Shop.RemoteData?.RemoteProducts.Values.FirstOrDefault(product => product.ShopProductId == productId) is { } product
            ? new StoreEntry(productId, productId, product.RestSeconds)
            : null;

    private async void Ask(BuyInStoreRequest purchase)
    {
        if (NextResult is { } result)
        {
            NextResult = null;
            await Task.Yield();
            GameMaster.PurchaseProcessing.OnInappPurchaseProcessingFinished(purchase.Report(result));
            return;
        }

        var reply = await purchase.AskAsync();
        // The answer may be there, but the disk has not taken what it brings: that comes as soon as it can be saved.
        if (!OpenCalls.IsDecided(reply) || (reply!.Status == ResponseStatus.Ok && !GameManager.Player.HasPurchase(purchase.Id)))
        {
            _unsettled.Add(purchase);
            GameMaster.PurchaseProcessing.OnInappPurchaseProcessingFinished(purchase.Report(PurchaseStatus.Unknown));
        }
        else if (reply!.Status != ResponseStatus.Ok)
        {
            GameMaster.PurchaseProcessing.OnInappPurchaseProcessingFinished(purchase.Report(PurchaseStatus.Invalid));
            AlertManager.Show(reply.Status == BuyInStoreRequest.TakenElsewhere ? "STORE_TAKEN_ELSEWHERE" : "STORE_REFUSED");
        }
    }
}
