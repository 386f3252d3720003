/*
 * Calls that tell the server of bought VIP time and bought offers. They differ in route and
 * content but share one way of being kept; only the offer claim posts an id and demands a save.
 */
namespace TarvelLogic;

public sealed class SetVipStatusRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Report;

    /// <summary>
    /// `ShopFeature` listens for answers under this exact text, so both must change together.
    /// </summary>
    public override string Route() => "/users/setVip2/";
}

public sealed class SetVipStarterpackStatusRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Report;

    public override string Route() => "/users/setVipStarterPack/";
}

/// <summary>Fetches what a bought offer adds to the items on the server.</summary>
public sealed class ClaimSpecialOfferServerItems(int offerId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Report;

    public override Method GetMethod() => Method.Post;

    public override bool IsSaveRequired() => true;

    public override string Route() => "/users/offers/bought/";

    public override Params GetParams() => new() { ["offerId"] = Text(offerId) };
}
