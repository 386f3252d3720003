using TarvelLogic;

namespace Tarvello.Server;

/// <summary>
/// Remembers purchases and honours each of them once. The game reports what it bought without any proof, so only
/// what the store has entered here counts. The store takes no money: it enters whatever the player has agreed to.
/// </summary>
internal sealed class Purchases(SharedContent content, ItemCatalogue items) : IFeature
{
    private const double StarterPackSeconds = 604800;

    internal sealed class SpecialOffer
    {
        public int Id { get; set; }
        public RewardModel? RewardModel { get; set; }
    }

    private readonly Lazy<Dictionary<int, SpecialOffer>> _offers = new(() => content.List<SpecialOffer>("special_offers").ToDictionary(offer => offer.Id));
    private readonly Lazy<VIPConfig> _vip = new(() => content.Record<VIPConfig>("vip_config"));

    public IEnumerable<SchemaStep> Schema =>
    [
        new("store 1", """
            create table purchases (
                number integer primary key, user text not null references users on delete cascade,
                kind integer not null, offer integer not null, at real not null);
            create index purchases_by_user on purchases (user, kind, offer);
            """),
    ];

    public void Map(Api api)
    {
        api.Post("store/buy", Buy, eachMinute: 60);
        api.Get("users/setVip2", call => ExtendVip(call, OfferType.VipOffer, OfferType.VipStarterPackOffer));
        api.Get("users/setVipStarterPack", call => ExtendVip(call, OfferType.VipStarterPackOffer));
        api.Post("users/offers/bought", DeliverOffer);
    }

    /// <summary>Other kinds of purchases are wholly the game's affair.</summary>
    private Reply Buy(Call call)
    {
        var kind = (OfferType)call.Fields.Whole("offerType", 1, (int)OfferType.VipStarterPackOffer);
        var offer = kind == OfferType.SpecialOffer ? call.Fields.Whole("offerId") : 0;
        if (kind == OfferType.SpecialOffer && !_offers.Value.ContainsKey(offer)) throw Refusal.BadInput("There is no such offer.");
        if (kind is OfferType.SpecialOffer or OfferType.VipOffer or OfferType.VipStarterPackOffer)
            call.Connection.Run("insert into purchases (user, kind, offer, at) values ($1, $2, $3, $4)", call.Player.Id, (int)kind, offer, call.Now);
        return new Reply();
    }

    /// <summary>
    /// The game repeats its registration until it hears of success, and may then call a starter pack a VIP package.
    /// So the route doesn't decide what was bought, and a repeated call finds its VIP running and is content.
    /// </summary>
    private Reply ExtendVip(Call call, params ReadOnlySpan<OfferType> kinds)
    {
        foreach (var kind in kinds)
        {
            if (!Consume(call, kind, 0)) continue;
            var seconds = kind == OfferType.VipOffer ? _vip.Value.Validity : StarterPackSeconds;
            call.Player.User.VipValidity = Math.Max(call.Now, call.Player.User.VipValidity) + seconds;
            return new Reply(Carry: Carry.User);
        }
        return call.Player.IsVip(call.Now) ? new Reply(Carry: Carry.User) : throw Refusal.Unauthorized("No VIP package was bought.");
    }

    /// <summary>The game has taken everything but the server items.</summary>
    private Reply DeliverOffer(Call call)
    {
        var id = call.Fields.Whole("offerId");
        if (!Consume(call, OfferType.SpecialOffer, id)) throw Refusal.Unauthorized("This offer was not bought.");
        var content = _offers.Value.GetValueOrDefault(id)?.RewardModel?.Items ?? [];
        items.Grant(call.Player, content.Select(item => KeyValuePair.Create(item.TemplateId, item.Amount)), call.Now);
        return new Reply(Carry: Carry.User);
    }

    private static bool Consume(Call call, OfferType kind, int offer) =>
        call.Connection.Run("delete from purchases where number = (select min(number) from purchases where user = $1 and kind = $2 and offer = $3)",
            call.Player.Id, (int)kind, offer) > 0;
}
