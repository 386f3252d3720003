/*
 * Plays the panel where families of income objects are bought and enhanced, along with the pendant
 * of running boosts. Most tests build a ScreensGame from small families made by Model, set the
 * Pocket or an amount directly, open the panel and compare its texts with sums that can be done by
 * hand. Complete finishes a research at once, and the last test uses MainScreen because it taps
 * the pendant itself. Time passes only in waits and clicks, so their lengths belong to the
 * expected results.
 */
using System.Text.RegularExpressions;

namespace Tarvello.Tests;

public sealed class WorldPanelTests
{
    [Fact]
    public void FamiliesAppearInTheirOrderAsSoonAsTheyAreReached()
    {
        // Bacteria stand first in the list but are reached second, so the final order shows that
        // rows follow the list and not the time of arrival.
        using var game = new ScreensGame(
            [Model(Family.Bacteria, research: 2), Model(Family.Archeans, research: 1), Model(Family.Plants, research: 3)],
            [Research(1), Research(2), Research(3)]);
        game.Show(PopAbleType.IncomeObjects);
        Assert.True(game.IsShown("No Life"));
        Complete(1);
        game.Wait(0.1);
        Assert.False(game.IsShown("No Life"));
        Assert.True(game.IsShown("More Life"));
        Complete(2);
        game.Wait(0.1);
        Assert.Equal(["Bacteria", "Archeans"], game.Find("List/Rows").Children.Where(static row => row.IsActive).Select(static row => row.Name));
    }

    [Theory]
    [InlineData(BuyingMode.Single, 1e6, "CREATE", "10", true)]
    [InlineData(BuyingMode.Ten, 1e6, "CREATE x10", "100", true)]
    [InlineData(BuyingMode.Ten, 99, "CREATE x10", "100", false)]
    [InlineData(BuyingMode.Hundred, 1e6, "CREATE x100", "1k", true)]
    [InlineData(BuyingMode.Max, 19, "CREATE", "10", true)]
    [InlineData(BuyingMode.Max, 5, "CREATE", "10", false)]
    [InlineData(BuyingMode.Max, 45, "CREATE x4", "40", true)]
    public void TheButtonTellsWhatItBuys(BuyingMode mode, double jules, string text, string price, bool isEnabled)
    {
        // One object costs 10 at any amount. A fixed mode keeps its full price when it can't be
        // paid, as with 99 Jules for ten. Max counts what the Jules allow, 45 giving 4 for 40, and
        // falls back to a single disabled one when they allow none.
        using var game = new ScreensGame([Model(Family.Archeans)]);
        GameManager.IncomeObjects.BuyingMode = mode;
        GameManager.Pocket.Jules.Initialize(jules);
        game.Show(PopAbleType.IncomeObjects);
        Assert.Equal($"{text} {IconStringGetter.GetIcon(TextIcon.Jule)} {price}", game.Text("Archeans/Buy"));
        Assert.Equal(isEnabled, game.IsEnabled("Archeans/Buy"));
    }

    [Fact]
    public void BuyingShowsWhatTheObjectsEarnFromThenOn()
    {
        using var game = new ScreensGame([Model(Family.Archeans, perSecond: 3, time: 4)]);
        GameManager.Pocket.Jules.Initialize(25);
        game.Show(PopAbleType.IncomeObjects);
        Assert.False(game.IsShown("Archeans/Earnings"));
        // The mode is left as a new game has it, and 25 Jules buy two at 10 each, leaving 5.
        game.Click("Archeans/Buy");
        game.Wait(0.5);
        Assert.Equal(("2", "6"), (game.Text("Archeans/Amount"), game.Text("Archeans/Income")));
        // The click waits 0.3 seconds and the line above 0.5, so about 0.8 of the 4 seconds have
        // passed, a fifth of the bar.
        Assert.InRange(game.Find("Archeans/Cycle").Get<Bar>()!.Fraction, 0.1f, 0.3f);
        game.Wait(3.5);
        // One cycle has ended: 2 objects × 3 per second × 4 seconds = 24, on top of the 5 left
        // over.
        Assert.Equal(29, GameManager.Pocket.Jules.Amount);
    }

    [Fact]
    public void APriceFollowsTheNotationAndTheModeGoesInACircle()
    {
        using var game = new ScreensGame([Model(Family.Archeans, cost: 2500)]);
        // Fixes where the circle begins, so that the four clicks below end at x1 again.
        GameManager.IncomeObjects.BuyingMode = BuyingMode.Single;
        game.Show(PopAbleType.IncomeObjects);
        Assert.EndsWith(" 2.5k", game.Text("Archeans/Buy"));
        GameManager.Settings.SetCurrencyNotation(CurrencyNotation.Scientific);
        // The panel stays open, so the price has to be rewritten without being shown anew.
        game.Wait(0.1);
        Assert.EndsWith(" 2.5e3", game.Text("Archeans/Buy"));
        var shown = new List<string>();
        for (var i = 0; i < 4; i++)
        {
            game.Click("Buy Mode");
            shown.Add(game.Text("Buy Mode"));
        }

        Assert.Equal(["BUY x10", "BUY x100", "BUY MAX", "BUY x1"], shown);
    }

