/*
 * Lets the leader or an officer switch automatic invitations for the guild on or off. Setup closes
 * the popup for others and otherwise copies the guild's setting into the switch and the darkness
 * over the picture. Clicks on the switch change only these two, and the save button hands the
 * value to the backend.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The leader and his officers say whether players without a guild hear of theirs.</summary>
public sealed class GuildLeaderAutoInvitePopupBehaviour : PopableObject
{
    private const float RowHeight = 72;

    internal readonly SwitchBehaviour _switchBehaviour = new();

    /// <summary>
    /// Lies over the picture and is opaque when the switch is off. It must not catch the pointer.
    /// </summary>
    private readonly CanvasGroup _night = new() { BlocksRaycasts = false };

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private GuildLeaderAutoInvitePopupBehaviour() => DontConceal = true;

    public static SceneObject Create()
    {
        var popup = new GuildLeaderAutoInvitePopupBehaviour();
        var host = WindowHost.Guests(popup._night);
        var dialog = Look.Hosted("Guests", popup, "GUILD_GUESTS_HEADER", host,
            new SceneObject("Choice", new Panel(Look.Card))
            {
                Look.Translated("GUILD_GUESTS_TEXT", Look.Body with { Size = 21, Color = SKColors.White, MaxLines = 2 }).Fill(22, 4, 116, 4),
                Look.Switch("Switch", popup._switchBehaviour, popup.OnClickChangeValue).At(Anchor.Right, -16),
            }.FillTop(RowHeight),
            Look.Answer(new SceneObject("Save", new ButtonLoader("GUILD_GUESTS_SAVE", ButtonColor.Green, popup.OnClickApply))));
        // The window is as high as the row, the answer button and a gap of 24 between them need.
        host.Fit(RowHeight + 24 + Look.AnswerHeight);
        return dialog;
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
            // Set at once, without the fade of a click, so the popup opens in the right state.
            _night.Alpha = guild.IsAcceptingAutoInvite ? 0 : 1;
        }
    }

    /// <summary>Whoever is not expected finds no light in the door.</summary>
    public void OnClickChangeValue()
    {
        _switchBehaviour.SetValue(!_switchBehaviour.Value, false);
        // The switch has its new value by now, so turning it off fades the night in.
        this.Fade(_night, !_switchBehaviour.Value, 0.2f);
    }

    /// <summary>
    /// Close is handed over as the callback, so the popup does not close by itself on the click.
    /// </summary>
    public void OnClickApply() => GameManager.Backend.GuildAutoInvite.SetNewAutoInviteSetting(_switchBehaviour.Value, Close);

    private static void Close() => GameMaster.PopupManager.Hide(PopAbleType.GuildLeaderAutoInvitePopup);
}
