using System.Numerics;

namespace Tarvello;

/// <summary>Keeps the lower edge of a page's content above the menu. In places without a menu, as in heaven, the content has that room too.</summary>
internal sealed class MenuRoom : Component
{
    private Vector2? _aboveMenu;

    protected override void OnEnable()
    {
        _aboveMenu ??= Box.OffsetMin;
        // A new eon brings the world back, and its menu, while the page is open.
        Listen(GameMaster.Events.OnGameSceneChanged, _ => TakeRoom());
        TakeRoom();
    }

    private void TakeRoom()
    {
        var isMenuAway = GameMaster.SceneManager?.GetCurrentGameScene() is { IsBottomMenuVisible: false };
        Box.OffsetMin = _aboveMenu!.Value - new Vector2(0, isMenuAway ? Look.MenuHeight : 0);
    }
}
