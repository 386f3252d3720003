/*
 * Sells the offers of the shared "guild_shop" list. Buy finds the offer and the guild, then checks
 * a count in the live database against the offer's limit before it gives anything. The weekly job
 * set up in Map empties these counts, which is what makes the limit weekly.
 */
using TarvelLogic;
using Tarvello.Contract;
using Tarvello.Server.Live;

namespace Tarvello.Server;

/// <summary>
/// What guild coins are good for. Games pay by themselves once they hear that it is theirs; here stands how often each offer was
/// taken this week, by a member or by the whole guild.
/// </summary>
internal sealed class GuildShops(Guilds guilds, ItemCatalogue items, SharedContent content) : IFeature
{
    private const double Week = 7 * OnceADay.Day;

    private readonly Lazy<Dictionary<int, ShopOfferModel>> _offers = new(() => content.List<ShopOfferModel>("guild_shop").ToDictionary(static offer => offer.Id));

    public void Map(Api api)
    {
        api.Readable("GuildShop/TimeTillLimitReset", LiveReaders.Everybody);
        api.Readable("GuildShop/GuildProgresses/*", LiveReaders.Guild);
        api.Readable("GuildShop/UsersProgresses/*", LiveReaders.Owner);
        api.Each(Period.Week, "guild shop", static call => call.Live.Set(
            ("GuildShop/GuildProgresses", null), ("GuildShop/UsersProgresses", null), ("GuildShop/TimeTillLimitReset", Recurring.StartOf(Period.Week, call.Now) + Week)));
        api.Get("users/guildShop/buyOffer", Buy);
    }

    private Reply Buy(Call call)
    {
        if (_offers.Value.GetValueOrDefault(call.Fields.Whole("offerId")) is not { Item: { } goods } offer)
            throw Refusal.NotFound("The shop has no such offer.");
        var isForGuild = offer.Origin == ShopOfferOrigin.GuildLeaderShop;
        var guild = isForGuild ? guilds.OwnAsOfficer(call) : guilds.Own(call);
        // Leader offers have one count for the guild, so each purchase by an officer uses up the
        // same limit; other offers count for each player.
        var node = isForGuild ? $"GuildShop/GuildProgresses/{guild.Id}/{offer.Id}" : $"GuildShop/UsersProgresses/{call.Player.Id}/{offer.Id}";
        // A missing node counts as 0. With a limit of 2, counts 0 and 1 pass and 2 is refused.
        var bought = call.Live.At(node).Read<int?>() ?? 0;
        if (bought >= offer.Limit)
            throw Refusal.Conflict("This is sold out until next week.");
        call.Live.Set((node, bought + 1));
        // Grant stores only server items, in the player's inventory, so a guild item must be added
        // and stored here.
        if (items.Find(goods.TemplateId) is { IsGuildItem: true } item)
        {
            guild.Inventory.Add(item, goods.Amount, call.Now);
            guilds.Store(call, guild);
        }
        return new Reply(Carry: Carry.User | Carry.Guild, Reward: items.Grant(call.Player, [KeyValuePair.Create(goods.TemplateId, goods.Amount)], call.Now));
    }
}
