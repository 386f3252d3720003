/*
 * Plays 14 days in a row and acts once in each event on the first day it is seen running. Around
 * each action Owned and Counted are read before the kill and again after the return, and Compare
 * checks that what was gained fits what was counted. Act and Counted choose by the parts that an
 * event has, so an event of a new kind needs a branch in both, or in Compare if the server keeps
 * no count for it.
 */
using TarvelLogic;

namespace Tarvello.Tests;

/// <summary>
/// Lives through two weeks of the calendar, takes part in each event as soon as it runs, and is killed in the middle each time. In the
/// end he owns what the server has counted, no more and no less.
/// </summary>
public sealed class TwoWeeksTests
{
    private const double Day = 86400;

    private static NewEvents Events => GameManager.Backend.NewEvents;

    [Fact]
    public void EveryEventIsThereAndPaysWhateverHappens()
    {
        using var game = new PlayedGame().Play();
        // The set is sorted, so the comparison at the end does not depend on the order in which
        // the events ran. The frames go on counting over all events and days.
        var (met, frames) = (new SortedSet<int>(), 0);
        for (var day = 0; day < 14; day++)
        {
            ComeIn();
            var running = Events.NewEventsCalendar.Events.FindAll(static run => run.IsActive()).ConvertAll(static run => run.Id);
            Assert.True(running.Count >= 2, $"On day {day} only {running.Count} run.");
            // Add returns true only for an id that is new, so the filter also marks the event as
            // met. It is evaluated as the loop goes on, over ids that stay valid after a kill.
            foreach (var id in running.Where(met.Add))
            {
                // An hour's finds, so that there is something to pay with.
                for (var i = 0; i < 4 && Events.GetEventById(id)!.Config!.IsWorldCollectable; i++)
                {
                    new ReportEventItemCollectionRequest(id).Send();
                    game.Wait(3.2);
                }

                // Saved before the amounts are noted, so the kill can't take back anything that
                // belongs to the state before the action.
                GameManager.SaveImmediate();
                var (before, counted) = (Owned(id), Counted(id));
                Act(id);
                // The kill comes 0 to 6 frames after the action, and the eighth event starts at 0
                // again.
                for (var i = 0; i < frames % 7; i++)
                    game.Frame();
                frames++;
                game.Kill();
                game.Clock.Advance(20);
                game.Play();
                ComeIn();
                game.Wait(35);
                Compare(id, before, Owned(id), Counted(id) - counted);
            }

            game.Restart(Day);
        }

        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9], met);

        void ComeIn()
        {
            game.Until(static () => GameManager.Backend.IsLoggedIn && Events.NewEventsCalendar.Events.Count > 0, "The game does not log in.");
            game.Wait(0.5);
        }
    }

    private static void Act(int id)
    {
        var one = Events.GetEventById(id)!;
        one.Spin?.SpinWheel(static (_, _) => { }, isForGems: false, is10x: false);
        // The cheapest craft, and below the cheapest offer, so that the few finds are enough to
        // pay for it.
        one.Crafts?.Crafts.MinBy(static craft => craft.GetRequiredItems().ItemIdsAmount.Values.Sum())!.MakeCraft(null);
        one.Shop?.ShopOffers.MinBy(static offer => offer.Price!.Amount)!.Buy(null);
        if (one.CardGame != null)
            new CardEventOpenCardRequest(one.Progress!.EventCardsProgress.Board![0].CardId, id).Send();
        if (one.MiniGame != null)
            new FinishMiniGameRequest(id, forVideo: false, score: 12).Send();
    }

    /// <summary>How often the server says that he did it.</summary>
    private static int Counted(int id)
    {
        var (one, progress) = (Events.GetEventById(id)!, Events.GetEventById(id)!.Progress!);
        // Spins and mini games give 0 here. Compare works out their number from the tokens or the
        // price that is gone.
        return one.CardGame != null ? progress.EventCardsProgress.GetRevealedCardsAmount()
            : one.Crafts != null ? progress.Data.CraftProgress!.CraftAmounts.Values.Sum()
            : one.Shop != null ? progress.Data.EventShopProgress!.ShopSlotToBuyCount.Values.Sum()
            : 0;
    }

    /// <summary>All that the event can give or take.</summary>
    private static Dictionary<int, double> Owned(int id)
    {
        var config = Events.GetEventById(id)!.Config!;
        var things = (config.SpinConfig?.Items ?? []).Concat(config.CardsConfig?.PossibleCards.Select(static card => card.Item!) ?? [])
            .Concat(config.CraftConfig?.Crafts.SelectMany(static craft => craft.Rewards.Concat(craft.Ingredients)) ?? []).Concat(config.ShopConfig?.Offers.Select(static offer => offer.Item!) ?? []);
        // An event without a price to try gives the id 0, which is filtered out. Distinct is
        // needed because a token may also be a prize, and ToDictionary throws on a key that comes
        // twice.
        return things.Select(static thing => thing.TemplateId).Append(config.GetTokenId()).Append(config.MiniGameConfig?.TryPrice?.TemplateId ?? 0)
            .Where(static item => item > 0).Distinct().ToDictionary(static item => item, static item => Item.Create(1, item)!.GetOwnedAmount());
    }

    private static void Compare(int id, Dictionary<int, double> before, Dictionary<int, double> after, int count)
    {
        var config = Events.GetEventById(id)!.Config!;
        // Only what has grown is kept, so the tokens and ingredients that were spent don't count
        // as gains.
        var gains = after.Where(now => now.Value > before[now.Key]).ToDictionary(static now => now.Key, now => now.Value - before[now.Key]);
        var name = $"{Events.GetEventById(id)!.Name}: {count} times, {string.Join(", ", gains)}";
        if (config.MiniGameConfig is { } game)
        {
            // A round is paid and rewarded, or neither.
            var paid = before[game.TryPrice!.TemplateId] - after[game.TryPrice.TemplateId];
            // The 12 is the score that Act sends. One price gone must bring 12 tokens, and none
            // gone must bring none.
            Assert.True(paid is 0 or 1 && gains.GetValueOrDefault(game.TokenId) == paid * 12, name);
            return;
        }

        if (config.SpinConfig != null)
            count = (int)(before[config.GetTokenId()] - after[config.GetTokenId()]);
        // Done once, exactly one kind of item has grown. Not done, none has.
        Assert.True(count is 0 or 1 && gains.Count == count, name);
    }
}
