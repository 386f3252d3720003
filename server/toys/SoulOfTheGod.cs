/*
 * Spends a stone, and a powder if one is named, on a draw that adds an entry to the player's
 * Enhances when it succeeds. Reset trades the whole list for a reward. The list is what both
 * share: its length goes into the chance as well as into the reward.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Enhances the soul of the god, or fails to: the server draws, and the stone is gone either way.</summary>
internal sealed class SoulOfTheGod(SharedContent content, ItemCatalogue items, SkillBounds skills) : IFeature
{
    private const int Success = 1;
    private const int Failure = 2;

    private readonly Lazy<SoulOfTheGodConfigModel> _config = new(() => content.Record<SoulOfTheGodConfigModel>("soul_config"));

    /// <summary>
    /// Both steps must stay although the second undoes the first: SchemaStep.Apply throws when a
    /// file records a step whose name is missing here.
    /// </summary>
    public IEnumerable<SchemaStep> Schema =>
    [
        new("used powders 1", """
            create table used_powders (
                user text references users on delete cascade, powder integer, save integer not null, count integer not null, primary key (user, powder)) without rowid;
            """),
        new("used powders 2", "drop table used_powders"),
    ];

    public void Map(Api api)
    {
        api.Post("users/enhance/enhance", Enhance);
        api.Get("users/enhance/reset", Reset);
    }

    private Reply Enhance(Call call)
    {
        var (config, user) = (_config.Value, call.Player.User);
        var stone = call.Fields.Whole("stoneId");
        var booster = call.Fields.Whole("boosterId");
        var skill = (int)call.Fields.Modifier("enhanceSkillBooster", skills.Most("EnhanceBoost"));
        if (config.Effects.Find(effect => effect.EnhanceStoneItemId == stone) is not { } effect)
            throw Refusal.BadInput("This item enhances nothing.");
        // 0 means no powder and passes; any other id must be among the boosters, or the call is
        // refused before the stone is taken.
        var powder = booster == 0 ? null : config.Boosters.Find(known => known.ItemId == booster) ?? throw Refusal.BadInput("This item raises no chance.");
        if (SoulRule.IsCapReached(effect, user.Enhances))
            throw Refusal.Conflict("This effect can't grow any further.").With(Carry.User);
        if (!user.Inventory.Take(stone, 1))
            throw Refusal.Conflict("There is no such stone.").With(Carry.User);
        if (powder != null)
            SavedItems.Use(call, powder.ItemId);

        call.Count(EventCounter.EnhanceTries);
        // Worked out before a new entry is added, as the count feeds it. Powder and skill go in as
        // one sum: 10 and 5 give 15, and no powder counts as 0.
        var chance = SoulRule.Chance(config, user.Enhances.Count, (powder?.BoostValue ?? 0) + skill);
        var isEnhanced = SoulRule.Succeeds(chance, call.Luck);
        if (isEnhanced)
            user.Enhances.Add(effect.EnhanceId);
        return Reply.Of(new { Result = isEnhanced ? Success : Failure }, Carry.User);
    }

    private Reply Reset(Call call)
    {
        var user = call.Player.User;
        if (user.Enhances.Count == 0)
            throw Refusal.Conflict("Nothing was enhanced yet.").With(Carry.User);
        // The reward needs the count, so it comes before Clear. The emptied list then makes a
        // second reset fail.
        var reward = items.Grant(call.Player, SoulRule.RewardForReset(_config.Value, user.Enhances.Count), call.Now);
        user.Enhances.Clear();
        return new Reply(Carry: Carry.User, Reward: reward);
    }
}
