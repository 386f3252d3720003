namespace OrrisKit;

/// <summary>
/// Sells for the game: <see cref="Tarvello.LocalStore"/>, or a real one in its place. It tells <see cref="PurchasePorcessing"/> of every purchase,
/// also of one that nobody waits for: bought on another device, or settled long after.
/// </summary>
public interface IStore
{
    /// <summary>Key of what the player has to know before his first purchase; none when the store tells him by itself.</summary>
    string? FirstNotice { get; }

    /// <summary>None when the store doesn't sell it.</summary>
    StoreProduct? Find(string? productId);

    /// <param name="payload">Goes along for those who look into a complaint.</param>
    void Buy(string productId, int offerId, string payload, OfferType type);

    /// <summary>Asks after the purchases that are not settled yet, at once.</summary>
    void Retry();

    /// <summary>Its goods lie on the disk: from now on the store may forget the purchase.</summary>
    void Finish(string purchaseId);
}

/// <param name="LocalizedPrice">Shown as it is.</param>
/// <param name="SecondsOfRest">It can be bought again then; 0 for what doesn't rest.</param>
public sealed record StoreProduct(string Id, string LocalizedPrice, bool IsAvailableToPurchase, double SecondsOfRest = 0);

public enum PurchaseStatus
{
    /// <summary>The store doesn't know yet. It will say so.</summary>
    Unknown = 0,

    /// <summary>Paid: the goods are the player's.</summary>
    Validated = 1,

    /// <summary>Nothing was paid.</summary>
    Invalid = 2,
}

/// <summary>What became of a purchase.</summary>
/// <param name="Id">The store's own number of it. Whatever it reports, and however often, the goods come once.</param>
public sealed record PurchasedProduct(string Id, string ProdId, int InternalOfferId, OfferType Type, PurchaseStatus Result);
