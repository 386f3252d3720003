using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>
/// A small present for each day on which the player comes. Whether he may claim today, the server knows; which day's present it is,
/// his record does.
/// </summary>
public sealed class DailyLoginCalendar
{
    private const double SecondsBeforeNextTry = 60;
    private const double SecondsOfRest = 3;

    private DailyLoginCalendarConfig? _providedConfig;

    /// <summary>The server's day of which the user's record tells.</summary>
    private double _dayOfUser;

    private double _lastTry;

    /// <summary>The day on which it opened by itself. Who closes it has seen it, however often his record comes anew.</summary>
    private double _dayOfOpening;

    /// <summary>
    /// A record came while the game was loading, while the player was reading what his absence has earned, or before he had unlocked the
    /// calendar.
    /// </summary>
    private bool _isWaiting;

    /// <summary>He unlocks it while he plays. Then it comes when he is back in the world, his hand rests and nobody speaks to him.</summary>
    private bool _isNew;

    /// <summary>Lets a tester claim without waiting for the next day.</summary>
    public bool NoDayTimestampTestingCalendar { get; set; }

    /// <summary>Today's has not been claimed yet.</summary>
    public bool IsPresentWaiting => GameManager.Backend.LoggedInUser is { IsDailyLoginClaimable: true } && IsAbleToBeDisplayed();

    public int TotalDaysNumber => _providedConfig?.Days?.Count ?? 1;

    private static Player Player => GameManager.Player;

    private static double Today => OnceADay.BeginOf(Timer.ServerTimestamp());

    public void Initialize(string? text)
    {
        _providedConfig = null;
        try
        {
            if (text != null && GameMaster.Serializer.Deserialize<DailyLoginCalendarConfig>(text) is { } config)
                Initialize(config);
        }
        catch (Exception exception)
        {
            Log.Error($"The daily login calendar can't be read: {exception.Message}");
        }
    }

    public void Initialize(DailyLoginCalendarConfig? config)
    {
        _providedConfig = config;
        if (config == null)
            Log.Warning("Daily Loginccalendar config is not provided");
    }

    public bool IsAbleToBeDisplayed() => _providedConfig is { UnlockRequirement: var requirement } && requirement?.IsUnlocked() != false;

    /// <summary>Each fresh record of the user comes here. The calendar opens by itself as long as today's present waits.</summary>
    public void TryToDisplayCalendar()
    {
        _dayOfUser = Today;
        OpenInTime();
    }

    private void OpenInTime()
    {
        var isLocked = GameManager.IsPlaying && !(IsAbleToBeDisplayed() && GameManager.StoryLine.IsBaseStoryCompleted);
        _isNew |= isLocked;
        _isWaiting = isLocked || !GameManager.IsPlaying || GameMaster.PopupManager.IsOpened(PopAbleType.PassiveIncomePopup)
            || (_isNew && (!Arrival.IsWorldFree || NpcsManager.IsAnybodySpeaking || Time.UnscaledNow - Input.LastTap < SecondsOfRest));
        if (_isWaiting || _dayOfOpening == Today || !IsPresentWaiting || GameMaster.PopupManager.IsOpened(PopAbleType.DailyCalendar))
            return;
        (_dayOfOpening, _isNew) = (Today, false);
        BigBangAnimator.WhenOver(static () => GameMaster.PopupManager.Show(PopAbleType.DailyCalendar));
    }

    public List<DailyLoginCalendarSlot> GetAllDays() => [.. _providedConfig?.Days ?? []];

    public int GetCurrentCalendarDay()
    {
        if (_providedConfig?.Days is not { } days)
            return 0;
        if (Player.CurrentDailyLoginCalendarDay > days.Count)
        {
            // The calendar was longer once. Its days must not shut those that come now.
            Player.CurrentDailyLoginCalendarDay = 1;
            Player.ClaimedDailyLoginCalendar = [];
        }

        return Player.CurrentDailyLoginCalendarDay = Math.Max(1, Player.CurrentDailyLoginCalendarDay);
    }

    public DailyLoginCalendarSlot? GetTodaySlot() => IsAbleToBeDisplayed() ? FindCurrent() : null;

    public float GetProgress() => (float)GetCurrentCalendarDay() / TotalDaysNumber;

    /// <param name="callback">Hears once whether the server has accepted it.</param>
    public async void ClaimCurrentDay(Action<bool>? callback)
    {
        if (GetTodaySlot() is not { } slot)
        {
            callback?.Invoke(false);
            return;
        }

        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new ClaimDailyLoginRewardRequest().AskAsync();
        var isAccepted = reply is { Status: ResponseStatus.Ok };
        // The present was booked together with the answer, see DailyFeature.
        if (isAccepted)
            slot.Announce();
        else
            AlertManager.Show("ALERT_CANT_CLAIM_DAILY_LOGIN");
        callback?.Invoke(isAccepted);
    }

    /// <summary>After the last day it begins anew.</summary>
    public void TryReset()
    {
        if (_providedConfig?.Days is not { } days || Player.CurrentDailyLoginCalendarDay <= days.Count)
            return;
        Player.CurrentDailyLoginCalendarDay = 0;
        Player.ClaimedDailyLoginCalendar = [];
    }

    /// <summary>The server has accepted a claim: now or, when the line was broken, before the game was last closed.</summary>
    internal void TakePresent() => FindCurrent()?.Claim();

    /// <summary>Some never log in anew. On a new day the game asks for the user, since only the server knows whether a present waits.</summary>
    internal void Update(double now)
    {
        if (_isWaiting)
            OpenInTime();
        if (_dayOfUser == Today || Math.Abs(now - _lastTry) < SecondsBeforeNextTry || !GameManager.Backend.IsLoggedIn)
            return;
        _lastTry = now;
        new LoginRequest().Send();
    }

    private DailyLoginCalendarSlot? FindCurrent()
    {
        var today = GetCurrentCalendarDay();
        return _providedConfig?.Days?.Find(slot => slot.DayNumber == today);
    }
}
