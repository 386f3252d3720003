/*
 * Sells the offers of a running shop event: Buy checks the offer and its limit, takes the price
 * and grants the goods, and Events stores the raised count with the run.
 */
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>Stalls that take an event's own money.</summary>
internal sealed class ShopEvents(Events events) : IFeature
{
    public void Map(Api api) => api.Get("users/newEvents/buyShopOffer", events.Action(EventModelType.Shop, Buy));

    private static Reply Buy(EventVisit visit)
    {
        var id = visit.Call.Fields.Whole("offerId");
        if (visit.Config.ShopConfig!.Offers.Find(one => one.Id == id) is not { Item: { } goods, Price: { } price } offer)
            throw Refusal.NotFound("The stall has no such offer.");
        var bought = visit.Progress.EventShopProgress!.ShopSlotToBuyCount;
        var count = bought.GetValueOrDefault(id);
        // With a limit of 2, counts 0 and 1 pass and the third purchase is refused.
        if (count >= offer.Limit)
            throw Refusal.Conflict("This is sold out.").With(Carry.User | Carry.EventsProgress);
        visit.Take(price);
        bought[id] = count + 1;
        return new Reply(Reward: visit.Grant(goods));
    }
}
