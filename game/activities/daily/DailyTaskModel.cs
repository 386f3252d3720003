/*
 * Carries the day's tasks and chests as plain data, which DailyTasks wraps in DailyTask and
 * DailyMilestone at each refresh.
 */
namespace TarvelLogic
{
    public sealed class DailyTaskModel
    {
        public int Id { get; set; }
        /// <summary>
        /// With 0 the task counts as done from the start.
        /// </summary>
        public int ReqValue { get; set; }
        public TaskType Type { get; set; }
        public Dictionary<int, double>? Reward { get; set; }
        public int DailyPoints { get; set; }
    }
}

namespace TarvelloLogic
{
    public sealed class DailyTasksModel
    {
        public List<DailyTaskModel>? DailyTaskModels { get; set; }
        public List<MilestoneModel>? Milestones { get; set; }
    }
}
