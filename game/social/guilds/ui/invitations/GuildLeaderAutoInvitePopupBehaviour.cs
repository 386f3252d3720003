namespace Tarvello;

/// <summary>The leader and his officers say whether players without a guild hear of theirs.</summary>
public sealed class GuildLeaderAutoInvitePopupBehaviour : PopableObject
{
    internal readonly SwitchBehaviour _switchBehaviour = new();

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private GuildLeaderAutoInvitePopupBehaviour() => DontConceal = true;

    public static SceneObject Create()
    {
        var popup = new GuildLeaderAutoInvitePopupBehaviour();
        return Look.Dialog("Guests", popup, "GUILD_GUESTS_HEADER", 300,
            Look.Translated("GUILD_GUESTS_TEXT", Look.Body with { Size = 23 }).FillTop(76, 4, 0, 110),
            Look.Switch("Switch", popup._switchBehaviour, popup.OnClickChangeValue).At(Anchor.TopRight, 0, -20),
            Look.Answer(new SceneObject("Save", new ButtonLoader("GUILD_GUESTS_SAVE", ButtonColor.Green, popup.OnClickApply))));
    }

    public override void Setup(object? parameter)
    {
        if (Guilds.MyGuild is not { } guild)
        {
            Log.Warning("MyGuild is null");
            Close();
        }
        else if (!Guilds.IsLeader && !Guilds.IsOfficer)
        {
            Log.Warning("Player is not in guild or not leader nor officer");
            Close();
        }
        else
        {
            _switchBehaviour.SetValue(guild.IsAcceptingAutoInvite, false);
        }
    }

    public void OnClickChangeValue() => _switchBehaviour.SetValue(!_switchBehaviour.Value, false);

    public void OnClickApply() => GameManager.Backend.GuildAutoInvite.SetNewAutoInviteSetting(_switchBehaviour.Value, Close);

    private static void Close() => GameMaster.PopupManager.Hide(PopAbleType.GuildLeaderAutoInvitePopup);
}
