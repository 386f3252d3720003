using OrrisKit.Networking;

namespace OrrisKit;

/// <summary>A reward for each day on which the player comes. After the last one it begins anew.</summary>
public abstract class DailyLogin(DailyLoginSaveModel? model, bool dontWarnAboutMissingData = false)
    : DataObject<DailyLoginSaveModel>(model, dontWarnAboutMissingData)
{
    /// <summary>An hour short of a day, so that nobody has to come later each day.</summary>
    private const double SecondsBetweenClaims = 82800;

    public abstract DailyLoginRewardsConfig Config { get; }

    public bool IsTodayClaimed => Data == null || Timer.ServerTimestamp() < Data.ClaimTs + SecondsBetweenClaims;

    public int CurrentIndex => Data == null || Config.DayRewards.Count == 0 ? 0 : Data.NumberOfClaimedDays % Config.DayRewards.Count;

    /// <returns>Whether the player has got it.</returns>
    public abstract bool Claim();

    public void MarkAsClaimed()
    {
        if (Data == null)
        {
            Log.Error("Data of daily login system is null or undefined");
            return;
        }

        Data.NumberOfClaimedDays++;
        Data.ClaimTs = Timer.ServerTimestamp();
    }
}
