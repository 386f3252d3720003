namespace TarvelLogic;

/// <summary>Starts researches by itself while the player holds its item.</summary>
public sealed class Autoresearch
{
    public void Initialize() { }
}
