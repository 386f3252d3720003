using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>Down here one hears the mine, and nothing of the world above.</summary>
internal sealed class MineMusic : Component
{
    private const float Volume = 0.7f;
    private const float FadeSeconds = 1.2f;

    private static readonly SoundSource Track = new("mine", SoundGroup.Music) { IsLooping = true, Volume = 0 };

    public SceneObject Create() => new("Music", this);

    protected override void OnEnable()
    {
        AudioManagerBehaviour.SetupCorrectSoundtrack(Soundtrack.None, false);
        Track.Play();
        new TweenFloat(static volume => Track.Volume = volume, Track.Volume, Volume) { Creator = this, Time = FadeSeconds, UnscaledTime = true }.Play();
    }

    protected override void OnDisable()
    {
        Track.Stop();
        AudioManagerBehaviour.SetupCorrectSoundtrack(GameMaster.SceneManager.GetCurrentGameScene()?.Soundtrack ?? Soundtrack.Standard, false);
    }
}
