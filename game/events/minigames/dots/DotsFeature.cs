using Tarvello.MiniGames;

namespace Tarvello;

/// <summary>The puzzle of the first cells. It needs no server and rests while nobody plays it.</summary>
internal sealed class DotsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Dots, CellPuzzlePopupBehaviour.Create)];

    public override IEnumerable<MenuPlace> Places => [new(90, "Cell Soup", "MENU_CELL_SOUP", "cell soup", Open) { Screen = PopAbleType.Dots }];

    private static void Open()
    {
        AudioManagerBehaviour.PlayButtonClick();
        Screens.Open(PopAbleType.Dots);
    }
}
