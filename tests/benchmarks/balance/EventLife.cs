using Tarvello.Server;

namespace Tarvello.Benchmarks;

/// <summary>
/// What the events are to a player of two hours a day who takes part in all of them: a thing found in the world, all chests, all
/// quests, and whatever he can pay with that. The double star shines on its days by itself.
/// </summary>
internal sealed class EventLife
{
    private static readonly List<EventConfig> All = GameContent.Events();

    private readonly Dictionary<int, double> _tokens = [];
    private int _days;

    /// <summary>At the begin of a visit.</summary>
    public void Come(double day)
    {
        var now = Timer.ServerTimestamp();
        GameManager.Backend.NewEvents.TakeCalendar(EventCalendar.At(All, now));
        for (; _days <= day; _days++)
        {
            foreach (var one in All.Where(one => EventCalendar.Last(one, now)?.IsRunning(now) == true))
                TakePart(one.Config!, TokensOfDay(one));
        }
    }

    private static double TokensOfDay(EventConfig one)
    {
        var config = one.Config!;
        return (config.WorldCollectableConfig?.CollectableItem?.Amount ?? 0)
            + (config.DailyQuestCollectableConfig?.DailyTaskMilestones.Sum(static item => item.Amount) ?? 0)
            + ((config.EventQuestsBackendConfig?.Quests.Sum(static quest => quest.Reward!.Items.Sum(static item => item.Amount)) ?? 0) / one.Plan.Days);
    }

    private void TakePart(EventBackendConfig config, double tokens)
    {
        var left = _tokens.GetValueOrDefault(config.EventId) + tokens;
        // Each thing with what it costs in the event's own tokens; what else a workshop takes comes from the games of skill.
        List<(ItemAmountModel Item, double Price)> goods =
        [
            .. (config.SpinConfig?.Items ?? []).Select(static item => (item, 1.0)),
            .. (config.CardsConfig?.PossibleCards ?? []).Select(card => (card.Item!, config.CardsConfig!.OpenCardPrices.Average())),
            .. (config.ShopConfig?.Offers ?? []).Select(static offer => (offer.Item!, offer.Price!.Amount)),
            .. (config.CraftConfig?.Crafts ?? []).Where(static craft => !craft.ToGuildInventory)
                .Select(craft => (craft.Rewards[0], craft.Ingredients.Find(item => item.TemplateId == config.CraftConfig!.TokenId)!.Amount)),
        ];
        while (goods.Count > 0 && goods[Luck.Dice.Next(goods.Count)] is var wish && wish.Price <= left)
        {
            left -= wish.Price;
            Reward.ClaimItem(Item.Create(wish.Item.Amount, wish.Item.TemplateId), 1, silent: true);
        }

        _tokens[config.EventId] = left;
    }
}
