/*
 * Kills a played game a varying number of frames after a request to its server, and checks that
 * payment and result were kept together. Each test logs in, stores a known stock, then repeats
 * request, KillAfter and comparison in a loop. The rounds build on each other: what one round
 * leaves is the starting point of the next, so the totals must fit over all of them.
 */
namespace Tarvello.Tests;

/// <summary>Whatever is killed, and whenever: the player owns what he was told, and has paid for it once.</summary>
public sealed class KilledToysTests
{
    private const int SunStone = 405;
    private const int Powder = 57;
    private const int Honey = 14;

    /// <summary>
    /// Frames between the request and the kill. The short ones cut it off on its way, the long one
    /// gives the answer time to arrive.
    /// </summary>
    private static readonly int[] FramesUntilTheEnd = [0, 1, 3, 10, 90];

    [Fact]
    public void AnEnhancementTakesStoneAndPowderTogether()
    {
        using var game = new PlayedGame().Play();
        LogIn(game);
        var isMade = false;
        GameManager.Backend.SoulOfTheGod.CraftEnhanceStone(SunStone, 10, made => isMade = made);
        game.Until(() => isMade, "There are no stones.");
        GameManager.Player.GetInventory().AddItem(Powder, 10, 0);
        GameManager.SaveImmediate();

        var (stones, told) = (10.0, 0);
        foreach (var frames in FramesUntilTheEnd)
        {
            // Declared inside the loop, so a handler from an earlier round can only write to the
            // variable of its own round.
            SoulOfTheGodEnhanceResultModel? result = null;
            EventManager.OnSoulOfTheGodUpgradeResult += answer => result = answer;
            GameManager.Backend.SoulOfTheGod.UpgradeSoulOfTheGod(SunStone, Powder, 0);
            game.KillAfter(frames);
            told += result is { Result: 1 } ? 1 : 0;
            var (left, powder, level) = (Amount(SunStone), Amount(Powder), GameManager.Backend.LoggedInUser!.Enhances.Count);
            // Both stocks began at 10, so 9 and 9 is one finished enhancement, while 9 and 10 is
            // half of one. A round may cost one stone at most.
            Assert.True(left == powder && left >= stones - 1, $"Killed after {frames} frames: {left} stones of {stones}, and {powder} powders.");
            // The first levels can't fail.
            Assert.True(10 - left >= level && level >= told, $"Killed after {frames} frames: level {level} for {10 - left} stones, and the player was told of {told}.");
            // Each level is worth 0.05: three levels must give 0.15.
            Assert.Equal(0.05 * level, GameManager.Backend.SoulOfTheGod.GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType.EnergyIncome), 9);
            stones = left;
        }

        // If no request ever got through, the checks above would hold without having tested
        // anything.
        Assert.True(stones < 10 && told > 0, "Nothing was enhanced.");
    }

    [Fact]
    public void FoodIsInTheGluttonOrInTheBagAndHisWattsComeOnce()
    {
        using var game = new PlayedGame().Play();
        LogIn(game);
        GameManager.Player.GetInventory().AddItem(Honey, 100, 0);
        GameManager.SaveImmediate();
        foreach (var frames in FramesUntilTheEnd)
        {
            GameManager.Backend.Gluttony.Insert(Honey, 10, null);
            game.KillAfter(frames);
            // One honey is worth 120 seconds. After a meal of ten, 90 * 120 in the bag and 1200 in
            // the glutton still make 12,000. Five rounds eat 50 at most, so the bag can't run
            // empty.
            Assert.Equal(100 * 120, (Amount(Honey) * 120) + GameManager.Backend.Gluttony.InsertedSeconds);
        }

        var fed = GameManager.Backend.Gluttony.InsertedSeconds;
        Assert.True(fed > 0, "He has eaten nothing.");
        GameManager.Backend.Gluttony.Claim();
        GameManager.Backend.Gluttony.StartWorking();
        game.Until(static () => GameManager.Backend.Gluttony.IsStarted, "He does not digest.");
        // Starts again five seconds after all the food is digested.
        game.Restart(fed + 5);
        LogIn(game);
        // Taken once before the loop, so a claim that is paid in two rounds shows up as twice the
        // promise.
        var (before, promised) = (GameManager.Pocket.Watts.Amount, GameManager.Backend.Gluttony.AmountOfPowderToGet);
        Assert.True(promised > 1e6);
        foreach (var frames in FramesUntilTheEnd)
        {
            GameManager.Backend.Gluttony.Claim();
            game.KillAfter(frames);
            var gained = GameManager.Pocket.Watts.Amount - before;
            // While he is still at work less than half may have come, and once he has stopped it
            // must be the promise within 5%. Being paid twice fits neither.
            Assert.True(GameManager.Backend.Gluttony.IsStarted ? gained < promised / 2 : Math.Abs((gained / promised) - 1) < 0.05, $"Killed after {frames} frames: {gained} of {promised} Watts.");
        }

        // Rules out that he passed by never being claimed at all.
        Assert.False(GameManager.Backend.Gluttony.IsStarted);
    }

    private static double Amount(int item) => GameManager.Items.GetItem(item)!.GetOwnedAmount();

    private static void LogIn(PlayedGame game)
    {
        game.Until(static () => GameManager.Backend.IsLoggedIn, "The game does not log in.");
        // Each step adds just what is missing to the next level, until level 24 is reached.
        while (GameManager.Player.GetCurrentLevel() < 24)
            GameManager.Player.AddExperience(GameManager.Player.GetExpNeededForNextLevel());
        var isStored = false;
        // The server has its own copy of the level, so the tests go on only after it has confirmed
        // the save.
        GameManager.Backend.UserSaveAsyncSender.UpdateCloudSaveAsync(stored => isStored = stored);
        game.Until(() => isStored, "The server does not know the player's level.");
    }
}
