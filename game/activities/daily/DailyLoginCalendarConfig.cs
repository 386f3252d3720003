namespace TarvelLogic;

public sealed class DailyLoginCalendarConfig
{
    /// <summary>The calendar waits until the player has found his feet.</summary>
    public Requirements? UnlockRequirement { get; set; }

    public List<DailyLoginCalendarSlot>? Days { get; set; }
}

/// <summary>One day of the calendar with its present.</summary>
public sealed class DailyLoginCalendarSlot
{
    /// <summary>From 1.</summary>
    public int DayNumber { get; set; }

    public Reward? Reward { get; set; }

    private static Player Player => GameManager.Player;

    public bool IsClaimed() => Player.ClaimedDailyLoginCalendar?.Contains(DayNumber) == true;

    public bool IsAbleToBeClaimed() => !IsClaimed() && DayNumber == GameManager.DailyLoginCalendar.GetCurrentCalendarDay();

    /// <summary>Gives the present and goes on to the next day, in one step of the game, so that a save holds both or neither.</summary>
    public bool Claim()
    {
        if (!IsAbleToBeClaimed())
            return false;
        Player.CurrentDailyLoginCalendarDay++;
        Reward?.Claim(false, 1, silent: true);
        (Player.ClaimedDailyLoginCalendar ??= []).Add(DayNumber);
        GameManager.DailyLoginCalendar.TryReset();
        GameManager.SaveSoon();
        return true;
    }

    /// <summary>Tells that the player has got what his calendar showed him.</summary>
    internal void Announce()
    {
        using var shown = ShownGains.AtFinger();
        foreach (var item in Reward?.GetItems().OfType<Item>() ?? [])
            EventManager.OnItemClaimed.Invoke(item, item.Amount);
    }
}
