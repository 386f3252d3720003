namespace Tarvello;

/// <summary>Ends where the menu begins. Where there is none, as over heaven, the screen has its room too.</summary>
internal sealed class AboveMenu(PopableObject screen) : Component
{
    public float Margin { get; set; }

    protected override void OnEnable()
    {
        var hasMenu = screen.IsBottomMenuVisible && GameMaster.SceneManager.GetCurrentGameScene() is not { IsBottomMenuVisible: false };
        Box.OffsetMin = Box.OffsetMin with { Y = Margin + (hasMenu ? Look.MenuHeight : 0) };
    }
}
