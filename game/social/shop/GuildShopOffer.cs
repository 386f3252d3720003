namespace TarvelloLogic;

/// <summary>An offer on the guild's cart. Those for the guild count what all its members have bought together.</summary>
public sealed class GuildShopOffer(ShopOfferModel? model) : ShopOffer(model)
{
    public bool IsLeaderOffer => Origin == ShopOfferOrigin.GuildLeaderShop;

    public override int BoughtCount =>
        ShopProgress is { } progress ? (IsLeaderOffer ? progress.GuildShopProgress : progress.UserShopProgress).ShopSlotToBuyCount.GetValueOrDefault(OfferId) : 0;

    /// <summary>What the whole guild has of it is bought by those who run it.</summary>
    public override bool IsForPlayer => !IsLeaderOffer || GameManager.Backend.Guilds is { IsLeader: true } or { IsOfficer: true };

    private static ShopProgressRealtime? ShopProgress => GameManager.Backend.GuildShop.ShopProgress;

    public override async void Buy(Action? onFinish)
    {
        if (!IsForPlayer)
        {
            AlertManager.Show("ALERT_GUILD_SHOP_FOR_OFFICERS");
            onFinish?.Invoke();
            return;
        }

        if (!IsAbleToBuy(onFinish, true))
            return;
        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new BuyGuildOfferRequest(OfferId).AskAsync();
        if (reply == null)
            AlertManager.Show("CONNCECTION_PROBLEMS");
        else if (reply.Status != ResponseStatus.Ok)
            AlertManager.Show(IsLeaderOffer ? "ALERT_GUILD_SHOP_REFUSED" : "CONNCECTION_PROBLEMS");
        onFinish?.Invoke();
    }
}
