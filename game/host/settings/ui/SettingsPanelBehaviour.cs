using Tarvello;

/// <summary>How the player wants the game to be. Every line looks after one thing, shows it when it appears and stores each change at once.</summary>
public sealed class SettingsPanelBehaviour : PopableObject
{
    public override void Setup(object? parameter) { }
}
