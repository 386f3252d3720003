/*
 * Checks how much a player earns while away and how long income multipliers last, on the model
 * alone and without screens. The absence is made by setting Player.Timestamp and advancing the
 * clock; CalculatePassiveIncome then prepares an offer, TryGetPasivIncomeInformation hands it out,
 * and only a claim changes the purse. The last test works on DynamicIncomeModyfiers directly,
 * including clocks that are set back.
 */
namespace Tarvello.Tests;

public sealed class PassiveIncomeTests
{
    /// <summary>One object earns 10 a second. Ends of the multipliers (each doubles) are seconds after the player left.</summary>
    [Theory]
    [InlineData(7200, 3600, "", 36_000)]
    [InlineData(1000, 3600, "600", 6_000 * 2 + 4_000)]
    [InlineData(2000, 3600, "300,900", 3_000 * 3 + 6_000 * 2 + 11_000)]
    [InlineData(2000, 500, "300,900", 3_000 * 3 + 2_000 * 2)]
    [InlineData(1000, 3600, "500,500", 5_000 * 3 + 5_000)]
    [InlineData(501, 3600, "500", 5_000 * 2)]
    [InlineData(1000, 3600, "-50", 10_000)]
    public void EachStretchCountsTheMultipliersThatRanInIt(double away, double most, string ends, double earned)
    {
        var save = new GameSave { Config = new Config { MaxSecondsOffPassiveIncome = most }, CurrModifiers = new() { [CurrencyType.Basic] = [] } };
        // Each multiplier began 100 seconds before the player left and adds the plain rate once
        // more. With ends at 300 and 900 in 2000 seconds that is 300 at 30, 600 at 20 and 1100 at
        // 10, together 32,000. An end of -50 was over before he left, and an empty text gives no
        // multiplier.
        foreach (var end in ends.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(double.Parse))
            save.CurrModifiers[CurrencyType.Basic].Add(new IncomeModyfierModel { CurrType = CurrencyType.Basic, Mul = 1, Id = 5, ClaimTs = ModelGame.Start - 100, D = end + 100 });
        using var game = new ModelGame(save: save);
        Economy.Alone(game, Economy.Model(perSecond: 10), owned: 1);
        game.Player.Timestamp = ModelGame.Start;
        game.Clock.Advance(away);
        // The save is installed after the absence, when most multipliers have ended.
        GameManager.ReInitialize(save);
        // The log-in uploads it, and another computer may go on with it before the absence is paid.
        GameManager.BringUpToDate();
        GameManager.ReInitialize(save);

        GameManager.CalculatePassiveIncome();
        Assert.True(GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out var information));
        // The whole absence is reported even where less of it is paid. With 500 seconds at most,
        // the first 500 count: 300 at 30 and 200 at 20.
        Assert.Equal((away, earned, true), (information!.SecondsInBackground, information.BasicCurrency, information.IsAbleToShow));
        // An offer is handed out once, and until it is claimed the purse stays empty.
        Assert.False(GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out _));
        Assert.Equal(0, game.Pocket.Jules.Amount);
        information.ClaimX2();
        information.Claim(false);
        // The two claims together pay four times the sum, so 36,000 becomes 144,000.
        Assert.Equal(earned * 4, game.Pocket.Jules.Amount);
    }

    [Fact]
    public void WhatWasNotClaimedIsOfferedAgainWithItsTime()
    {
        using var game = new ModelGame();
        Economy.Alone(game, Economy.Model(perSecond: 10), owned: 1);
        game.Player.Timestamp = ModelGame.Start;
        PassiveIncomeInformation? offered = null;
        // The first offer is fetched but not claimed, so the second has to contain both absences.
        foreach (var away in new[] { 3600, 60 })
        {
            game.Clock.Advance(away);
            GameManager.CalculatePassiveIncome();
            GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out offered);
        }

        Assert.Equal((3660.0, 36_600.0), (offered!.SecondsInBackground, offered.BasicCurrency));
        // Only the best of them counts four times.
        offered.Claim(true);
        // The hour earned 36,000 and the minute 600. Only the hour is multiplied: 4 * 36,000 + 600
        // is 144,600.
        Assert.Equal(36_600 + (3 * 36_000), game.Pocket.Jules.Amount);
        game.Clock.Advance(60);
        GameManager.CalculatePassiveIncome();
        GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out offered);
        // The claim has emptied the account, so the next offer starts from its own minute.
        Assert.Equal(60.0, offered!.SecondsInBackground);
    }

    [Fact]
    public void TheVideoThatMultipliesItRests()
    {
        using var game = new ModelGame(save: new GameSave { Config = new Config { SecondsBetweenMultipliedIncomes = 7200, LeastSecondsOfMultipliedIncome = 3600 } });
        Economy.Alone(game, Economy.Model(perSecond: 10), owned: 1);
        game.Player.Timestamp = ModelGame.Start;
        // An hour passes before each claim, and a multiplied one needs two hours of rest. After
        // the second claim the video is not ready, an hour later still not, and after two hours it
        // is.
        foreach (var (doubled, isReadyAfterwards) in new[] { (false, true), (true, false), (false, false), (false, true) })
        {
            game.Clock.Advance(3600);
            GameManager.CalculatePassiveIncome();
            GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out var offered);
            offered!.Claim(doubled);
            Assert.Equal(isReadyAfterwards, offered.IsAbleToBeMultiplied);
        }

        // A few minutes are not worth it.
        game.Clock.Advance(300);
        GameManager.CalculatePassiveIncome();
        GameManager.BackgroundBehaviour.TryGetPasivIncomeInformation(out var brief);
        // The rest is over, so it is the length alone, 300 seconds against the required 3600, that
        // rules the video out.
        Assert.Equal((0, false), (PassiveIncomeInformation.SecondsOfRest, brief!.IsAbleToBeMultiplied));
    }

    [Fact]
    public void WhoOwnsNothingIsNotDisturbed()
    {
        using var game = new ModelGame();
        // 5000 seconds would be worth showing if anything had been earning in them.
        game.Player.Timestamp = ModelGame.Start - 5000;
        Assert.False(PassiveIncomeInformation.Calculate(game.Player.Timestamp).IsAbleToShow);
    }

    [Fact]
    public void AClaimLengthensTheMultiplierThatRuns()
    {
        var template = new ItemModel { Id = 80, Type = ItemType.Modyfier, IncomeModyfier = new() { Id = 80, CurrType = CurrencyType.Basic, Mul = 1, D = 600 } };
        var stronger = new ItemModel { Id = 81, Type = ItemType.Modyfier, IncomeModyfier = new() { Id = 81, CurrType = CurrencyType.Basic, Mul = 0.5f, D = 3 } };
        using var game = new ModelGame([template, stronger]);
        var running = GameManager.DynamicIncomeModyfiers;
        running.ModifierClaimed(GameManager.Items.GetItem(80), 3);
        game.Clock.Advance(100);
        running.ModifierClaimed(GameManager.Items.GetItem(80), 1);
        running.ModifierClaimed(GameManager.Items.GetItem(81), 0.5);
        // Three claims give 1800 seconds, 100 pass, and one more adds 600: 2300. Half a claim of
        // three seconds is 1.5, reported as 2.
        Assert.Equal([2300, 2], running.GetActiveModyfiers().Select(static modyfier => modyfier.SecondsLeft()));
        // Multipliers of different kinds are added, 1 + 0.5, and not multiplied with each other.
        Assert.Equal(1.5f, running.GetCurrentModifier(CurrencyType.Basic, null));
        game.Clock.Advance(2.5);
        Assert.Equal(1f, running.GetCurrentModifier(CurrencyType.Basic, null));
        // The duration is the sum of the four claims and doesn't shrink with time; the weaker
        // multiplier has been removed.
        Assert.Equal(2400, Assert.Single(running.GetActiveModyfiers()).Duration);
        // Exactly the 2300 seconds are now used up. The multiplier still counts in that last
        // moment and is gone half a second later.
        game.Clock.Advance(2297.5);
        Assert.Equal(1f, running.GetCurrentModifier(CurrencyType.Basic, null));
        game.Clock.Advance(0.5);
        Assert.Equal(0f, running.GetCurrentModifier(CurrencyType.Basic, null));
        // Nor does it begin anew with a save that is loaded under a clock set back.
        var save = new GameSave { CurrModifiers = running.GetSave() };
        game.Clock.Advance(-1000);
        running.Initialize(save);
        Assert.Equal(0f, running.GetCurrentModifier(CurrencyType.Basic, null));
        // Nor does one that was claimed by a clock months ahead last until then.
        running.ModifierClaimed(GameManager.Items.GetItem(80), 1);
        // About 58 days back. The remaining time would grow by as much, but it is held to the 600
        // seconds that were claimed.
        game.Clock.Advance(-5e6);
        running.UnregisterOldModyfiers(true);
        Assert.Equal(600, Assert.Single(running.GetActiveModyfiers()).SecondsLeft());
    }
}
