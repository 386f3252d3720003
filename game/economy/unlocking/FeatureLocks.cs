namespace TarvelLogic;

/// <summary>The levels from which features open.</summary>
public sealed class FeatureLocks(FeatureLocksModel? model, bool dontWarnAboutMissingData) : DataObject<FeatureLocksModel>(model, dontWarnAboutMissingData);
