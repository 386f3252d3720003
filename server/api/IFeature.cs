namespace Tarvello.Server;

/// <summary>One room of the server: its tables and its calls. <see cref="Features"/> lists them all.</summary>
/// <example>
/// A route reads its <see cref="Call.Fields"/>, changes the player, its tables and live nodes, and says what the answer carries:
/// <code>
/// api.Post("users/guilds/donate", Donate);
/// api.Each(Period.Week, "guild shop", call => call.Live.Set(("GuildShop/GuildProgresses", null)));
///
/// private Reply Donate(Call call)
/// {
///     var bonus = call.Fields.Modifier("xpMod", most: 0.9);
///     if (call.Player.User.GuildId == "") throw Refusal.Conflict("Only members donate.").With(Carry.User);
///     ...
///     call.Count(EventCounter.DonateGuild);
///     return new Reply(Carry: Carry.User | Carry.Guild);
/// }
/// </code>
/// All of it is stored together, or nothing when the route throws. Who calls, how often, and whether he only asks again, is settled before.
/// </example>
internal interface IFeature
{
    /// <summary>
    /// Tables that hold something of a player refer to him with "references users on delete cascade":
    /// then a deleted account leaves nothing behind.
    /// </summary>
    IEnumerable<SchemaStep> Schema => [];

    void Map(Api api);
}
