namespace OrrisKit;

/// <summary>What the framework itself remembers about the player's device.</summary>
public sealed class OrriskitStoredData : GameplaySettings
{
    private const string SoundKey = "player_sound_on";

    private bool? _isSoundOn;

    public bool IsSoundOn
    {
        get => _isSoundOn ??= Load(SoundKey, true);
        set
        {
            _isSoundOn = value;
            Save(value, SoundKey);
        }
    }
}
