/*
 * Plays out the player's lasting progress on a model of the game: species, skills, offer prices,
 * the run record and the logged-in user. A test builds its own ModelGame and disposes of it at the
 * end, acts through game.Player or a login, and reads the outcome from the player, the pocket or
 * an event. Time passes where a test moves game.Clock, so durations are exact.
 */
namespace Tarvello.Tests;

public sealed class ProgressTests
{
    [Fact]
    public void EachSpeciesIsUnlockedOnce()
    {
        using var game = new ModelGame();
        var unlocked = new List<int>();
        EventManager.OnSpecieUnlocked += unlocked.Add;
        // The second 7 is dropped as already unlocked, and 0 raises no event at all, so four calls
        // are heard as 7 and 8.
        foreach (var id in new[] { 7, 0, 7, 8 })
            game.Player.UnlockSpecie(id);
        Assert.Equal([7, 8], unlocked);
    }

    [Fact]
    public void ALevelHasOneSkillUntilTheTreeIsReset()
    {
        var config = new Config { IdOfitemThatResetsSkillTree = 61, SkillTreeResetGemsCost = [50, 100, 200] };
        using var game = new ModelGame([new ItemModel { Id = 61, NameTag = "Reset" }], new GameSave { Config = config });
        Choose(1, 3);
        // Skill 1 already holds level 3, so skill 2 is refused until a reset frees the level.
        Choose(2, 3);
        Assert.Equal([1], game.Player.ActiveSkills!);
        // Without item 61 in the inventory the reset changes nothing. With one it clears the
        // skills and uses the item up.
        game.Player.ResetActiveSkills();
        Assert.True(game.Player.IsSkillActive(1));
        game.Inventory.AddItem(61, 1, 0);
        game.Player.ResetActiveSkills();
        Assert.False(game.Player.IsSkillActive(1) || game.Inventory.IsEnough(61, 1));

        game.Pocket.Premium.Initialize(600);
        // The resets cost 50, 100, 200 and then 200 again, as the last price repeats: 600 falls to
        // 550, 450, 250 and 50. The fifth reset can't be paid, so the 50 gems stay.
        foreach (var left in new[] { 550, 450, 250, 50, 50 })
        {
            Choose(2, 3);
            game.Player.ResetActiveSkillsByGems();
            Assert.Equal(left, game.Pocket.Premium.Amount);
        }

        // The unpaid fifth reset must also leave the skill chosen in that round in place.
        Assert.True(game.Player.IsSkillChosenOnLevel(3));

        void Choose(int id, int level) => game.Player.ActivateSkill(id, level);
    }

    [Fact]
    public void AnOfferGetsDearerUpToItsLastPrice()
    {
        using var game = new ModelGame();
        int[] expected = [0, 1, 2, 2];
        // The second argument of RegisterOfferBought is the last price index. Purchases raise the
        // index from 0 to 2, and a further one leaves it there.
        foreach (var price in expected)
        {
            Assert.Equal(price, game.Player.GetOfferPriceIndex(25));
            game.Player.RegisterOfferBought(25, 2);
        }
    }

    [Fact]
    public void TheShortestRunIsTheRecord()
    {
        using var game = new ModelGame();
        // The first run sets the record, the slower 3500 leaves it, and 2000 beats it.
        foreach (var (run, record) in new[] { (3000, 3000), (3500, 3000), (2000, 2000) })
        {
            game.Player.IterationData!.StartTs = Timer.Timestamp();
            game.Clock.Advance(run);
            game.Player.StopStopper();
            Assert.Equal(record, game.Player.StopperRecord, 3);
        }
    }

    [Fact]
    public void TheUserIsAnnouncedOnceForEachAnswerThatConcernsHim()
    {
        using var game = new ModelGame();
        var heard = 0;
        EventManager.OnUserRefreshed += () => heard++;
        game.Login(new UserModel { Frame = 4, VipValidity = ModelGame.Start + 10, Save = """{"Experience":5}""" });
        Assert.Equal(1, heard);
        var user = GameManager.Backend.LoggedInUser!;
        Assert.Equal((4, 5), (user.GetFrame(), user.GetSave()!.Experience));
        // The frame lasts as long as the VIP time, which ends 10 seconds after the start; from
        // then on GetFrame gives 0.
        game.Clock.Advance(10);
        Assert.Equal(0, user.GetFrame());
        user.EnableUpdateEvent(false);
        // While the event is switched off, the refresh still takes effect but isn't announced, and
        // switching it on again doesn't make up for it. IsUnbanned outweighs IsBanned.
        user.Refresh(new UserModel { ExtraExperience = 1_050_000, IsBanned = true, IsUnbanned = true });
        user.EnableUpdateEvent(true);
        Assert.Equal((1, 1, false), (heard, user.GetExtraLevelInformation().Level, user.IsUserBanned()));
        user.Refresh(new UserModel());
        Assert.Equal((2, 0), (heard, user.GetExtraLevelInformation().Level));
    }
}
