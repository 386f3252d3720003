namespace Tarvello.Contract;

/// <summary>What game and server both work out about the mine.</summary>
public static class MineRule
{
    /// <summary>The mine closes so long before the next one is made.</summary>
    public const double SecondsClosed = 3600;

    /// <summary>Crystals that still stand on a stone. Larger stones need more blows for each: one, two or three.</summary>
    /// <param name="slotType">1 to 3 are stones.</param>
    public static int Crystals(int slotType, int actionsLeft) => slotType switch
    {
        1 => actionsLeft is >= 1 and <= 3 ? actionsLeft : 0,
        2 or 3 => Math.Clamp((actionsLeft + slotType - 1) / slotType, 0, 3),
        _ => 0,
    };

    /// <summary>Stamina comes back point by point, up to the maximum. Whoever leaves that begins to wait anew: nothing was saved up.</summary>
    /// <param name="incomeTs">When the last point came.</param>
    /// <returns>The stamina now, and when its last point came.</returns>
    public static (int Stamina, double IncomeTs) Recover(int stamina, double incomeTs, double now, int most, double secondsForOne)
    {
        if (stamina >= most)
            return (stamina, incomeTs);
        secondsForOne = Math.Max(1, secondsForOne);
        // A moment that lies ahead was noted by a wrong clock: see RestRule. Whoever waited for it would find nothing again, blow after blow.
        incomeTs = Math.Min(incomeTs, RestRule.SecondsLeft(incomeTs, secondsForOne, now) > 0 ? now : now - secondsForOne);
        var points = Math.Min(most - stamina, Math.Floor((now - incomeTs) / secondsForOne));
        return (stamina + (int)points, incomeTs + (points * secondsForOne));
    }
}
