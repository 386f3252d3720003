namespace TarvelLogic;

/// <summary>A reward that the server sent.</summary>
public sealed class BackendReward(RewardModel? model) : DataObject<RewardModel>(model)
{
    public bool Claim(int mod) => Data?.Items != null;
}