    [Fact]
    public void EnhancingGoesOnToTheLastStep()
    {
        using var game = new ScreensGame([Model(Family.Archeans, steps: [5, 10])]);
        Economy.SetLevel(game.Model, 4);
        var archeans = GameManager.IncomeObjects.GetByFamily(Family.Archeans)!;
        archeans.Amount = 4;
        game.Show(PopAbleType.IncomeObjects);
        Assert.Equal("Lv 1 4/5", game.Text("Enhancing"));
        (archeans.Amount, archeans.Data.CostModifierPerAmount) = (15, 1.15f);
        // The amount was set behind the panel's back, so it is told to read its slots again.
        game.Find("World Panel").Get<IncomeObjectsPanelBehaviour>()!.SetSlots();
        game.Wait(0.5);
        Assert.Equal("15", game.Text("Archeans/Income"));
        game.Click("Enhancing/Enhance");
        game.Wait(0.5);
        // Enhancing leaves the income at 15 and shows a saving on the next purchases instead. The
        // pattern strips the markup tags from the text.
        Assert.Equal(("15", "The next 25 cost 47% less"), (game.Text("Archeans/Income"), Regex.Replace(game.Text("Archeans/Saving"), "<.*?>", "")));
        game.Click("Enhancing/Enhance");
        // With both steps taken there is no further goal: the bar stays full and the button goes
        // away.
        Assert.Equal("MAX LEVEL", game.Text("Enhancing"));
        Assert.Equal(1, game.Find("To Enhance").Get<Bar>()!.Fraction);
        Assert.False(game.IsShown("Enhancing/Enhance"));
    }

    [Fact]
    public void ShortcutsAreLockedUntilTheirLevel()
    {
        using var game = new ScreensGame([Model(Family.Archeans)]);
        game.Show(PopAbleType.IncomeObjects);
        Assert.Equal("Max all at level 5", game.Text("Max All"));
        Economy.SetLevel(game.Model, 5);
        GameManager.Pocket.Premium.Initialize(2);
        GameManager.Pocket.Jules.Initialize(35);
        game.Click("Max All/Open");
        // 35 Jules buy three at 10 each, and the shortcut takes both Premium.
        Assert.Equal((3, 0), (GameManager.IncomeObjects.GetByFamily(Family.Archeans)!.Amount, GameManager.Pocket.Premium.Amount));
        game.Wait(0.6);
        Assert.Equal("3", game.Text("Archeans/Amount"));
    }

    [Fact]
    public void WhoeverArrivesTogetherOrByHimselfChangesHisCardAtOnce()
    {
        // 1000 Jules pay for the fifth archean at 600, which reaches the first step of 5, and
        // leave some for bacteria at 10. Protists at 1e9 can't be bought and arrive only by
        // themselves.
        using var game = new ScreensGame([Model(Family.Archeans, cost: 600, perSecond: 1000, steps: [5, 10]), Model(Family.Bacteria), Model(Family.Protist, cost: 1e9)]);
        Economy.SetLevel(game.Model, 5);
        GameManager.IncomeObjects.GetByFamily(Family.Archeans)!.Amount = 4;
        var protists = GameManager.IncomeObjects.GetByFamily(Family.Protist)!;
        protists.Data.SecondsBetweenOneCreation = 5;
        GameManager.Iteration.AutomaticalyCreated!.Add(protists.Id);
        // The five seconds are counted from here. About 1.4 have passed at the check after the
        // click and about 6.4 at the last one, so exactly one protist has come.
        protists.LastCreationTimestamp = Timer.Timestamp();
        GameManager.Pocket.Premium.Initialize(2);
        GameManager.Pocket.Jules.Initialize(1000);
        game.Show(PopAbleType.IncomeObjects);
        Assert.Equal((false, false, false), (game.IsShown("Archeans/Enhance"), game.IsShown("Bacteria/Earnings"), game.IsShown("Protist/Earnings")));
        game.Click("Max All/Open");
        game.Wait(0.6);
        Assert.Equal((true, true, false), (game.IsShown("Archeans/Enhance"), game.IsShown("Bacteria/Earnings"), game.IsShown("Protist/Earnings")));
        game.Wait(5);
        Assert.Equal((true, "1"), (game.IsShown("Protist/Earnings"), game.Text("Protist/Amount")));
    }

