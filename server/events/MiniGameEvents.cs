using TarvelLogic;

namespace Tarvello.Server;

/// <summary>Games of skill. A round is played on the device; here it is paid, judged and rewarded.</summary>
internal sealed class MiniGameEvents(Events events) : IFeature
{
    /// <summary>Nobody collects faster, however well he plays.</summary>
    private const double PointsPerSecond = 1.8;

    /// <summary>So many full rounds can wait on a device without a connection, and arrive together: as many as anybody has tokens for.</summary>
    private const int RoundsAtOnce = 20;

    /// <summary>The autopilot brings up to this share of its average, in no time.</summary>
    private const double BestAutopilot = 1.2;

    private const string PointsLeft = "points left";
    private const string LastRound = "last round";

    public void Map(Api api)
    {
        api.Get("users/newEvents/reportScore", events.Action(EventModelType.MiniGame, Reward, Events.SecondsForWhatWasReached));
        api.Get("users/newEvents/minigameRetry", events.Action(EventModelType.MiniGame, Retry));
    }

    /// <summary>A round is paid with its score, and one that brought nothing costs nothing.</summary>
    private static Reply Reward(EventVisit visit)
    {
        var (score, isDoubled) = (visit.Call.Fields.Whole("score"), visit.Call.Fields.Flag("double"));
        var game = visit.Config.MiniGameConfig!;
        if (score == 0)
            return new Reply();
        visit.Take(game.TryPrice!);
        var points = Believe(visit, game, score);
        visit.Grant(new ItemAmountModel { TemplateId = game.TokenId, Amount = isDoubled ? points * 2 : points });
        return new Reply();
    }

    /// <summary>The retry is paid in gems, which the device keeps; the player has agreed to this price and to no other.</summary>
    private static Reply Retry(EventVisit visit)
    {
        var (prices, progress) = (visit.Config.MiniGameConfig!.GemsPrices, visit.Progress.MiniGameProgress ??= new EventMinigameProgressModel());
        if (prices.Count > 0 && visit.Call.Fields.Price("price") is > 0 and var agreed && agreed != prices[Math.Min(progress.GemsRetryCount, prices.Count - 1)])
            throw Refusal.Conflict("A retry costs something else by now.").With(Carry.EventsProgress);
        progress.GemsRetryCount++;
        return new Reply();
    }

    /// <summary>The device is the only judge of a round, so it is believed what a very good player could reach in the time that has passed.</summary>
    private static int Believe(EventVisit visit, EventMinigameConfig game, int score)
    {
        var (now, notes, most) = (visit.Call.Now, visit.Notes, game.PointsLimit * RoundsAtOnce);
        var passed = Math.Max(0, now - notes.GetValueOrDefault(LastRound));
        var left = Math.Min(most, notes.GetValueOrDefault(PointsLeft) + passed * PointsPerSecond);
        var autopilot = (int)(game.AverageAutoplayScore * BestAutopilot);
        var points = Math.Min(Math.Min(score, Math.Max(game.PointsLimit, autopilot)), Math.Max(autopilot, (int)left));
        (notes[PointsLeft], notes[LastRound]) = (Math.Max(0, left - points), now);
        return points;
    }
}
