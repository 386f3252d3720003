namespace Tarvello;

/// <summary>Down here one hears the mine, and nothing of the world above.</summary>
internal sealed class MineMusic : Component
{
    public SceneObject Create() => new("Music", this);

    protected override void OnEnable() => AudioManagerBehaviour.SetupCorrectSoundtrack(Soundtrack.Mine, false);

    protected override void OnDisable() =>
        AudioManagerBehaviour.SetupCorrectSoundtrack(GameMaster.SceneManager.GetCurrentGameScene()?.Soundtrack ?? Soundtrack.Standard, false);
}
