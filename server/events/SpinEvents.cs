using TarvelLogic;

namespace Tarvello.Server;

/// <summary>
/// Wheels with prizes. What the server keeps it books at once; the game claims all else by its place on the wheel, so no answer names a
/// reward.
/// </summary>
internal sealed class SpinEvents(Events events) : IFeature
{
    private const int SpinsAtOnce = 10;

    public void Map(Api api)
    {
        api.Get("users/newEvents/spin", events.Action(EventModelType.SpinEvent, Spin));
        api.Get("users/newEvents/spinVideo", events.Action(EventModelType.SpinEvent, TakeVideoReward, Events.SecondsForVideos));
    }

    /// <summary>Places on the wheel, each as likely as the others.</summary>
    public static List<int> Draw(int places, int spins, Random chance) => [.. Enumerable.Range(0, spins).Select(_ => chance.Next(places))];

    private static Reply Spin(EventVisit visit)
    {
        var config = visit.Config.SpinConfig!;
        var price = config.Price!;
        var tokens = visit.Call.Fields.Whole("amount", 1);
        var spins = tokens == price.Amount ? 1 : tokens == price.Amount * SpinsAtOnce ? SpinsAtOnce : throw Refusal.BadInput("The wheel turns once or ten times.");
        var gems = visit.Call.Fields.Price("gems");
        // The first games show the price in gems too, but don't name it: who has no tokens left has agreed to it there.
        if (visit.Call.Fields.Text("gems").Length == 0 && spins == 1 && !visit.Has(price.TemplateId, tokens))
            gems = NextPrice(visit);
        if (gems > 0)
            PayInGems(visit, gems);
        else
            visit.Take(price, spins);
        var places = Draw(config.Items.Count, spins, visit.Call.Luck);
        visit.Grant(places.Select(place => config.Items[place]));
        return Reply.Of(new SpinEventResult { ResultIndexes = places, GemsPrice = gems });
    }

    /// <summary>The game pays them, as it keeps the gems; here their number is limited. Only what the player has agreed to is taken.</summary>
    private static void PayInGems(EventVisit visit, double gems)
    {
        if (NextPrice(visit) != gems)
            throw Refusal.Conflict("A spin costs something else by now.").With(Carry.EventsProgress);
        visit.Progress.EventSpinProgress!.GemsBuyCount++;
    }

    /// <summary>0 when there are no more.</summary>
    private static double NextPrice(EventVisit visit) =>
        visit.Config.SpinConfig!.GemPrices.ElementAtOrDefault(visit.Progress.EventSpinProgress!.GemsBuyCount);

    private static Reply TakeVideoReward(EventVisit visit)
    {
        var (config, progress) = (visit.Config.SpinConfig!, visit.Progress.EventSpinProgress!);
        progress.LastVideoTs = visit.AfterRest(progress.LastVideoTs, config.SecondsBeforeVideo);
        return new Reply(Reward: visit.Grant(config.VideoReward));
    }
}
