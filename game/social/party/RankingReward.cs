namespace TarvelLogic;

/// <summary>What the guilds on some places of a season win.</summary>
public sealed class RankingReward(RankingRewardModel? model) : DataObject<RankingRewardModel>(model)
{
    public int FirstPlace => Data.FirstPlace;

    public int LastPlace => Data.LastPlace;

    public BackendReward Reward => field ??= new BackendReward(Data.Reward);

    public bool IsSinglePlacedReward => FirstPlace == LastPlace;
}
