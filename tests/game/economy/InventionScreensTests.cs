/*
 * Plays the research page, the eon page and the welcome-back popup the way a player would. A
 * ScreensGame is built from a few models, balances are set on the static GameManager, a popup is
 * shown, and buttons are clicked by their path in the scene. Wait moves the game on, so running
 * times and animations pass inside the test. Results are read from the scene as well as from
 * GameManager, which catches a page that disagrees with the model. Since that state is static, the
 * game is created first in a using, and balances are set only afterwards.
 */
namespace Tarvello.Tests;

/// <summary>Researches and eons: both take time, and their screens sell the same ways to have them sooner.</summary>
public sealed class InventionScreensTests
{
    [Fact]
    public void TheCheapestResearchComesFirstAndOneRunsAtATime()
    {
        // The dearer research is passed in first, so the expected row order can only come from
        // sorting by cost.
        using var game = new ScreensGame(researches: [Cell(cost: 50), Wall(cost: 20, time: 10)]);
        GameManager.Pocket.Jules.Initialize(100);
        game.Show(PopAbleType.Researches);
        Assert.Equal(["A Solid Wall", "A First Cell"], game.Find("List/Rows").Children.Select(static row => row.Name));
        game.Click("A Solid Wall/Invent");
        // 80 is 100 less the wall's 20. The other button is disabled although 80 would pay its 50,
        // so the running research locks it and not the purse.
        Assert.Equal((80, false, true), (GameManager.Pocket.Jules.Amount, game.IsEnabled("A First Cell/Invent"), game.IsShown("Lens/Finish")));
        // Eleven seconds outlast the wall's ten, so its row goes and the other research opens up.
        game.Wait(11);
        Assert.Equal(["A First Cell"], game.Find("List/Rows").Children.Where(static row => row.IsActive).Select(static row => row.Name));
        Assert.True(game.IsEnabled("A First Cell/Invent"));
        Complete(1);
        game.Wait(0.1);
        Assert.True(game.IsShown("All Found Out"));
    }

    [Fact]
    public void WhatWasResearchedTakesItsLeaveBeforeTheNextPageComes()
    {
        // One research is short enough to end in view of the player, the other long enough to end
        // behind a closed page.
        using var game = new ScreensGame(researches: [Cell(time: 2), Wall(time: 20)]);
        game.Show(PopAbleType.Researches);
        game.Click("A First Cell/Invent");
        game.Wait(2.2);
        // It ends when its ring is full, and its lens stays until it has landed. Nothing can be cancelled any more.
        Assert.Equal((true, true, false), (GameManager.Researches.GetById(1)!.IsCompleted, game.IsShown("Lens/Name"), game.IsShown("Lens/Cancel")));
        game.Wait(1);
        Assert.False(game.IsShown("Lens"));

        // Whoever doesn't wait for it sees the next one at once.
        game.Click("A Solid Wall/Invent");
        game.Wait(0.1);
        Assert.Equal((true, "A Solid Wall"), (game.IsShown("Lens/Cancel"), game.Text("Lens/Name")));

        // What ends while the page is closed has left when it opens again.
        GameMaster.PopupManager.Hide(PopAbleType.Researches);
        // More than the twenty seconds the wall needs, so it ends while the page is hidden.
        game.Wait(30);
        game.Show(PopAbleType.Researches);
        // Kept this short on purpose: a farewell played on opening would still be visible now,
        // while a longer wait would let it pass unnoticed.
        game.Wait(0.05);
        Assert.Equal((true, false, true), (GameManager.Researches.GetById(2)!.IsCompleted, game.IsShown("Lens"), game.IsShown("All Found Out")));
    }

