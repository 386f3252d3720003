namespace Tarvello.Tests;

/// <summary>Whoever plays with a gamepad or the keys and comes back finds the choice where he left it.</summary>
public sealed class ChoiceTests
{
    [Fact]
    public void TheChoiceComesBackToWhereItWas()
    {
        using var game = new PlayedGame().Play();
        game.Until(static () => GameManager.Backend.NewEvents.NewEventsCalendar.Events.Count > 0, "No calendar comes.");
        game.Wait(1);
        Gamepad.ReportConnection(true);
        game.Wait(1);
        // A reward is looked at, which covers the page for a while.
        Press("Right Right Right", "Row/Eons");
        Press("A", "Reward/Items/Watts");
        Press("A", "Board/Close");
        Press("A", "Reward/Items/Watts");
        Press("B", "Row/Eons");
        // The panel folds, by itself or when a page opens.
        Press("Right Right Right", "Row/More");
        Press("A Up", "Shelf/Cell Soup");
        Press("B", "Row/More");
        Press("A Up A", "Window/Dots/dot_");
        Press("B", "Row/More");
        // A long list, and one of its pages.
        Screens.Open(PopAbleType.EventCalendar);
        game.Wait(1);
        Press("Down Down Down Down", "Posters/Rows/Mammoth Hunt");
        Press("A", "Plate/Information");
        Press("B", "Posters/Rows/Mammoth Hunt");

        void Press(string buttons, string chosen)
        {
            foreach (var button in buttons.Split(' ').Select(Enum.Parse<PadButton>))
            {
                Gamepad.ReportButton(button, true);
                game.Wait(0.1);
                Gamepad.ReportButton(button, false);
                game.Wait(1);
            }

            Assert.Contains(chosen, PadFocus.Chosen?.Path, StringComparison.Ordinal);
        }
    }
}
