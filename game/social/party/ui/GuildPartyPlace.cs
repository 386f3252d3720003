/*
 * Puts the guild party among the places of heaven and keeps a countdown on its plate while the
 * place is unlocked and the party is active; OnUpdate watches the seconds and calls Refresh when
 * they change.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The guild's pot in heaven. Its plate says how long the party lasts.</summary>
internal sealed class GuildPartyPlace : HeavenPlace
{
    private int _lastSeconds = -1;

    public GuildPartyPlace()
        : base("Guild Party", "HEAVEN_PARTY", "party")
    {
        RequiredLevel = static () => GuildsButtonBehaviour.UnlockLevel;
        Open = GuildPartyButtonBehaviour.OnClick;
    }

    protected override string PlateText => IsLocked ? base.PlateText : BadgeActions.IsGuildPartyActive() ? StringFormatter.TimeWithSymbols(Seconds) : "";

    protected override SKColor PlateColor => IsLocked ? base.PlateColor : SKColors.White;

    private static int Seconds => GameManager.Backend.GuildParty.SecondsLeftTillFinish;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Frames within the same second leave the plate as it is.
        if (Seconds == _lastSeconds)
            return;
        _lastSeconds = Seconds;
        Refresh();
    }
}