    /// <summary>
    /// The same single row is shown upright and wide. The pool may appear only in the wide layout,
    /// where one row would leave a column empty. The size is set before Show, so the page opens
    /// with it.
    /// </summary>
    [Theory]
    [InlineData(720, 1280, false)]
    [InlineData(1920, 1080, true)]
    public void AShortListLeavesNoColumnBare(int width, int height, bool isSomebodyThere)
    {
        using var game = new ScreensGame(researches: [Cell()]);
        Screen.SetPixels(width, height);
        game.Show(PopAbleType.Researches);
        game.Wait(0.2);
        Assert.Equal(isSomebodyThere, game.IsShown("Pool"));
    }

    /// <summary>
    /// A ticket is worth 1800 seconds: 2400 leaves 600, and 600 is finished outright. At 240
    /// seconds no video is offered, which the null text stands for. Without a ticket the button
    /// stays visible but disabled, and the test ends there because nothing can be clicked.
    /// </summary>
    [Theory]
    [InlineData(240, 1, null, 0)]
    [InlineData(2400, 1, "-30:00", 600)]
    [InlineData(600, 1, "FINISH NOW", 0)]
    [InlineData(2400, 0, "NO VIDEO NOW", 2400)]
    public void AVideoTicketTakesHalfAnHourOff(double time, int tickets, string? text, double leftAfter)
    {
        using var game = new ScreensGame(researches: [Cell(time: time)]);
        game.Model.Inventory.AddItem(ScreensGame.VideoTicket, tickets, 0);
        // Started on the model before the page is shown, so the page has to pick up a research
        // that is already running.
        GameManager.Researches.GetById(1)!.Start();
        game.Show(PopAbleType.Researches);
        Assert.Equal(text != null, game.IsShown("Lens/Watch Video"));
        if (text == null)
            return;
        Assert.StartsWith(text, game.Text("Lens/Watch Video"));
        Assert.Equal(tickets > 0, game.IsEnabled("Lens/Watch Video"));
        if (tickets == 0)
            return;
        game.Wait(1);
        game.Click("Lens/Watch Video");
        Assert.Equal(0, game.Model.Inventory.GetAmount(ScreensGame.VideoTicket));
        // The second waited before the click has run off as well, hence about 599 instead of 600
        // and the tolerance.
        Assert.Equal(leftAfter, GameManager.Researches.GetById(1)!.SecondsLeft(), tolerance: 2);
    }

    [Fact]
    public void ASpeedTicketIsOfferedForWhatIsQuicklyDone()
    {
        // Three seconds qualify for a ticket and five do not, so the limit lies between them.
        // Changing either time can move a research to the other side of it.
        using var game = new ScreensGame(researches: [Cell(time: 3), Wall(cost: 30, time: 5)]);
        GameManager.Pocket.Jules.Initialize(100);
        game.Model.Inventory.AddItem(ScreensGame.SpeedTicket, 1, 0);
        game.Show(PopAbleType.Researches);
        Assert.Equal((true, true, false, true),
            (game.IsShown("A First Cell/Use Ticket"), game.IsShown("A First Cell/Invent"), game.IsShown("A Solid Wall/Use Ticket"), game.IsShown("A Solid Wall/Invent")));
        game.Click("A Solid Wall/Invent");
        // The ticket can't get round the rule of one research at a time: it is locked while the
        // wall runs and works once the wall's five seconds are over.
        Assert.False(game.IsEnabled("A First Cell/Use Ticket"));
        game.Wait(6);
        game.Click("A First Cell/Use Ticket");
        Assert.True(GameManager.Researches.GetById(1)!.IsCompleted);
        Assert.Equal(0, game.Model.Inventory.GetAmount(ScreensGame.SpeedTicket));
    }

    [Fact]
    public void StoppingAResearchIsAskedAndCostsItsJules()
    {
        // The cost of 40 is paid at the start and not given back: 100 becomes 60 and stays 60
        // after the stop. That still covers another 40, so the research can be started again.
        using var game = new ScreensGame(researches: [Cell(cost: 40, time: 100)]);
        GameManager.Pocket.Jules.Initialize(100);
        game.Show(PopAbleType.Researches);
        game.Click("A First Cell/Invent");
        game.Click("Lens/Cancel");
        game.Wait(0.3);
        game.Click("Question/No");
        game.Wait(0.5);
        // Answering no must leave the research running; only the second question, answered yes,
        // ends it.
        Assert.True(GameManager.Researches.IsInventing);
        game.Click("Lens/Cancel");
        game.Wait(0.3);
        game.Click("Question/Yes");
        game.Wait(0.5);
        Assert.Equal((false, 60, true), (GameManager.Researches.IsInventing, GameManager.Pocket.Jules.Amount, game.IsEnabled("A First Cell/Invent")));
    }

