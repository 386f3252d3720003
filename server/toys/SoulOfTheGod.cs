using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Enhances the soul of the god, or fails to: the server draws, and the stone is gone either way.</summary>
internal sealed class SoulOfTheGod(SharedContent content, ItemCatalogue items) : IFeature
{
    private const int Success = 1;
    private const int Failure = 2;

    /// <summary>The save with a player's newest powders may arrive after the call that uses one.</summary>
    private const int PowdersBelieved = 3;

    private readonly Lazy<SoulOfTheGodConfigModel> _config = new(() => content.Record<SoulOfTheGodConfigModel>("soul_config"));

    /// <summary>Nobody has more than all skills of the kind together.</summary>
    private readonly Lazy<double> _mostSkill = new(() => content.List<Skill>("skills").Where(static skill => skill.Type == "EnhanceBoost").Sum(static skill => skill.Modifier));

    internal sealed class Skill
    {
        public string Type { get; set; } = "";
        public double Modifier { get; set; }
    }

    public IEnumerable<SchemaStep> Schema =>
    [
        new("used powders 1", """
            create table used_powders (
                user text references users on delete cascade, powder integer, save integer not null, count integer not null, primary key (user, powder)) without rowid;
            """),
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
        var skill = (int)call.Fields.Modifier("enhanceSkillBooster", _mostSkill.Value);
        if (config.Effects.Find(effect => effect.EnhanceStoneItemId == stone) is not { } effect) throw Refusal.BadInput("This item enhances nothing.");
        var powder = booster == 0 ? null : config.Boosters.Find(known => known.ItemId == booster) ?? throw Refusal.BadInput("This item raises no chance.");
        if (SoulRule.IsCapReached(effect, user.Enhances)) throw Refusal.Conflict("This effect can't grow any further.").With(Carry.User);
        if (!user.Inventory.Take(stone, 1)) throw Refusal.Conflict("There is no such stone.").With(Carry.User);
        if (powder != null) Use(call, powder.ItemId);

        call.Count(EventCounter.EnhanceTries);
        var chance = SoulRule.Chance(config, user.Enhances.Count, (powder?.BoostValue ?? 0) + skill);
        var isEnhanced = SoulRule.Succeeds(chance, Random.Shared);
        if (isEnhanced) user.Enhances.Add(effect.EnhanceId);
        return Reply.Of(new { Result = isEnhanced ? Success : Failure }, Carry.User);
    }

    /// <summary>Powders are in the player's save, which may be older than the last of them.</summary>
    private static void Use(Call call, int powder)
    {
        var (save, owned) = call.Connection.Rows("select number, coalesce(cast(save ->> $2 as real), 0) from saves where user = $1",
            static row => (row.GetInt64(0), row.GetDouble(1)), call.Player.Id, $"$.SaveAbleInventory.ItemIdToAmount.\"{powder}\"").FirstOrDefault();
        var used = call.Connection.Value<long>("select count from used_powders where user = $1 and powder = $2 and save = $3", call.Player.Id, powder, save);
        if (used >= owned + PowdersBelieved) throw Refusal.Conflict("There is no such powder.").With(Carry.User);
        call.Connection.Run("replace into used_powders values ($1, $2, $3, $4)", call.Player.Id, powder, save, used + 1);
    }

    private Reply Reset(Call call)
    {
        var user = call.Player.User;
        if (user.Enhances.Count == 0) throw Refusal.Conflict("Nothing was enhanced yet.").With(Carry.User);
        var reward = items.Grant(call.Player, SoulRule.RewardForReset(_config.Value, user.Enhances.Count), call.Now);
        user.Enhances.Clear();
        return new Reply(Carry: Carry.User, Reward: reward);
    }
}
