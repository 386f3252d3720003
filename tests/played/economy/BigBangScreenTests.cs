/*
 * Plays the end of a run from the popup to the new beginning, and checks that it happens once, at
 * its moment and with the right gain. Most tests use the small screens game that New sets up,
 * where a Watt is worth 0.001 experience; one uses the whole played game. Clicks find their
 * buttons by scene path, and waits let the show run, so the seconds belong to what is tested.
 */
namespace Tarvello.Tests;

/// <summary>The end of a run: its screen, its moment and the free potion.</summary>
public sealed class BigBangScreenTests
{
    private const int Potion = 40;

    /// <summary>
    /// A million Watts at 0.001 give 1000 experience. The boosted start adds half as much again,
    /// 1500, and takes one of the three potions.
    /// </summary>
    [Theory]
    [InlineData("Start", 1000, 3)]
    [InlineData("Start Boosted", 1500, 2)]
    public void TheRunEndsOnceUnderWhite(string button, double experience, double potionsAfter)
    {
        using var game = New(watts: 1_000_000);
        GameManager.Config.LevelThresholds = [1000, 1000];
        game.Model.Inventory.AddItem(Potion, 3, 0);
        game.Show(PopAbleType.BigBang);
        var before = GameManager.Player.Experience;
        game.Click("Big Bang/" + button);
        game.Wait(2.5);
        // The show is running by now, but Watts and experience must still be untouched: the run
        // ends later, not with the click.
        Assert.Equal((1_000_000, before), (GameManager.Pocket.Watts.Amount, GameManager.Player.Experience));
        game.Wait(8);
        Assert.Equal((0, before + experience, 1u), (GameManager.Pocket.Watts.Amount, GameManager.Player.Experience, GameManager.Player.NumberOfDoneBigBangs));
        Assert.Equal(potionsAfter, GameManager.Player.GetInventory().GetAmount(Potion));
        // The stage and the level bar that was shown at the landing must have cleared themselves
        // away.
        Assert.Null(Scenes.Root.Find("Big Bang Stage"));
        Assert.Null(Scenes.Root.Find("Landing/Level Bar"));
    }

    /// <summary>Whoever has seen it twice may hurry through it, and still ends one run only.</summary>
    [Theory]
    [InlineData(0, 0u)]
    [InlineData(2, 3u)]
    public void ImpatienceEndsNoRunTwice(uint seen, uint bangsAfterAMoment)
    {
        using var game = New(watts: 1_000_000);
        GameManager.Config.LevelThresholds = [1000, 1000];
        GameManager.Player.NumberOfDoneBigBangs = seen;
        var notices = 0;
        // The count of bangs alone would miss an end that is announced twice.
        EventManager.OnBigBangDone += () => notices++;
        game.Show(PopAbleType.BigBang);
        game.Click("Big Bang/Start");
        for (var i = 0; i < 8; i++)
        {
            // The stage may be gone after an earlier tap, so a missing one is passed over. Eight
            // taps take 1.6 seconds.
            Scenes.Root.Find("Big Bang Stage")?.Get<Button>()!.Click();
            game.Wait(0.2);
        }

        Assert.Equal(bangsAfterAMoment, GameManager.Player.NumberOfDoneBigBangs);
        game.Wait(8);
        // Hurried or not, both cases arrive at one more run and one notice.
        Assert.Equal((seen + 1, 1), (GameManager.Player.NumberOfDoneBigBangs, notices));
    }

    /// <summary>Too early the green button is the way back, and the other one asks first. So it does while the story runs.</summary>
    [Theory]
    [InlineData(1000, true, 500, true, true)]
    [InlineData(1000, true, 1200, false, false)]
    [InlineData(1000, false, 1200, false, true)]
    public void WhoeverWouldLoseMoreThanHeWinsIsAsked(ulong level, bool isStoryOver, double experience, bool canLiveOn, bool isAsked)
    {
        // Undoes the rate of 0.001, so the run is worth just the experience that the case names.
        using var game = New(watts: experience * 1000);
        GameManager.Config.LevelThresholds = [level, level];
        game.Show(PopAbleType.BigBang);
        // Changed after the popup is up, so the question depends on the state at the click and not
        // on the one at opening.
        if (!isStoryOver)
            (GameManager.Player.IsTutorialFinished, GameManager.Player.DisplayedStories) = (false, null);
        Assert.Equal(canLiveOn, game.IsShown("Big Bang/Live On"));
        game.Click("Big Bang/Start");
        Assert.Equal((isAsked, !isAsked), (game.IsShown("Question/Window"), Scenes.Root.Find("Big Bang Stage") != null));
        if (!isAsked)
            return;
        // A refusal must leave the run as it was, and the popup usable: the second click on the
        // same button asks again.
        game.Click("Question/No");
        game.Wait(5);
        Assert.Equal(0u, GameManager.Player.NumberOfDoneBigBangs);
        game.Click("Big Bang/Start");
        game.Click("Question/Yes");
        game.Wait(5);
        Assert.Equal(1u, GameManager.Player.NumberOfDoneBigBangs);
    }

