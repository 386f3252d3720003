namespace TarvelLogic;

/// <summary>Friends and their blessings.</summary>
public sealed class Friends
{
    public double GetTotalPowderModificator() => 0;
}
