/*
 * Shows the way into the mine and decides from the backend's mine state what the plate says and
 * whether a tap gets through. The base place supplies the lock and the default plate and click,
 * which this class overrides for the unlocked case. OnUpdate calls Refresh twice a second, because
 * the countdown moves on without any event being heard here.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The way into the mine. Its plate says when it closes or opens, or which level it takes.</summary>
internal sealed class HellMineButtonBehaviour : HeavenPlace
{
    private const double REFRESH_TIME = 0.5;
    private const int LastHours = 7200;

    private double _sinceRefresh;

    public HellMineButtonBehaviour()
        : base("Hell Mine", "HEAVEN_MINE", "mine")
    {
        RequiredLevel = static () => GameManager.Backend.NetworkConfiguration.HellMineUnlockLevel;
        Open = static () => Screens.Open(PopAbleType.HellMinePopup);
    }

    /// <summary>
    /// The first case that fits wins: locked, open, a positive wait until opening, and otherwise an
    /// empty plate.
    /// </summary>
    protected override string PlateText => IsLocked ? base.PlateText
        : Mine.IsOpened ? $"{IconStringGetter.GetIcon(TextIcon.Clock)} {StringFormatter.TimeWithSymbols(Mine.SecondsLeftToClose)}"
        : Mine.SecondsLeftToStartNew is > 0 and var seconds ? GameManager.Language.Get("MINE_OPENS_IN", StringFormatter.TimeWithSymbols(seconds))
        : "";

    /// <summary>
    /// With 7199 seconds left an open mine turns to Look.Bad; at 7200 it is still white.
    /// </summary>
    protected override SKColor PlateColor => IsLocked ? base.PlateColor : Mine.IsOpened && Mine.SecondsLeftToClose < LastHours ? Look.Bad : SKColors.White;

    private static HellMine Mine => GameManager.Backend.HellMine;

    protected override void Click()
    {
        if (IsLocked || Mine.IsOpened)
            base.Click();
        else
            AlertManager.Show("HELL_MINE_IS_CLOSED_NOTICE");
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        _sinceRefresh += Time.UnscaledDelta;
        if (_sinceRefresh < REFRESH_TIME)
            return;
        _sinceRefresh = 0;
        Refresh();
    }
}
