namespace TarvelLogic;

/// <summary>The tasks of the day with their milestones.</summary>
public sealed class DailyTasks : DataContainer<DailyTasksModel>
{
    public void InitializeDailyTasks(GameSave save)
    {
        if (save.DailyTasks == null)
            Log.Info("Given daily tasks are null");
        else
            Refresh(new DailyTasksModel { DailyTaskModels = save.DailyTasks, Milestones = save.DailyMilestones });
    }

    public void Reset() { }
}
