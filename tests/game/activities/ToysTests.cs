/*
 * Tests three things: the effects, chances and reset reward of SoulOfTheGod, the spinning
 * EnhanceRing that shows the outcome of a try, and the Gluttony that is fed and later pays out
 * powder. Play() starts a game with the real content and the default save at a given level. The
 * soul reads its enhancements from the logged-in user, so LogIn() replaces them as a whole, while
 * the glutton gets its state through Refresh(). Step() moves the ring on by one frame.
 */
using Newtonsoft.Json;

namespace Tarvello.Tests;

/// <summary>The rules of the soul and the glutton as the player meets them.</summary>
public sealed class ToysTests
{
    /// <summary>
    /// Units differ by type: energy income is a fraction, so 0.15 reads as 15%, while the catalyst
    /// chance is a percentage already. A time cut is given in seconds and loses its half second,
    /// and an unknown type gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(SoulOfTheGodEnhanceType.EnergyIncome, 0.05 * 3, "+15%")]
    [InlineData(SoulOfTheGodEnhanceType.StaminaAddition, 6, "+6")]
    [InlineData(SoulOfTheGodEnhanceType.StaminaTimeCut, 90.5, "-1:30")]
    [InlineData(SoulOfTheGodEnhanceType.CatalystDropChance, 0.125, "+0.125%")]
    [InlineData(SoulOfTheGodEnhanceType.CatalystDropChance, 2, "+2%")]
    [InlineData(SoulOfTheGodEnhanceType.Unknown, 2, "")]
    public void EffectsAreToldInTheirOwnUnits(SoulOfTheGodEnhanceType type, double value, string text) =>
        Assert.Equal(text, new SoulOfTheGod().GetEffectValueFormatted(type, value));

