/*
 * Collects the different hints that a new player gets and opens those that have a screen, to see
 * that it really comes up.
 */
namespace Tarvello.Tests;

public sealed class PlayHintsTests
{
    [Fact]
    public void ANewPlayerIsSentOnlyWhereHeCanGo()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "The game does not log in.");
        var told = Enumerable.Range(0, PlayHints.Tags.Count).Select(PlayHints.Get).Distinct().ToArray();
        // Fewer than there are tags, since some hints must be withheld from a beginner.
        Assert.InRange(told.Length, 3, PlayHints.Tags.Count - 1);
        foreach (var hint in told.Where(static hint => hint.Screen != null))
        {
            hint.Open();
            game.Wait(1);
            Assert.True(GameMaster.PopupManager.IsOpened(hint.Screen!.Value), hint.Tag);
            // Closed again, so the next hint begins without this popup.
            GameMaster.PopupManager.Hide(hint.Screen.Value);
            game.Wait(1);
        }

        Assert.Empty(game.Errors);
    }
}
