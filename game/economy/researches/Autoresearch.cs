namespace TarvelLogic;

/// <summary>Starts researches by itself while the player holds its item.</summary>
public sealed class Autoresearch
{
    /// <summary>The player's researches and eons go on by themselves.</summary>
    public bool IsAbleToUseAutoResearch() => false;

    public void Initialize() { }
}
