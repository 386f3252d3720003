namespace Tarvello.Tests;

/// <summary>The economy in the whole game, with the content that players get.</summary>
public sealed class FirstMinutesTests
{
    [Fact]
    public void TapsPayTheFirstResearchAndWhatWasBuiltIsThereAfterAnAbsence()
    {
        using var game = new PlayedGame().Play();
        var archeans = GameManager.IncomeObjects.GetByFamily(Family.Archeans)!;
        Assert.False(archeans.GetIsAbleToBeDisplayed());
        Tap(5);
        Assert.True(GameManager.Researches.GetAbleToBeInvented()[0].Start());
        game.Wait(4);
        Assert.Equal(GameManager.Language.Get("BEING_FIRST_CELLS"), archeans.GetCurrentName());
        Tap(10);
        Assert.True(archeans.GetIsAbleToBeDisplayed());
        Assert.True(archeans.Buy());
        var before = GameManager.Pocket.Jules.Amount;
        game.Wait(5);
        Assert.Equal(before + 4, GameManager.Pocket.Jules.Amount);
        Assert.Equal(100, GameManager.Pocket.Watts.Amount);

        game.Close();
        game.Clock.Advance(7200);
        game.Play();
        Assert.Equal((1, true), (GameManager.IncomeObjects.GetByFamily(Family.Archeans)!.Amount, GameManager.Researches.GetById(101)!.IsCompleted));
        // The time away is paid when the player claims it, not by the running world.
        Assert.InRange(GameManager.Pocket.Jules.Amount, before + 4, before + 10);
    }

    private static void Tap(int times)
    {
        for (; times > 0; times--)
            GameManager.Pocket.Click(false);
    }
}