    /// <summary>Whoever reads of a family finds it by that name.</summary>
    [Fact]
    public void AConditionCallsAFamilyAsTheWorldDoes()
    {
        using var game = new ScreensGame([Model(Family.Archeans)], [new ResearchModel { Id = 1, IncomeObjectTargetId = 1, IncomeObjectName = "BEING_METHANE_MAKERS" }]);
        // The key 1 is the family's id, as Model sets it. The same condition object is read twice,
        // so the name has to be looked up each time the text is made.
        var condition = new Requirements { RequiredIncomeObjects = new() { [1] = 99 } };
        Assert.Contains("Archeans: 99", condition.ToString(), StringComparison.Ordinal);
        Complete(1);
        Assert.Contains("Methane Makers: 99", condition.ToString(), StringComparison.Ordinal);
    }

    [Fact]
    public void AFamilyWithoutPictureIsTold()
    {
        using var game = new ScreensGame();
        // A family without a picture gives null and a line in the log, not an exception.
        Assert.Null(FamilyIconManager.GetIcon((Family)7));
        Assert.Contains("Wrong family icon index", game.Model.Log);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void BoostsComeAndGoAlsoWhileNobodyEarns(int owned)
    {
        using var game = new ScreensGame([Model(Family.Archeans)]);
        GameManager.IncomeObjects.GetByFamily(Family.Archeans)!.Amount = owned;
        Claim(ScreensGame.WattsBoost, 1);
        game.Wait(0.5);
        // The total belongs to the Jules boost: it is hidden while only Watts are boosted and
        // stays when only Jules are left.
        Assert.Equal((1, false), (Boosts(), game.IsShown("Boosts/Total")));
        game.Show(PopAbleType.IncomeObjects);
        // The pendant is invisible while the panel is open and comes back once it has closed.
        Assert.Equal(0, game.Find("Boosts/Hung").Get<CanvasGroup>()!.Alpha);
        GameMaster.PopupManager.Hide();
        game.Wait(0.8);
        Assert.Equal(1, game.Find("Boosts/Hung").Get<CanvasGroup>()!.Alpha);
        Claim(ScreensGame.JulesBoost, 2);
        game.Wait(0.5);
        Assert.Equal((2, true), (Boosts(), game.IsShown("Boosts/Total")));
        Assert.EndsWith("+100%", game.Text("Boosts/Total").Replace(" ", "", StringComparison.Ordinal));
        // The Watts boost was claimed for 60 seconds and is over, while the Jules boost for 120
        // has run about 62.5. The next 60 seconds end that one too.
        game.Wait(62);
        Assert.Equal((1, true), (Boosts(), game.IsShown("Boosts/Total")));
        game.Wait(60);
        Assert.Equal((0, false), (Boosts(), game.IsShown("Boosts/Total")));

        // Counts only visible children of that name, so hidden ones and other parts of the pendant
        // don't matter.
        int Boosts() => game.Find("Boosts/Pendant").Children.Count(static child => child.Name == "Boost" && child.IsActive);

        static void Claim(int id, double amount) => GameManager.DynamicIncomeModyfiers.ModifierClaimed(GameManager.Items.GetItem(id), amount);
    }

    [Fact]
    public void WhoeverTapsThePendantFindsWhatItSays()
    {
        using var game = new MainScreen([new() { Id = 50, NameTag = "ITEM_TAPPING_BOT", Type = ItemType.AutoClickBot, IsTimeValid = true, ValiditySeconds = 600 }]);
        // The configuration has to name the same id as the item, for this is how the game knows
        // which one is the bot.
        GameManager.Config.AutobotItemId = 50;
        game.Model.Inventory.AddItem(50, 1, 600);
        game.Wait(1);
        game.Tap("Boosts/Pendant", 1);
        Assert.Equal(("Tapping bot", false), (game.Text("Running Boosts/Boost/Name"), game.IsShown("Running Boosts/None")));
    }

    /// <summary>
    /// The id is the number of the family, so lookups by id and by family find the same object.
    /// Growth of 1 keeps the price level, which makes the expected sums plain multiplication.
    /// Research 0 means no requirement, so the family is there from the start.
    /// </summary>
    private static IncomeObjectModel Model(Family family, int research = 0, double cost = 10, long perSecond = 1, float time = 2, params int[] steps)
    {
        var model = Economy.Model(cost, growth: 1, perSecond, time, steps);
        model.Id = (int)family;
        model.Requirements = research == 0 ? null : new Requirements { RequiredResearches = [research] };
        return model;
    }

    private static ResearchModel Research(int id) => new() { Id = id };

    /// <summary>
    /// Replaces whatever research is running with one begun at time 0, long past, so the usual
    /// evaluation completes it without moving the clock.
    /// </summary>
    private static void Complete(int research)
    {
        GameManager.Iteration.Data.CurrentResearch = new Pair<int, double> { Key = research, Value = 0 };
        GameManager.Researches.EvaluateFinished();
    }
}
