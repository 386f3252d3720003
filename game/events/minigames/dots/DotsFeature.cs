using Tarvello.MiniGames;

namespace Tarvello;

/// <summary>The puzzle of the first cells. Nothing in the game leads to it yet.</summary>
internal sealed class DotsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.Dots, CellPuzzlePopupBehaviour.Create)];
}
