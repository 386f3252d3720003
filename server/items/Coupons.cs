/*
 * Redeems coupon codes from the shared content: Redeem looks the code up, records the claim in
 * claimed_coupons and only then grants the reward.
 */
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>Each code once for each player. The game takes the reward out of the result, so the envelope carries none.</summary>
internal sealed class Coupons(SharedContent content, ItemCatalogue items) : IFeature
{
    public sealed class Coupon
    {
        public int Id { get; set; }
        public string Code { get; set; } = "";
        public Dictionary<int, double> Reward { get; set; } = [];
    }

    /// <summary>
    /// Letter case doesn't matter, so two codes that differ only in case would make ToDictionary
    /// throw at first use.
    /// </summary>
    private readonly Lazy<Dictionary<string, Coupon>> _coupons = new(() =>
        content.List<Coupon>("coupons").ToDictionary(coupon => coupon.Code, StringComparer.OrdinalIgnoreCase));

    public IEnumerable<SchemaStep> Schema =>
    [
        new("coupons 1", """
            create table claimed_coupons (user text references users on delete cascade, coupon integer, primary key (user, coupon)) without rowid;
            """),
    ];

    /// <summary>Ten guesses a minute find no code.</summary>
    public void Map(Api api) => api.Get("users/getCoupon", Redeem, eachMinute: 10);

    private Reply Redeem(Call call)
    {
        if (!_coupons.Value.TryGetValue(call.Fields.Text("coupon"), out var coupon))
            return Reply.Of(new ReedemCode());
        // The insert is also the check: the primary key lets a second claim change 0 rows, so it
        // returns before Grant.
        if (call.Connection.Run("insert into claimed_coupons values ($1, $2) on conflict do nothing", call.Player.Id, coupon.Id) == 0)
            return Reply.Of(new ReedemCode { Status = "claimed", Id = coupon.Id });
        // Grant is called for the inventory alone; its returned reward is dropped.
        items.Grant(call.Player, coupon.Reward, call.Now);
        return Reply.Of(new ReedemCode { Status = "ok", Id = coupon.Id, Reward = coupon.Reward }, Carry.User);
    }
}
