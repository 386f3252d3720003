/*
 * Kills the game some frames after an action and checks that the state it comes back with is
 * whole. Each round goes through Begin, which saves a known inventory, then the action, then Kill,
 * which also plays the game again. Few frames put the kill before or around the saving, and the
 * highest count must show the finished result. Recipes and amounts are looked up anew after each
 * kill.
 */
namespace Tarvello.Tests;

/// <summary>Whenever the game is killed, the player has what he had or what he got for it: never neither, never both.</summary>
public sealed class KilledCraftTests
{
    private const int Egg = 144;
    private const int Fossil = 24;
    private const int Strand = 34;
    private const int Stone = 401;

    /// <summary>
    /// Together with trophy 300 these are the things counted as won. Anything else out of the egg
    /// would look like an open package with nothing in it.
    /// </summary>
    private static readonly int[] WhatIsInAnEgg = [147, 24, 21, 34, 66];

    [Fact]
    public void APackageIsOpenOrFull()
    {
        using var game = new PlayedGame().Play();
        foreach (var frames in new[] { 0, 1, 2, 30 })
        {
            Begin(game, Egg, 1);
            GameManager.Items.GetItem(Egg)!.Open(false);
            Kill(game, frames);
            var (isFull, won) = (Amount(Egg) == 1, WhatIsInAnEgg.Sum(Amount) + GameManager.Player.GetTrophies().GetAmount(300));
            // A full egg with winnings would be both, and an open one without any would be
            // neither.
            Assert.True(isFull == (won == 0), $"Killed after {frames} frames: the egg is {(isFull ? "full" : "open")}, and {won} things came out of it.");
            Assert.True(frames < 30 || !isFull, "Nothing was saved.");
        }
    }

    [Fact]
    public void ACraftIsDoneOrNot()
    {
        using var game = new PlayedGame().Play();
        // The first tick begins the day, and forgets what was crafted on another.
        game.Wait(0.2);
        foreach (var frames in new[] { 0, 1, 2, 30 })
        {
            var price = Recipe(CraftTab.Materials, Strand).Data.Slots![Fossil];
            // He owns exactly the price, so a finished craft leaves no fossil.
            Begin(game, Fossil, price);
            Recipe(CraftTab.Materials, Strand).MakeCraft(null);
            Kill(game, frames);
            var left = (Amount(Fossil), Amount(Strand), GameManager.Player.CraftsToday?.Values.Sum() ?? 0);
            // Either nothing has happened, or price, product and today's count have changed
            // together. A mix such as (0, 0, 1) fails.
            Assert.True(left == (price, 0, 0) || left is (0, 1, 1), $"Killed after {frames} frames: {left}");
            Assert.True(frames < 30 || left is (0, 1, 1), "Nothing was saved.");
        }
    }

    [Fact]
    public void TheServersCraftIsPaidOnceHoweverLateItsAnswerComes()
    {
        using var game = new PlayedGame().Play();
        // Begin doesn't take the stones away, so they add up over the rounds and each round is
        // compared with the one before.
        var stones = 0;
        foreach (var frames in new[] { 0, 1, 3, 10, 60 })
        {
            var recipe = Recipe(CraftTab.MineSpecials, Stone);
            // With twice the price in hand, one payment leaves exactly one price, which tells it
            // from none and from two.
            Begin(game, [.. recipe.Data.Slots!.Select(static slot => (slot.Key, slot.Value * 2))]);
            recipe.MakeCraft(null);
            Kill(game, frames);
            game.Until(static () => GameManager.Backend.IsLoggedIn, "The game does not log in.");
            // Gives an answer that was still on its way at the kill time to arrive.
            game.Wait(5);
            var owned = (int)GameManager.Items.GetItem(Stone)!.GetOwnedAmount();
            // Single throws if one slot was paid and another was not.
            var isPaid = Recipe(CraftTab.MineSpecials, Stone).Data.Slots!.Select(static slot => Amount(slot.Key) == slot.Value).Distinct().Single();
            Assert.True(owned == stones + (isPaid ? 1 : 0), $"Killed after {frames} frames: {owned - stones} stones, and the price is {(isPaid ? "paid" : "still there")}.");
            Assert.True(frames < 60 || isPaid, "The server has made nothing.");
            stones = owned;
        }
    }

    private static double Amount(int item) => GameManager.Player.GetInventory().GetAmount(item);

    private static Craft Recipe(CraftTab tab, int item) => GameManager.Crafts.GetCrafts(tab).Find(craft => craft.GetMainRewardItemId() == item)!;

    private static void Begin(PlayedGame game, int item, double amount) => Begin(game, (item, amount));

    /// <summary>The player has only this, and it is saved.</summary>
    private static void Begin(PlayedGame game, params (int Item, double Amount)[] owned)
    {
        // With null here, GetInventory starts from an empty one. Crafts and cooldowns of the round
        // before must go too, or they would count in this one.
        GameManager.Player.SaveAbleInventory = GameManager.Player.Trophies = null;
        GameManager.Player.CraftsToday = null;
        GameManager.Player.CraftsCooldowns = null;
        foreach (var (item, amount) in owned)
            GameManager.Player.GetInventory().AddItem(item, amount, 0);
        // Saved before the action, so that even a kill after zero frames comes back to this state.
        GameManager.SaveImmediate();
        game.Frame();
    }

    private static void Kill(PlayedGame game, int frames)
    {
        for (var i = 0; i < frames; i++)
            game.Frame();
        game.Kill();
        game.Play();
    }
}
