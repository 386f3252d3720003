namespace Tarvello;

/// <summary>The tasks of the day and the calendar of gifts.</summary>
internal sealed class DailyFeature : Feature
{
    public override void Take(GameSave content) => GameManager.DailyTasks.InitializeDailyTasks(content);
}
