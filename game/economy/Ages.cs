namespace TarvelLogic;

/// <summary>The eons, and how far the run has come in them.</summary>
public sealed class Ages(List<AgeModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<AgeModel>>(models, dontWarnAboutMissingData)
{
    public AgeType CurrentAge() => GameManager.Iteration.CurrentAgeType;

    public void EvaluateAges() { }
}
