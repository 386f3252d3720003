/*
 * Opens features by comparing the player's current level with the MinLevel of their entry.
 * FeatureLocks builds its FeatureLock list from the model on first use, and both of its queries
 * search that list by FeatureType through Find.
 */
namespace TarvelLogic;

/// <summary>The level from which one feature opens.</summary>
public sealed class FeatureLock(FeatureLockModel model) : DataObject<FeatureLockModel>(model)
{
    public FeatureType Type => Data.Type;

    public int MinLevel => Data.Level;

    public bool IsUnlocked => GameManager.Player.GetCurrentLevel() >= MinLevel;

    public static List<FeatureLock> GetList(List<FeatureLockModel>? models) => GetList<FeatureLock>(models, static model => new FeatureLock(model));
}

/// <summary>The levels from which features open.</summary>
public sealed class FeatureLocks(FeatureLocksModel? model, bool dontWarnAboutMissingData) : DataObject<FeatureLocksModel>(model, dontWarnAboutMissingData)
{
    /// <summary>
    /// Null until Locks is read. OnDataRefreshed sets it back to null, so that the next read builds
    /// the list from the new data.
    /// </summary>
    private List<FeatureLock>? _locks;

    public List<FeatureLock> Locks => _locks ??= FeatureLock.GetList(Data?.Locks);

    /// <summary>A feature that nobody has locked is open.</summary>
    public bool IsUnlocked(FeatureType feature) => Find(feature)?.IsUnlocked ?? true;

    /// <summary>
    /// A feature without an entry gives 0, to match IsUnlocked, which calls it open.
    /// </summary>
    public int RequiredLevel(FeatureType feature) => Find(feature)?.MinLevel ?? 0;

    protected override void OnDataRefreshed()
    {
        _locks = null;
        base.OnDataRefreshed();
    }

    private FeatureLock? Find(FeatureType feature)
    {
        // If two entries have the same type, the first one counts.
        var found = Locks.Find(one => one.Type == feature);
        if (found == null)
            Log.Warning($"Not defined lock for feature type: {feature}");
        return found;
    }
}
