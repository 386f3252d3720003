using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>
/// One call of a player in an event that runs. What it changes in the <see cref="Progress"/> is stored when the action has ended, and the
/// answer carries it.
/// </summary>
internal sealed class EventVisit(Call call, EventBackendConfig config, CalendarEventModel run, EventRecord record, ItemCatalogue items)
{
    public Call Call { get; } = call;
    public EventBackendConfig Config { get; } = config;
    public CalendarEventModel Run { get; } = run;
    public EventProgressModel Progress => record.Progress;

    /// <summary>What only the server has to remember until the run ends, such as the time of the last score.</summary>
    public Dictionary<string, double> Notes => record.Notes;

    public bool Has(int item, double amount) => Call.Player.User.Inventory.Has(item, amount);

    /// <summary>Takes a price that the server keeps, or refuses the call.</summary>
    /// <param name="times">As often as it says.</param>
    public void Take(ItemAmountModel price, double times = 1)
    {
        if (!Call.Player.User.Inventory.Take(price.TemplateId, price.Amount * times))
            throw Refusal.Conflict("There is not enough to pay with.").With(Carry.User | Carry.EventsProgress);
    }

    /// <summary>The time from which the next rest counts, or a refusal while this one lasts.</summary>
    public double AfterRest(double last, double seconds) =>
        // The game counts by its own clock, which may be a moment ahead.
        RestRule.SecondsLeft(last, seconds, Call.Now) <= 1 ? Call.Now : throw Refusal.Conflict("It is too early for the next one.").With(Carry.EventsProgress);

    /// <summary>
    /// Books what the server keeps. For <see cref="Reply.Reward"/>, out of which the game takes the rest; without it the game has to
    /// know by itself what it won. The event's own tokens count in its ranking.
    /// </summary>
    public RewardModel Grant(params IEnumerable<ItemAmountModel?> goods)
    {
        var reward = items.Grant(Call.Player, goods.OfType<ItemAmountModel>().Where(static item => item.Amount > 0).Select(static item => KeyValuePair.Create(item.TemplateId, item.Amount)), Call.Now);
        var tokens = reward.Items.Where(item => item.TemplateId == Config.GetTokenId()).Sum(static item => item.Amount);
        if (tokens > 0)
            Scores.AddInEvent(Call, Run, tokens);
        return reward;
    }
}

/// <summary>What is stored of a player's run of an event.</summary>
internal sealed class EventRecord
{
    public EventProgressModel Progress { get; set; } = new();
    public Dictionary<string, double> Notes { get; set; } = [];
}
