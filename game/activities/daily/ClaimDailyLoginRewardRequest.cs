/*
 * Asks the server for the day's present; DailyFeature books the answer under this same route.
 */
namespace Tarvello;

public sealed class ClaimDailyLoginRewardRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "/users/claimDailyLogin/";
}
