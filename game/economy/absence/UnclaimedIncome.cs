namespace TarvelLogic;

/// <summary>
/// What absences earned and nobody claimed yet. The device remembers it apart from the save, so that a game which ends while it
/// is offered does not cost the player his night.
/// </summary>
internal sealed class UnclaimedIncome
{
    private const string Key = "unclaimed_passive_income";

    /// <summary>When the last absence began, by the player's record.</summary>
    public double From { get; set; }

    public double Earned { get; set; }

    /// <summary>From absences before the last.</summary>
    public double Carried { get; set; }

    /// <summary>Remembers a further absence and answers with what the earlier ones left.</summary>
    public static double Add(double from, double earned)
    {
        var last = GameManager.PlayerData.Load<UnclaimedIncome?>(Key, null);
        // The same beginning again: the game ended before it could save, and the new absence covers the last one.
        var carried = last == null ? 0 : last.Carried + (last.From == from ? 0 : last.Earned);
        if (earned + carried > 0)
            GameManager.PlayerData.Save(new UnclaimedIncome { From = from, Earned = earned, Carried = carried }, Key);
        return carried;
    }

    /// <summary>It was paid. The balance is saved first: rather twice than never.</summary>
    public static void Forget()
    {
        GameManager.SaveImmediate();
        GameplaySettings.DeleteKey(Key);
    }
}
