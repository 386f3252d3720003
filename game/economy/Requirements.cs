namespace TarvelLogic;

/// <summary>What must be reached before something opens; what is not set asks for nothing.</summary>
public sealed class Requirements
{
    public int Level { get; set; }
    public AgeType MinimumAge { get; set; }

    public bool IsUnlocked() => GameManager.Ages.CurrentAge() >= MinimumAge;
}
