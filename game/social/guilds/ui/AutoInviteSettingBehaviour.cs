namespace Tarvello;

/// <summary>Whether guilds may invite the player while he is in none.</summary>
public sealed class AutoInviteSettingBehaviour() : SwitchSetting(static () => GameManager.Settings.AutoGuildInvite)
{
    public void SwitchAutoinvite() => Switch();

    internal SceneObject Line() => Line("Guild Invitations", "guild", "SETTINGS_AUTO_INVITE");
}
