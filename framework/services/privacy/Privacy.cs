namespace OrrisKit;

/// <summary>The player's privacy answers, and the consent that follows from them.</summary>
public sealed class Privacy(PrivacyConfig privacyConfig)
{
    public int SelectedAge
    {
        get => privacyConfig.SelectedAgeGetter();
        set => privacyConfig.SelectedAgeSetter(value);
    }
}