    /// <summary>In the whole game, with its worlds and its server.</summary>
    [Fact]
    public void TheNewRunDawnsOverTheFirstWorld()
    {
        using var game = new PlayedGame().Play();
        game.Wait(2);
        // Any age later than the first would do: the check needs a world that differs from the one
        // where a new run begins.
        GameManager.Player.IterationData!.CurrentAgeType = AgeType.Kambr;
        GameMaster.SceneManager.LoadWorldScene();
        GameManager.Pocket.Watts.Initialize(5_000_000);
        game.Wait(2);
        // Kept to prove below that the world was really replaced.
        var world = WorldView.Current;
        // He knows the story, as whoever began lately does; only old saves say that a tutorial is finished.
        (GameManager.Player.IsTutorialFinished, GameManager.Player.DisplayedStories) = (false, [.. Enumerable.Range(1, 20)]);
        GameMaster.PopupManager.Show(PopAbleType.BigBang);
        game.Wait(1);
        Scenes.Root.Find("Big Bang/Start")!.GetInChildren<Button>().First().Click();
        game.Wait(1);
        // The quests of this life are done, and nobody has claimed them.
        Scenes.Root.Find("Question/Yes")!.GetInChildren<Button>().First().Click();
        game.Wait(12);
        Assert.Equal((1u, AgeType.Archean), (GameManager.Player.NumberOfDoneBigBangs, GameManager.Ages.CurrentAge()));
        Assert.NotSame(world, WorldView.Current);
        // Whatever was faded or moved for the show has to be back: menu, top bar and root canvas
        // fully visible, and the menu at its place.
        Assert.Equal((1, 1), (Scenes.Root.Find("Menu")!.Get<CanvasGroup>()!.Alpha, Scenes.Root.Find("Top Bar")!.GetInChildren<CanvasGroup>().First().Alpha));
        Assert.Equal((1, 0), (RootCanvasBehaviour.Instance!.CanvasGroup!.Alpha, Scenes.Root.Find("Menu")!.Box.OffsetMin.Y));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WithoutWattsThereIsNothingToStart()
    {
        using var game = New(watts: 0);
        game.Model.Inventory.AddItem(Potion, 3, 0);
        game.Show(PopAbleType.BigBang);
        // The boosted start stays hidden although there are three potions, since there is nothing
        // that they could boost.
        Assert.Equal((false, false), (game.IsEnabled("Big Bang/Start"), game.IsShown("Big Bang/Start Boosted")));
        // The thousands are parted by a non-breaking space, so an ordinary space in the text would
        // fail here.
        Assert.StartsWith("1\u00a0000 ", game.Text("Big Bang/Promise"), StringComparison.Ordinal);
    }

    [Fact]
    public void TheFreePotionCostsATicketAndRestsForHours()
    {
        using var game = New(watts: 5000);
        game.Model.Inventory.AddItem(ScreensGame.VideoTicket, 2, 0);
        game.Show(PopAbleType.BigBang);
        game.Click("Choices/Watch");
        // One of the two tickets is spent, and the first potion arrives.
        Assert.Equal((1, 1), (game.Model.Inventory.GetAmount(Potion), game.Model.Inventory.GetAmount(ScreensGame.VideoTicket)));
        Assert.Equal((false, true), (game.IsShown("Choices/Watch"), game.IsShown("Choices/Resting")));
        // Six hours later the rest must be over and the button back in its place.
        game.Model.Clock.Advance(6 * 3600);
        game.Wait(0.1);
        Assert.Equal((true, false), (game.IsShown("Choices/Watch"), game.IsShown("Choices/Resting")));
    }

    private static ScreensGame New(double watts)
    {
        var game = new ScreensGame(items: [new() { Id = Potion, NameTag = "ITEM_EXPERIENCE_POTION" }], ages: [new() { Id = 1, Type = AgeType.Archean }]);
        GameManager.Config.ExpBoostPotionItemId = Potion;
        GameManager.Config.ExperiencePerWatt = 0.001f;
        GameManager.Pocket.Watts.Initialize(watts);
        // A player who is still in the story is asked before each start, so the tests begin with
        // one who has finished it.
        GameManager.Player.IsTutorialFinished = true;
        return game;
    }
}