    [Fact]
    public void TheSoulRaisesWhatItSaysAndItsResetIsNoLongerFelt()
    {
        using var game = Play(level: 12);
        var soul = GameManager.Backend.SoulOfTheGod;
        Assert.Equal(0, soul.GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType.EnergyIncome));
        var experience = GameManager.Player.GetExpToAddAfterBigBang();
        // Each number is one enhancement of that type. Two of type 5 at 5% make the 0.1 below, the
        // single 2 adds 3% experience, and ten of type 7 reach its cap of 10.
        LogIn(game, 5, 5, 2, 7, 7, 7, 7, 7, 7, 7, 7, 7, 7);
        Assert.Equal(0.1, soul.GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType.EnergyIncome), 9);
        Assert.Equal(1.03, GameManager.Player.GetExpToAddAfterBigBang() / experience, 6);
        Assert.Equal((true, false), (soul.IsCapReached(7), soul.IsCapReached(5)));
        // A type without a cap reports int.MaxValue, so it can be compared like the others.
        Assert.Equal((10, int.MaxValue), (soul.GetCapOfEffectType(7), soul.GetCapOfEffectType(5)));
        Assert.Equal(("+10%", "+5%"), (soul.GetPlayersSoulEffectValueDescrption(5), soul.GetPlayersSingleValueOfEffect(5)));
        // Thirteen of twenty chances, and a powder; the last one serves for all beyond.
        Assert.Equal((49, 84), (soul.GetChance(null), soul.GetChance(Item.Create(1, 58))));
        LogIn(game, [.. Enumerable.Repeat(5, 40)]);
        Assert.Equal(10, soul.GetChance(null));
        Assert.Equal(new Dictionary<int, double> { [410] = 20, [147] = 80, [411] = 20 }, soul.GetRewardForReset().ItemIdsAmount);
        // A login without enhancements stands for the reset: effect and reward must both be gone,
        // with nothing kept from the login before.
        LogIn(game);
        Assert.Equal((0, 0), (soul.GetPlayersSoulEffectValue(SoulOfTheGodEnhanceType.EnergyIncome), soul.GetRewardForReset().ItemIdsAmount.Count));
    }

    /// <summary>The spark never shows another result than the server's, and never turns back on its way there.</summary>
    [Fact]
    public void TheSparkStopsWhereTheAnswerSaysAnywhereInThatPart()
    {
        using var game = Play(level: 12);
        var ring = new EnhanceRing();
        Scenes.Keep(ring.Create());
        // A fixed seed makes each run of the test stop at the same places.
        var luck = new Random(2);
        // Narrow parts are among the cases: 0.1 lit, and 0.96 unlit, which leaves only 0.04 of the
        // ring to stop in. With a chance of 1 the whole ring is lit.
        foreach (var (chance, isLit) in new[] { (0.72f, true), (0.72f, false), (0.1f, true), (0.96f, false), (1, true) })
        {
            ring.Chance = chance;
            var ends = new List<double>();
            for (var i = 0; i < 60; i++)
            {
                ring.Run();
                // 84 to 199 frames, or about 1.4 to 3.3 seconds, so that slowing down begins at
                // ever different places.
                for (var frames = luck.Next(84, 200); frames > 0; frames--)
                    Step(game);
                ring.SlowDown(isLit, luck);
                for (var before = ring.Turn; !ring.HasStopped; before = ring.Turn)
                {
                    Step(game);
                    Assert.True(ring.Turn >= before - 1e-6, "The spark turns back.");
                }

                // Turn counts whole rounds as well; only the fraction says where on the ring the
                // spark stands. The lit part runs from 0 up to the chance.
                ends.Add(ring.Turn % 1);
                Assert.True(ends[^1] < chance == isLit, $"With a chance of {chance} it stopped at {ends[^1]:0.000}.");
            }

            var part = isLit ? chance : 1 - chance;
            // The average end is scaled to its part, where 0.5 is the middle. Unlit at 0.72, an
            // average of 0.86 gives (0.86 - 0.72) / 0.28 = 0.5. A spark that always stopped near
            // one edge would fall out of the range.
            Assert.InRange((ends.Average() - (isLit ? 0 : chance)) / part, 0.36, 0.64);
        }
    }

    /// <summary>
    /// He holds 21600 seconds. One piece of food 14 is worth 120, so 14 pieces on top of 20000 make
    /// 21680, which is too much although he is not full yet. Level 19 is too low to feed him, and
    /// 299 seconds are too few to start.
    /// </summary>
    [Theory]
    [InlineData(24, 20000, false, "insert", 14, 14, "ALERT_GLUTTONY_MAX_POSSIBLE_AMOUNT")]
    [InlineData(24, 21600, false, "insert", 14, 1, "ALERT_GLUTTONY_FULL")]
    [InlineData(19, 0, false, "insert", 14, 1, "REQUAIRED_LEVEL")]
    [InlineData(24, 299, false, "start", 0, 0, "ALERT_GLUTTONY_MIN_SECONDS")]
    [InlineData(24, 600, true, "start", 0, 0, "ALERT_GLUTTONY_ALREADY_WORKING")]
    [InlineData(24, 600, true, "claim", 0, 0, "ALERT_GLUTTONY_NOT_FINISHED")]
    // Fed, but never started: his record names no time at which he is done.
    [InlineData(24, 600, false, "claim", 0, 0, "ALERT_GLUTTONY_NOT_FINISHED")]
    public void TheGluttonSaysWhyNot(int level, int fed, bool isStarted, string action, int food, int amount, string alert)
    {
        using var game = Play(level);
        var gluttony = GameManager.Backend.Gluttony;
        gluttony.Refresh(new GluttonyModel { InsertedSeconds = fed, IsStarted = isStarted, FinishTs = isStarted ? Timer.ServerTimestamp() + 500 : 0 });
        if (action == "insert")
            gluttony.Insert(food, amount, null);
        else if (action == "start")
            gluttony.StartWorking();
        else
            gluttony.Claim();
        // Exactly one alert may come, so a refusal has to end the action before a later check adds
        // its own.
        Assert.Equal([alert], game.Alerts);
    }

    [Fact]
    public void HalfAMealIsWorthHalfTheWatts()
    {
        using var game = Play(level: 60);
        var gluttony = GameManager.Backend.Gluttony;
        // 10800 is half of the 21600 he can hold, and also what the 90 pieces in the log come to
        // at 120 seconds each.
        gluttony.Refresh(new GluttonyModel { InsertedSeconds = 10800, Log = [new GluttonyLogLineModel { I = 14, A = 90 }] });
        Assert.Equal(9, gluttony.PowderPctIndex);
        Assert.Equal(Math.Floor(gluttony.MaxPowderToGetOnCurrentLevel / 2), gluttony.AmountOfPowderToGet);
        Assert.Equal(10800, gluttony.Log[0].AddedSeconds);
    }

    /// <summary>The server gives out what was begun under a clock a year ahead, so the game has to let the player ask for it.</summary>
    [Theory]
    [InlineData(365 * 86400, true)]
    [InlineData(500, false)]
    [InlineData(0, true)]
    public void NoMealIsDigestedForAYear(double left, bool isFinished)
    {
        using var game = Play(level: 60);
        var gluttony = GameManager.Backend.Gluttony;
        // Only the finish time differs between the cases: 500 seconds ahead he is still busy, at 0
        // he is done, and a whole year ahead is taken as done as well.
        gluttony.Refresh(new GluttonyModel { InsertedSeconds = 600, IsStarted = true, FinishTs = Timer.ServerTimestamp() + left });
        Assert.Equal(isFinished, gluttony.IsFinished);
    }

    private static void Step(ModelGame game)
    {
        // The clock and the runtime must move by the same sixtieth of a second, or what reads one
        // would drift from what reads the other.
        game.Clock.Advance(1 / 60.0);
        Runtime.Step(1 / 60.0);
    }

    private static ModelGame Play(int level)
    {
        var game = new ModelGame(authored: ScriptableObjectConfigsManager.FromContent(), save: JsonConvert.DeserializeObject<GameSave>(GameContent.DefaultGameData));
        // Each round adds what the next level needs. The check for the highest level ends the loop
        // if the wanted one cannot be reached.
        while (game.Player.GetCurrentLevel() < level && !game.Player.IsMaxLevelReached())
            game.Player.AddExperience(game.Player.GetExpNeededForNextLevel());
        GameManager.Pocket.Watts.Initialize(1e9);
        return game;
    }

    private static void LogIn(ModelGame game, params int[] enhances) => game.Login(new UserModel { UserId = "player", Enhances = [.. enhances] });
}
