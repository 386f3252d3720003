namespace Tarvello;

/// <summary>The player's own face with his level, as the top bar shows it.</summary>
internal sealed class TopBarAvatar(Picture face, Label level) : Component
{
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
        face.Id = GameMaster.ScriptableObjectConfigsManager.Items.GetGraphic(GameManager.Settings.CurrentAvatarId) ?? "profile";
        level.Text = player.GetCurrentLevel().ToString();
    }
}
