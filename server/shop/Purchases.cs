using Tarvello.Contract;
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>
/// The books of the store. It takes no money: what a player has taken rests for a while, on all of his devices. And it honours each
/// purchase once, since the game reports what it bought without any proof.
/// </summary>
internal sealed class Purchases(SharedContent content, ItemCatalogue items) : IFeature
{
    private const int Taken = 409;

    internal sealed class SpecialOffer
    {
        public int Id { get; set; }
        public RewardModel? RewardModel { get; set; }
    }

    private readonly Lazy<Dictionary<int, SpecialOffer>> _offers = new(() => content.List<SpecialOffer>("special_offers").ToDictionary(offer => offer.Id));
    private readonly Lazy<VIPConfig> _vip = new(() => content.Record<VIPConfig>("vip_config"));
    private readonly Lazy<StoreCatalogue> _catalogue = new(() => new StoreCatalogue(content));

    public IEnumerable<SchemaStep> Schema =>
    [
        new("store 1", """
            create table purchases (
                number integer primary key, user text not null references users on delete cascade,
                kind integer not null, offer integer not null, at real not null);
            create index purchases_by_user on purchases (user, kind, offer);
            """),
        new("store 2", """
            create table shelves (user text references users on delete cascade, shelf text, taken real not null, primary key (user, shelf)) without rowid;
            create table vip_gifts (user text primary key references users on delete cascade, day integer not null) without rowid;
            """),
        new("store 3", "drop table vip_gifts"),
    ];

    public void Map(Api api)
    {
        api.Fill("store", ReadShelves);
        api.Post("store/buy", Buy, eachMinute: 60);
        api.Get("users/setVip2", call => ExtendVip(call, OfferType.VipOffer, OfferType.VipStarterPackOffer));
        api.Get("users/setVipStarterPack", call => ExtendVip(call, OfferType.VipStarterPackOffer));
        api.Get("users/vipGift", GiveVipGift);
        api.OnVisit(static call => call.Player.VipGift.Look(call.Now));
        api.OnVisit(FollowClock);
        api.Post("users/offers/bought", DeliverOffer);
    }

    /// <summary>When the player has last taken something from each shelf, and each product.</summary>
    private static Dictionary<string, double> ReadShelves(Call call) =>
        call.Connection.Rows("select shelf, taken from shelves where user = $1", row => KeyValuePair.Create(row.GetString(0), row.GetDouble(1)), call.Player.Id).ToDictionary();

    /// <summary>The product alone says what is bought: the rest of the call is for the game's own use.</summary>
    private Reply Buy(Call call)
    {
        if (_catalogue.Value.Find(call.Fields.Text("productId")) is not { } entry)
            throw Refusal.NotFound("The store doesn't sell this.");
        if (_catalogue.Value.SecondsOfRest(entry, ReadShelves(call), call.Now) > 0)
            return new Reply(Carry: Carry.User) { Status = (ResponseStatus)Taken, Error = "This was taken already.", Also = ["store"] };
        // The shelf, and what was taken from it: that says how long it rests.
        foreach (var place in (string[])[entry.Shelf, entry.ProductId])
            call.Connection.Run("insert into shelves values ($1, $2, $3) on conflict do update set taken = excluded.taken", call.Player.Id, place, call.Now);
        if (entry.Type != OfferType.Unknown)
            call.Connection.Run("insert into purchases (user, kind, offer, at) values ($1, $2, $3, $4)", call.Player.Id, (int)entry.Type, entry.OfferId, call.Now);
        return new Reply { Also = ["store"] };
    }

    /// <summary>
    /// The game repeats its registration until it hears of success, and may then call a starter pack a VIP package.
    /// So the route doesn't decide what was bought, and a repeated call finds its VIP running and is content.
    /// </summary>
    private Reply ExtendVip(Call call, params ReadOnlySpan<OfferType> kinds)
    {
        foreach (var kind in kinds)
        {
            if (!Consume(call, kind, 0))
                continue;
            if (!call.Player.IsVip(call.Now))
                (call.Player.VipSince, call.Player.VipBefore) = (call.Now, call.Player.User.VipValidity);
            call.Player.User.VipValidity = Math.Max(call.Now, call.Player.User.VipValidity) + _vip.Value.Validity;
            return new Reply(Carry: Carry.User);
        }
        return call.Player.IsVip(call.Now) ? new Reply(Carry: Carry.User) : throw Refusal.Unauthorized("No VIP package was bought.");
    }

    /// <summary>Who became VIP while the clock ran ahead is it from now on, or from the end of what he had bought before, and no longer than he should.</summary>
    private static void FollowClock(Call call)
    {
        // A clock that has forgotten the time has it again soon.
        if (call.Now < call.Player.User.CreatedAt)
            return;
        var since = RestRule.BegunAt(call.Player.VipSince, Math.Max(call.Now, call.Player.VipBefore));
        call.Player.User.VipValidity -= call.Player.VipSince - since;
        call.Player.VipSince = since;
    }

    /// <summary>Once on each day, from midnight UTC, on which a VIP asks for it.</summary>
    private Reply GiveVipGift(Call call)
    {
        if (!call.Player.IsVip(call.Now))
            throw Refusal.Unauthorized("This is for VIPs.");
        if (!call.Player.VipGift.TryTake(call.Now))
            throw Refusal.Conflict("Today's gift is taken already.");
        var gift = _vip.Value.EverydayReward?.Items ?? [];
        return new Reply(Carry: Carry.User, Reward: items.Grant(call.Player, gift.Select(item => KeyValuePair.Create(item.TemplateId, item.Amount)), call.Now));
    }

    /// <summary>The game has taken everything but the server items.</summary>
    private Reply DeliverOffer(Call call)
    {
        var id = call.Fields.Whole("offerId");
        if (!Consume(call, OfferType.SpecialOffer, id))
            throw Refusal.Unauthorized("This offer was not bought.");
        var content = _offers.Value.GetValueOrDefault(id)?.RewardModel?.Items ?? [];
        items.Grant(call.Player, content.Select(item => KeyValuePair.Create(item.TemplateId, item.Amount)), call.Now);
        return new Reply(Carry: Carry.User);
    }

    private static bool Consume(Call call, OfferType kind, int offer) =>
        call.Connection.Run("delete from purchases where number = (select min(number) from purchases where user = $1 and kind = $2 and offer = $3)",
            call.Player.Id, (int)kind, offer) > 0;
}
