using SkiaSharp;

namespace Tarvello;

/// <summary>The player's own face with his level, as the top bar shows it.</summary>
internal sealed class TopBarAvatar : Component
{
    private static readonly PanelStyle Portrait = new() { Fill = SKColor.Parse("#4A292A"), Corners = 38, Border = Look.Gold, BorderWidth = 4 };

    private readonly Picture _face = new() { CatchesPointer = false };
    private readonly SceneObject _level = Look.Badge("1", Look.GreenBadge, "Level");

    public SceneObject Create(Action onClick) => new SceneObject("Avatar", new Panel(Portrait), new Button(onClick), this)
    {
        new SceneObject("Face", _face).Size(56, 56).At(Anchor.Center),
        _level.At(Anchor.BottomRight, -18, -6).PivotAt(0, 0),
    }.Size(76, 76);

    protected override void OnEnable()
    {
        Listen(EventManager.OnAvatarChanged, Refresh);
        Listen(EventManager.OnGameStarted, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnUserRefreshed, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        if (GameManager.PlayerOrNone is not { } player)
            return;
        _face.Id = GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(GameManager.Settings.CurrentAvatarId) ?? "profile";
        _level.Find("Text")!.Get<Label>()!.Text = player.GetCurrentLevel().ToString();
    }
}
