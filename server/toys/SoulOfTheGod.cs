using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Enhances the soul of the god, or fails to: the server draws, and the stone is gone either way.</summary>
internal sealed class SoulOfTheGod(SharedContent content, ItemCatalogue items) : IFeature
{
    private const int Success = 1;
    private const int Failure = 2;

    private readonly Lazy<SoulOfTheGodConfigModel> _config = new(() => content.Record<SoulOfTheGodConfigModel>("soul_config"));

    /// <summary>Nobody has more than all skills of the kind together.</summary>
    private readonly Lazy<double> _mostSkill = new(() => content.List<Skill>("skills").Where(static skill => skill.Type == "EnhanceBoost").Sum(static skill => skill.Modifier));

    internal sealed class Skill
    {
        public string Type { get; set; } = "";
        public double Modifier { get; set; }
    }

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

        call.Count(EventCounter.EnhanceTries);
        var chance = SoulRule.Chance(config, user.Enhances.Count, (powder?.BoostValue ?? 0) + skill);
        var isEnhanced = SoulRule.Succeeds(chance, Random.Shared);
        if (isEnhanced) user.Enhances.Add(effect.EnhanceId);
        return Reply.Of(new { Result = isEnhanced ? Success : Failure }, Carry.User);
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