    [Fact]
    public void ANewEonIsPresentedOnceWithItsReward()
    {
        using var game = new ScreensGame(ages: [Age(AgeType.Archean), Age(AgeType.Proterozoik), Age(AgeType.Kambr)]);
        GameManager.Pocket.Jules.Initialize(1000);
        // Collects what is announced through the event, which is a different moment from the one
        // in which the reward is booked.
        var shown = new List<(int, double)>();
        EventManager.OnItemClaimed += (item, amount) => shown.Add((item.Id, amount));
        game.Show(PopAbleType.Age);
        game.Click("Eons/Process");
        Assert.True(game.IsShown("Eons/Finish"));
        game.Wait(15);
        Assert.True(game.IsShown("New Eon"));
        // The five gems are in the purse as soon as the presentation stands, yet nothing has been
        // announced. The event follows after Continue, so a player who never presses it still has
        // his reward.
        Assert.Equal((AgeType.Proterozoik, 5, 0), (GameManager.Ages.CurrentAge(), GameManager.Pocket.Premium.Amount, shown.Count));
        game.Click("New Eon/Continue");
        game.Wait(1);
        Assert.Equal([(3, 5)], shown);
        // The player stands in the new world.
        Assert.Equal((5, false), (GameManager.Pocket.Premium.Amount, GameMaster.PopupManager.IsAnythingOpened()));
        // The same signal again, without a new eon behind it, must not bring the presentation
        // back.
        EventManager.OnAgeStateChanged.Invoke();
        game.Wait(1);
        Assert.False(game.IsShown("New Eon"));
    }

    [Fact]
    public void AnEonThatIsFinishedForGemsIsPresentedToo()
    {
        using var game = new ScreensGame(ages: [Age(AgeType.Archean), Age(AgeType.Proterozoik)]);
        GameManager.Pocket.Jules.Initialize(1000);
        game.Show(PopAbleType.Age);
        game.Click("Eons/Process");
        // Ten remaining seconds cost one gem. The purse holds none yet, so the first click only
        // raises the alert and the eon goes on.
        Assert.Equal($"FINISH NOW\n{IconStringGetter.GetIcon(TextIcon.Premium)} 1", game.Text("Eons/Finish"));
        game.Click("Eons/Finish");
        Assert.Equal(["NOT_ENOUGH_GEMS_ALERT"], game.Model.Alerts);
        GameManager.Pocket.Premium.Initialize(1);
        game.Click("Eons/Finish");
        // The new world is painted on a thread of its own, and the button waits for it.
        BusyMachine.Until(() => game.IsShown("New Eon/Continue"), static () => "The new eon's picture never comes.", () => game.Wait(0.1));
        game.Click("New Eon/Continue");
        game.Wait(1);
        // The one gem is spent and the reward brings five: 1 - 1 + 5. A result of 6 would mean
        // that finishing was free.
        Assert.Equal((AgeType.Proterozoik, 5), (GameManager.Ages.CurrentAge(), GameManager.Pocket.Premium.Amount));
        Assert.False(GameMaster.PopupManager.IsOpened(PopAbleType.NewAgePresentation));
    }

