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

    /// <summary>Stamina comes back point by point. Time that is spent at the maximum is not saved up.</summary>
    /// <param name="incomeTs">When the last point came.</param>
    /// <returns>The stamina now, and when its last point came.</returns>
    public static (int Stamina, double IncomeTs) Recover(int stamina, double incomeTs, double now, int most, double secondsForOne)
    {
        // After the clock was wrong, nobody waits for it to catch up.
        incomeTs = Math.Min(incomeTs, now);
        if (stamina >= most) return (stamina, now);
        var points = Math.Floor((now - incomeTs) / Math.Max(1, secondsForOne));
        return stamina + points >= most ? (most, now) : (stamina + (int)points, incomeTs + (points * Math.Max(1, secondsForOne)));
    }
}
