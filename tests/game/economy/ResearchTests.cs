/*
 * Plays researches and eons from start to end on a clock that the tests move by hand. Start fills
 * the static GameManager with two researches, two eons, 10 Premium and the Jules a test asks for.
 * A test then starts something, advances the clock and calls EvaluateFinished or EvaluateAges,
 * because time that passes completes nothing until one of them runs. Prices and rewards are read
 * back from the Pocket.
 */
namespace Tarvello.Tests;

public sealed class ResearchTests
{
    private const int Ticket = 88;

    /// <summary>
    /// The broken time shows the rounding: SecondsLeft gives 101 for 100.2 seconds.
    /// </summary>
    private static readonly ResearchModel First = new() { Id = 1, IncomeObjectTargetId = 1, IncomeObjectName = "ALGAE", InventionCost = 5, InventionTime = 100.2 };

    /// <summary>
    /// Research 1 has to be completed before this one can be started in the usual way, and the
    /// multiplier of 2 is what the income modifier is later compared with.
    /// </summary>
    private static readonly ResearchModel Second = new()
    {
        Id = 2, IncomeObjectTargetId = 1, IncomeObjectMultiplier = 2, IncomeObjectName = "KELP", InventionCost = 10, InventionTime = 4, IsStoperEnd = true,
        Requirements = new Requirements { RequiredResearches = [1] },
    };

    /// <summary>
    /// The reward of 5.9 is paid as 5 whole Premium, which turns the 10 from Start into 15.
    /// </summary>
    private static readonly AgeModel Next = new()
    {
        Id = 20, Type = AgeType.Proterozoik, InventionCost = 100, InventionTime = 3600,
        NewReward = new RewardModel { Items = [new ItemAmountModel { TemplateId = 3, Amount = 5.9 }] },
    };

    private static readonly AgeModel Announced = new() { Id = 30, Type = AgeType.Kambr, InventionTime = 1 };

    /// <summary>
    /// Read from GameManager at each use, so a test always gets the manager of the game it has just
    /// started.
    /// </summary>
    private static Researches Researches => GameManager.Researches;

    private static Ages Ages => GameManager.Ages;

    [Fact]
    public void OneResearchRunsAtATimeAndChangesItsObject()
    {
        using var game = Start(jules: 100);
        var (first, second) = (Researches.GetById(1)!, Researches.GetById(2)!);
        Assert.Equal([first], Researches.GetAbleToBeInvented());
        // 100 Jules would pay for it, but research 1 isn't done yet.
        Assert.False(second.Start());
        Assert.True(first.Start());
        // A research that runs can't be started again, and the refusal takes no Jules: the next
        // line finds 100 - 5 = 95.
        Assert.False(first.Start());
        Assert.Equal((95.0, 101.0), (game.Pocket.Jules.Amount, first.SecondsLeft()));
        // 0.7 seconds remain, shown as 1, and evaluating now must not complete it. The next step
        // brings the total to 100.25, just past 100.2.
        game.Clock.Advance(99.5);
        Researches.EvaluateFinished();
        Assert.Equal((1.0, false), (first.SecondsLeft(), first.IsCompleted));
        game.Clock.Advance(0.75);
        Researches.EvaluateFinished();
        Assert.True(first.IsCompleted);

        var archeans = GameManager.IncomeObjects.GetById(1)!;
        Assert.Equal((first, 1.0), (Researches.GetLastResearchForIncomeObject(1), archeans.CurrentIncomeModifier));
        Assert.True(second.Start());
        Assert.True(second.CanBeAccelerated());
        // Accelerating completes the research at once, with no clock step and no EvaluateFinished.
        // It costs 1 Premium here, from 10 to 9.
        Assert.True(second.Accelerate());
        Assert.Equal((second, 2.0), (Researches.GetLastResearchForIncomeObject(1), archeans.CurrentIncomeModifier));
        Assert.Equal((2ul, 9.0), (game.Player.NumberOfResearches, game.Pocket.Premium.Amount));
        Assert.True(game.Player.IterationData!.FinishTs > 0);
        Assert.Empty(Researches.GetAbleToBeInvented());
    }

    /// <summary>A family that begins to grow by itself is still called what it was.</summary>
    [Fact]
    public void ASpeciesIsLookedForOnceAndSomeResearchesNameNothing()
    {
        using var game = Start(jules: 100);
        GameManager.Researches.Refresh(
        [
            First,
            new ResearchModel { Id = 3, IncomeObjectTargetId = 1, IncomeTargetWillBeAutomaticalyCreated = true, Requirements = new Requirements { RequiredResearches = [1] } },
            new ResearchModel { Id = 4, SpecieIdToUnlock = 7, Requirements = new Requirements { RequiredResearches = [3] } },
        ]);
        // Each research requires the one before it, so they have to come in list order. 200
        // seconds outlast the longest time, 100.2.
        foreach (var research in Researches.GetAll())
        {
            Assert.True(research.Start());
            game.Clock.Advance(200);
            Researches.EvaluateFinished();
        }

        // Research 3 is the later one for this object but has no name, so the last named one is
        // still returned.
        Assert.Equal("ALGAE", Researches.GetLastResearchForIncomeObject(1)!.IncomeObjectName);
        Assert.True(GameManager.IncomeObjects.GetById(1)!.IsAutomaticalyCreated);
        // Research 4 is taken off the completed list and its requirement is met, yet it isn't
        // offered again, since its species was already unlocked in the loop.
        game.Player.IterationData!.CompletedResearches = [1, 3];
        Assert.Empty(Researches.GetAbleToBeInvented());
    }

