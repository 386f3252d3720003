namespace TarvelLogic;

/// <summary>The levels from which features open.</summary>
public sealed class FeatureLocks(FeatureLocksModel? model, bool dontWarnAboutMissingData) : DataObject<FeatureLocksModel>(model, dontWarnAboutMissingData)
{
    /// <summary>A feature that nobody has locked is open.</summary>
    public bool IsUnlocked(FeatureType feature) => GameManager.Player.GetCurrentLevel() >= RequiredLevel(feature);

    public int RequiredLevel(FeatureType feature)
    {
        if (Data?.Locks.Find(entry => entry.Type == feature) is { } found)
            return found.Level;
        Log.Warning($"Not defined lock for feature type: {feature}");
        return 0;
    }
}
