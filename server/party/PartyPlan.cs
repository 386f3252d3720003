using TarvelLogic;

namespace Tarvello.Server;

/// <summary>What parties take and give, anew each day.</summary>
internal sealed class PartyPlan(SharedContent content)
{
    public const string Plan = "Parties/Config";
    public const string Season = "Parties/PartySeason";

    private readonly Lazy<GuildPartyConfigModel> _config = new(() => content.Record<GuildPartyConfigModel>("guild_party_config"));

    public static GuildPartyModel Today(Call call) => call.Live.At(Plan).Read<GuildPartyModel>() ?? throw Refusal.Conflict("Nobody has planned a party.");

    /// <summary>The old parties go before the new plan comes, or a game would clear what belongs to the new day.</summary>
    public void BeginDay(Call call)
    {
        var id = (call.Live.At(Plan).Read<GuildPartyModel>()?.Id ?? _config.Value.LastId) + 1;
        var groups = _config.Value.Milestones;
        call.Live.Set(("Parties/Party", null));
        call.Live.Set((Plan, new GuildPartyModel
        {
            Id = id,
            CreatedTs = call.Now,
            Season = call.Live.At(Season).Read<int?>() ?? 0,
            Ingredients = [.. _config.Value.TierItemNumbers.SelectMany((count, index) => Choose(index + 1, count, id))],
            Milestones = groups.Count > 0 ? groups[id % groups.Count].Milestones : [],
        }));
    }

    /// <summary>The best guilds get letters, and all begin again.</summary>
    public void BeginSeason(Call call)
    {
        var season = call.Live.At(Season).Read<int?>() ?? 0;
        if (season > 0)
            PartySeasons.Reward(call, season, _config.Value.RankingRewards, Letters.InEnglish(content, PartySeasons.SenderTag, PartySeasons.MessageTag));
        call.Live.Set(("Parties/Scores", null), (Season, season + 1));
    }

    /// <summary>The ingredients of a tier take turns, each as often as the others.</summary>
    private IEnumerable<GuildPartyIngredientModel> Choose(int tier, int count, int id)
    {
        var all = _config.Value.GuildPartyIngredientModels.FindAll(one => one.TierId == tier);
        return Enumerable.Range(0, Math.Min(count, all.Count)).Select(place => all[((id * count) + place) % all.Count]);
    }
}
