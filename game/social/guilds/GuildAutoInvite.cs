namespace TarvelLogic;

/// <summary>Suggests guilds to players without one.</summary>
public sealed class GuildAutoInvite
{
    public void GetMiniGuildsForAutoInvite() { }
}
