/*
 * Checks that a family whose research is done creates objects by itself, one per full interval
 * since LastCreationTimestamp. The test moves that timestamp back instead of waiting, and ticks
 * before and after the research is finished.
 */
namespace Tarvello.Tests;

public sealed class CreationTests
{
    /// <summary>
    /// 250 seconds hold four intervals of 60, and the 10 left over are dropped, so the next object
    /// is again 60 away. A long absence stops at 60 objects. A timestamp in the future creates
    /// nothing and starts a full interval.
    /// </summary>
    [Theory]
    [InlineData(59.9, 0, 0)]
    [InlineData(60, 1, 60)]
    [InlineData(250, 4, 60)]
    [InlineData(100_000, 60, 60)]
    [InlineData(-500, 0, 60)]
    public void AFamilyGrowsByItselfAlsoWhileThePlayerIsAway(double away, int created, int secondsLeft)
    {
        using var game = new ModelGame();
        var model = Economy.Model();
        (model.SecondsBetweenOneCreation, model.WattsPerObject) = (60, 5);
        var archeans = Economy.Alone(game, model);
        GameManager.Researches.Refresh([new ResearchModel { Id = 1, IncomeObjectTargetId = archeans.Id, IncomeTargetWillBeAutomaticalyCreated = true }]);
        archeans.LastCreationTimestamp = ModelGame.Start - away;
        archeans.TickAutomaticCreation();
        Assert.Equal(0, archeans.Amount);
        GameManager.Iteration.Data.CurrentResearch = new Pair<int, double> { Key = 1, Value = 1 };
        GameManager.Researches.EvaluateFinished();
        // The timestamp is set again so that the time before the research cannot matter. The
        // second tick follows at the same moment and must add nothing.
        archeans.LastCreationTimestamp = ModelGame.Start - away;
        archeans.TickAutomaticCreation();
        archeans.TickAutomaticCreation();
        Assert.Equal((created, created * 5, secondsLeft), (archeans.Amount, game.Pocket.Watts.Amount, archeans.GetSecondsLeftToNextCreation()));
        Assert.Equal(0ul, game.Player.BoughtIncomeObjects);
    }
}
