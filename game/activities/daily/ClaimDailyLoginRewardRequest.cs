namespace Tarvello;

public sealed class ClaimDailyLoginRewardRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override bool IsKept() => true;

    public override string Route() => "/users/claimDailyLogin/";
}
