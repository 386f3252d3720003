/*
 * Opens the name question on five days in a row, closes it whenever it shows, and expects it on
 * the first three days and not after.
 */
namespace Tarvello.Tests;

public sealed class NameQuestionTests
{
    [Fact]
    public void WhoClosesItThreeDaysInARowIsAskedNoMore()
    {
        using var game = new PlayedGame { AnswersQuestions = false }.Play();
        game.Until(static () => GameManager.Backend.IsLoggedIn, "Nobody logs in.");
        var asked = new List<bool>();
        for (var day = 0; day < 5; day++)
        {
            ChooseNamePopupBehaviour.TryShowPopupIfNickNotChosen();
            game.Wait(0.5);
            var question = GameMaster.PopupManager.GetCurrentPopup<ChooseNamePopupBehaviour>();
            asked.Add(question != null);
            question?.OnClickExitButton();
            game.Wait(0.5);
            // A whole day passes here, so the next round counts as another day in a row.
            game.Clock.Advance(OnceADay.Day);
        }

        Assert.Equal([true, true, true, false, false], asked);
    }
}
