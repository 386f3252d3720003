namespace TarvelLogic;

/// <summary>A chest that opens once the day's score has reached it.</summary>
public sealed class DailyMilestone(MilestoneModel? model) : DataObject<MilestoneModel>(model)
{
    private BackendReward? _reward;

    public int Id => Data.Id;

    public double RequiredScore => Data.RequiredScore;

    public BackendReward Reward => _reward ??= new BackendReward(Data.Reward);
}
