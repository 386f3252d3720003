/*
 * Opens the puzzle in a popup, starts the next level at each Setup, and asks before a round with
 * moves already made is left.
 */
using OrrisKit.MiniGames.Dots;

namespace Tarvello.MiniGames;

/// <summary>The window of the puzzle. What is in it is made when somebody looks for the first time.</summary>
public sealed class CellPuzzlePopupBehaviour : PopableObject
{
    private readonly SceneObject _ground = new SceneObject("Ground", new Panel(Look.Night), new Mask(), new RoundInColumn()).Fill();

    public CellPuzzlePopupBehaviour() => (HideAll, IsBottomMenuVisible) = (true, false);

    internal CellPuzzle? Puzzle { get; private set; }

    public static SceneObject Create()
    {
        var popup = new CellPuzzlePopupBehaviour();
        return Look.Popup("Dots", popup, popup._ground);
    }

    public override void Setup(object? parameter)
    {
        // The puzzle and its close button are added only once; later calls find them in place.
        if (Puzzle == null)
        {
            _ground.Add((Puzzle = new CellPuzzle()).Create());
            _ground.Add(Look.CloseButton(this).At(Anchor.TopRight, -22, -30));
        }

        Puzzle.Begin(SavedData.CurrentLevel + 1);
    }

    public override void OnClickExitButton()
    {
        // Leaves at once when there is no puzzle yet, when no move was made, or when the round is
        // over.
        if (Puzzle?.IsUnderWay != true)
        {
            base.OnClickExitButton();
            return;
        }

        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isYes =>
        {
            if (isYes)
                base.OnClickExitButton();
        }, "DOTS_CONFIRM_LEAVING") { YesButtonColor = ButtonColor.Red });
    }

    /// <summary>
    /// Going back takes the same way as the button, so the question can't be passed by.
    /// </summary>
    internal override void GoBack() => OnClickExitButton();
}
