namespace TarvelLogic;

/// <summary>The eons, and how far the run has come in them.</summary>
public sealed class Ages(List<AgeModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<AgeModel>>(models, dontWarnAboutMissingData)
{
    public AgeType CurrentAge() => GameManager.Iteration.CurrentAgeType;

    public void EvaluateAges() { }

    /// <summary>The eon that is being processed, if there is one.</summary>
    public Age? GetAgeInProgress() => null;
}