    [Fact]
    public void AnAnnouncedEonCanOnlyBeLookedForwardTo()
    {
        using var game = new ScreensGame(ages: [Age(AgeType.Archean), Age(AgeType.Proterozoik)]);
        // Naming the next eon as the last one turns it into an announcement. It has to be set
        // before the page is shown.
        GameManager.Config.CurrentLastAgeType = AgeType.Proterozoik;
        // Ten times the price of an eon, so the disabled button can't be blamed on a lack of
        // Jules.
        GameManager.Pocket.Jules.Initialize(1000);
        game.Show(PopAbleType.Age);
        Assert.Equal(("Coming soon", "Coming soon", "Coming soon"), (game.Text("Lower Plate/Name"), game.Text("Next/Requirements"), game.Text("Next/Process")));
        Assert.Equal((false, false), (game.IsEnabled("Next/Process"), game.IsShown("Glass/Reward")));
    }

    [Fact]
    public void IncomeOfTheTimeAwayIsPaidOnceOrFourTimes()
    {
        using var game = new ScreensGame([Economy.Model()]);
        GameManager.IncomeObjects.GetByFamily(Family.Archeans)!.Amount = 1;
        GameManager.IncomeObjects.BuyingMode = BuyingMode.Single;
        // Two hours away, of which one counts. At one Jule a second that makes the 3600 shown as
        // 3.6k.
        var away = PassiveIncomeInformation.Calculate(Timer.Timestamp() - 7200);
        game.Show(PopAbleType.PassiveIncomePopup, away);
        game.Wait(1);
        Assert.StartsWith("3.6k", game.Text("Welcome Back/Earned"));
        Assert.EndsWith("2h 0m, 1h of it count", game.Text("Welcome Back/Time Away"));
        Assert.False(game.IsShown("Claim Four Times"));
        var before = GameManager.Pocket.Jules.Amount;
        game.Click("Welcome Back/Claim");
        // A second claim on the same object, past the button, must pay nothing.
        away.Claim(false);
        // Three Jules of tolerance are three seconds of income at this rate.
        Assert.Equal(before + 3600, GameManager.Pocket.Jules.Amount, tolerance: 3);

        game.Model.Inventory.AddItem(ScreensGame.VideoTicket, 1, 0);
        game.Wait(1);
        // A hundred seconds away earn 100, which the ticket turns into 400. The balance is read
        // anew because the first claim has already changed it.
        game.Show(PopAbleType.PassiveIncomePopup, PassiveIncomeInformation.Calculate(Timer.Timestamp() - 100));
        before = GameManager.Pocket.Jules.Amount;
        game.Click("Claim Four Times");
        Assert.Equal(before + 400, GameManager.Pocket.Jules.Amount, tolerance: 3);
        Assert.Equal(0, game.Model.Inventory.GetAmount(ScreensGame.VideoTicket));
    }

    /// <summary>
    /// Free and done in two seconds unless a test says otherwise. The ids 1 and 2 of this and the
    /// next model are what the tests look researches up by, and the scene shows the names without
    /// their prefix and in ordinary spelling.
    /// </summary>
    private static ResearchModel Cell(double cost = 0, double time = 2) => new() { Id = 1, Name = "RESEARCH_A_FIRST_CELL", InventionCost = cost, InventionTime = time };

    private static ResearchModel Wall(double cost = 0, double time = 2) => new() { Id = 2, Name = "RESEARCH_A_SOLID_WALL", InventionCost = cost, InventionTime = time };

    /// <summary>
    /// The tests count on these numbers: 100 Jules, ten seconds, and five of item 3, which arrive
    /// in the purse as gems.
    /// </summary>
    private static AgeModel Age(AgeType type) => new()
    {
        Id = (int)type, Type = type, InventionCost = 100, InventionTime = 10, NewReward = new RewardModel { Items = [new ItemAmountModel { TemplateId = 3, Amount = 5 }] },
    };

    /// <summary>
    /// Finishes a research without its price or its button: it is entered as the current one with
    /// the value 0, and the evaluation then completes it. Whatever was current before is
    /// overwritten.
    /// </summary>
    private static void Complete(int research)
    {
        GameManager.Iteration.Data.CurrentResearch = new Pair<int, double> { Key = research, Value = 0 };
        GameManager.Researches.EvaluateFinished();
    }
}
