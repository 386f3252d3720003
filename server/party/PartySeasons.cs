/*
 * Adds up what guilds score in a season and, when it ends, sends rewards to the best.
 * GuildParties.Insert calls Add, which books points under the season number in the live node.
 * PartyPlan.BeginSeason calls Reward for that number and only then raises it, so later points
 * begin new rows.
 */
using System.Globalization;
using TarvelLogic;

namespace Tarvello.Server;

/// <summary>What guilds have cooked in each month. Earlier seasons stay, for whoever wants to look back.</summary>
internal static class PartySeasons
{
    public const string SenderTag = "LETTER_SEASON_SENDER";
    public const string MessageTag = "LETTER_SEASON";

    /// <summary>
    /// Add needs the primary key: its upsert finds the guild's row of the season by it.
    /// </summary>
    public static readonly SchemaStep[] Schema =
    [
        new("party scores 1", """
            create table party_scores (season integer, guild text, score real not null, primary key (season, guild)) without rowid;
            create index party_scores_by_rank on party_scores (season, score desc);
            """),
    ];

    /// <returns>What the guild has now in this season.</returns>
    public static double Add(Call call, string guildId, double points) => call.Connection.Value<double>("""
        insert into party_scores values ($1, $2, $3) on conflict do update set score = score + excluded.score returning score
        """, Current(call), guildId, points);

    /// <summary>
    /// Gives 0 before the first season has begun; BeginSeason rewards no season with that number.
    /// </summary>
    public static int Current(Call call) => call.Live.At("Parties/PartySeason").Read<int?>() ?? 0;

    /// <summary>Every member of a winning guild gets a letter.</summary>
    /// <param name="english">What it says.</param>
    public static void Reward(Call call, int season, IReadOnlyList<RankingRewardModel> rewards, (string Sender, string Message) english)
    {
        // The join leaves out guilds that no longer exist, and those behind move up. Equal scores
        // are ordered by guild id. Without rewards the limit is 0, and nobody wins.
        var winners = call.Connection.Rows("""
            select guild from party_scores join guilds on id = guild where season = $1 and score > 0 order by score desc, guild limit $2
            """, static row => row.GetString(0), season, rewards.Select(static reward => reward.LastPlace).DefaultIfEmpty().Max());
        foreach (var (place, id) in winners.Index())
        {
            // The index starts at 0 and places at 1: index 1 is place 2, which a reward for places
            // 2 to 3 covers. Where ranges overlap, the first counts.
            var goods = rewards.FirstOrDefault(reward => place + 1 >= reward.FirstPlace && place + 1 <= reward.LastPlace)?.Reward?.Items;
            if (goods is not { Count: > 0 } || Guilds.Find(call.Connection, id) is not { } guild)
                continue;
            // The order matters to the text: {0} becomes the guild's name and {1} its place.
            string[] values = [guild.Name, (place + 1).ToString(CultureInfo.InvariantCulture)];
            // Members whose player isn't found are passed over.
            foreach (var member in guild.MemberIds.Select(call.Players.Find).OfType<Player>())
            {
                Letters.Send(call, member, new MailboxMessage
                {
                    DevMessage = true,
                    Sender = english.Sender,
                    SenderTag = SenderTag,
                    Message = string.Format(CultureInfo.InvariantCulture, english.Message, values),
                    MessageParts = [MessageTag, .. values],
                    ItemIds = [.. goods.Select(static item => item.TemplateId)],
                    ItemAmounts = [.. goods.Select(static item => (long)item.Amount)],
                });
            }
        }
    }
}
