namespace TarvelLogic;

/// <summary>Friends and their blessings.</summary>
public sealed class Friends
{
    public double GetTotalPowderModificator() => 0;

    /// <summary>Blessings raise what is earned in Watts.</summary>
    public void AddBlessingsPowderModifier(ref double amount)
    {
        var modifier = GameManager.Backend.IsLoggedIn ? GetTotalPowderModificator() : 0;
        if (modifier > 0.01)
            amount *= 1 + modifier;
    }
}
