namespace Tarvello;

/// <summary>Gives the game logic the preferences of the device.</summary>
public sealed class PlayerData : ISettings
{
    public T Load<T>(string key, T defaultValue) => GameplaySettings.Load(key, defaultValue);

    public void Save<T>(T value, string key) => GameplaySettings.Save(value, key);
}
