namespace TarvelLogic;

/// <summary>All researches, of which one runs at a time.</summary>
public sealed class Researches(List<ResearchModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<ResearchModel>>(models, dontWarnAboutMissingData)
{
    public void EvaluateFinished() { }

    /// <summary>The research in progress, if there is one.</summary>
    public Research? GetCurrentlyInvented() => null;
}
