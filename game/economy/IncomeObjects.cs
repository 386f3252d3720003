namespace TarvelLogic;

/// <summary>The six producers of the game.</summary>
public sealed class IncomeObjects(List<IncomeObjectModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<IncomeObjectModel>>(models, dontWarnAboutMissingData)
{
    public void TickAutomatickCreation() { }
}