    [Fact]
    public void WhatAuthorsHaveRemovedHoldsUpNothing()
    {
        using var game = Start(jules: 1000);
        (game.Player.IterationData!.CurrentResearch, game.Player.IterationData.CurrentAge) = (new() { Key = 77, Value = Timer.Timestamp() }, new() { Key = 77, Value = Timer.Timestamp() });
        // No research or eon has the id 77, so the stored entries count as nothing running and
        // block neither start.
        Assert.False(Researches.IsInventing);
        Assert.True(Researches.GetById(1)!.Start());
        Assert.True(Ages.GetByType(AgeType.Proterozoik)!.Start());
        Assert.Equal((1, 20), (Researches.GetCurrentlyInvented()?.Id, Ages.GetAgeInProgress()?.Id));
    }

    [Fact]
    public void ACancelledResearchCostsItsPriceAndCanStartAgain()
    {
        using var game = Start(jules: 12);
        var first = Researches.GetById(1)!;
        first.Start();
        first.CancelResearch();
        // Cancelling gives nothing back: 12 - 5 = 7. That still pays for the second start.
        Assert.Equal((7.0, false), (game.Pocket.Jules.Amount, Researches.IsInventing));
        Assert.True(first.Start());
        // The clock hasn't moved since the start, so it is the viewed ad that lets the next
        // evaluation complete the research.
        first.AdWasViewed(true);
        Researches.EvaluateFinished();
        Assert.True(first.IsCompleted);
    }

    [Fact]
    public void ATicketDoesWhatIsQuicklyDoneWhileAnotherResearchRuns()
    {
        using var game = Start(jules: 100);
        var (first, second) = (Researches.GetById(1)!, Researches.GetById(2)!);
        // The ticket is handed out first, so the refusal below comes from the research itself and
        // not from an empty inventory.
        game.Inventory.AddItem(Ticket, 1, 0);
        Assert.False(first.IsAbleToBeSkippedWithTicket());
        first.Start();
        second.InstantByTicket();
        // The ticket is used up and the price is still paid: 100 - 5 - 10 = 85. The running
        // research goes on untouched.
        Assert.Equal((true, true, 0.0, 85.0), (second.IsCompleted, first.IsInProgress, game.Inventory.GetAmount(Ticket), game.Pocket.Jules.Amount));
    }

    [Fact]
    public void AnEonBeginsOnceAndBringsItsReward()
    {
        using var game = Start(jules: 150);
        var (next, announced) = (Ages.GetNextAge()!, Ages.GetByType(AgeType.Kambr)!);
        Assert.Equal((AgeType.Archean, AgeType.Proterozoik), (Ages.CurrentAge(), next.Type));
        Assert.True(next.Start());
        Assert.False(next.Start());
        // Accelerating would cost 45 Premium and the player has 10, so the attempt below is
        // refused.
        Assert.Equal((50.0, 45L), (game.Pocket.Jules.Amount, next.CurrentAccelerationCost()));
        Assert.False(next.Accelerate());
        var begun = 0;
        EventManager.OnAgeStateChanged += () => begun++;
        game.Clock.Advance(3600);
        Ages.EvaluateAges();
        // The second evaluation must neither raise the event nor pay the reward again: the counter
        // stays at 1 and Premium at 15.
        Ages.EvaluateAges();
        Assert.Equal((AgeType.Proterozoik, 1, 15.0), (Ages.CurrentAge(), begun, game.Pocket.Premium.Amount));
        Assert.Equal(announced, Ages.GetNextAge());
        Assert.False(announced.Start());
        // Going back to an earlier eon leaves the last shown one where it was.
        Ages.SetAge(AgeType.Archean);
        Assert.Equal(AgeType.Proterozoik, Ages.GetLastShownAgeType());
    }

    [Fact]
    public void AnEonThatWasReachedAndStillGoesOnEndsWithItsReward()
    {
        using var game = Start(jules: 150);
        Ages.SetAge(AgeType.Proterozoik);
        // The eon is already the current one while its entry still runs, with a start time so long
        // ago that it is over. The first evaluation clears the entry and pays 5, the second finds
        // nothing to pay.
        GameManager.Iteration.Data.CurrentAge = new Pair<int, double> { Key = Next.Id, Value = 1 };
        Ages.EvaluateAges();
        Ages.EvaluateAges();
        Assert.Equal((null, 15.0), (Ages.GetAgeInProgress(), game.Pocket.Premium.Amount));
    }

    [Fact]
    public void AClockThatWasSetBackHoldsNothingUp()
    {
        using var game = Start(jules: 150);
        Researches.GetById(1)!.Start();
        Ages.GetNextAge()!.Start();
        // Both start times now lie a day ahead, as after a clock set back by 86400 seconds.
        // Evaluating has to bring them back to the present, so that the full 101 and 3600 seconds
        // remain and not a day more.
        GameManager.Iteration.Data.CurrentResearch!.Value += 86400;
        GameManager.Iteration.Data.CurrentAge!.Value += 86400;
        Researches.EvaluateFinished();
        Ages.EvaluateAges();
        Assert.Equal((101.0, 3600.0), (Researches.GetById(1)!.SecondsLeft(), Ages.GetNextAge()!.SecondsLeft()));
    }

    /// <summary>
    /// The income object has to be there for the researches that target id 1. The 10 Premium are
    /// the base for the 9 and 15 that tests expect.
    /// </summary>
    private static ModelGame Start(double jules)
    {
        var game = new ModelGame([new ItemModel { Id = Ticket }], new GameSave { Config = new Config { CurrentLastAgeType = AgeType.Kambr } });
        Economy.Fill([Economy.Model()]);
        Researches.Refresh([First, Second]);
        Ages.Refresh([Next, Announced]);
        game.Pocket.Jules.Initialize(jules);
        game.Pocket.Premium.Initialize(10);
        return game;
    }
}
