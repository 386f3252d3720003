namespace TarvelLogic;

/// <summary>The game logic's way to the preferences of the device.</summary>
public interface ISettings
{
    T Load<T>(string key, T defaultValue);

    void Save<T>(T value, string key);
}
