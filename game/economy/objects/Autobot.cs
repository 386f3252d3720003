namespace TarvelLogic;

/// <summary>Taps the world by itself while the player holds its item.</summary>
public sealed class Autobot
{
    public void Initialize() { }
}
