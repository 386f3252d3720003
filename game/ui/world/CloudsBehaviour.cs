namespace Tarvello;

/// <summary>The clouds over the world, for players who like them.</summary>
public sealed class CloudsBehaviour : Component
{
    internal readonly SceneObject _particleSystem = new SceneObject("Clouds").Fill();

    public void Setup() => _particleSystem.SetActive(GameMaster.Settings.AreCloudsEnabled);

    protected override void OnEnable()
    {
        Listen(EventManager.OnCloudSettingsChanged, Setup);
        Setup();
    }
}

public sealed class CloudsSetting() : SwitchSetting(static () => GameMaster.Settings.Clouds);
