using System.Globalization;

namespace TarvelLogic;

/// <summary>Takes a product out of the store. The server answers each one once, however often it is asked.</summary>
public sealed class BuyInStoreRequest(string productId, int offerId, OfferType type, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    internal const string Address = "/store/buy/";

    /// <summary>The shelf is empty, which this device didn't know.</summary>
    internal const ResponseStatus TakenElsewhere = (ResponseStatus)409;

    public override Keeping Keeping => Keeping.Report;

    public override Method GetMethod() => Method.Post;

    public override string Route() => Address;

    public override Params GetParams() => new() { ["productId"] = productId, ["offerId"] = Text(offerId), ["offerType"] = Text((int)type) };

    /// <summary>The same purchase, for one more try.</summary>
    internal BuyInStoreRequest Again() => new(productId, offerId, type) { Id = Id };

    internal PurchasedProduct Report(PurchaseStatus result) => new(Id, productId, offerId, type, result);

    /// <summary>What the call was about, as it was written down.</summary>
    internal static PurchasedProduct Read(OpenCall call, PurchaseStatus result)
    {
        return new(call.Id, call.Params?["productId"] ?? "", Number("offerId"), (OfferType)Number("offerType"), result);

        int Number(string name) => int.TryParse(call.Params?.GetValueOrDefault(name), CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
