namespace TarvelLogic;

/// <summary>A timed income multiplier that is running, or has just ended.</summary>
public sealed class IncomeModyfier(IncomeModyfierModel? model, bool dontWarnAboutMissingData = false)
    : DataObject<IncomeModyfierModel>(model, dontWarnAboutMissingData)
{
    private const float SameMultiplier = 0.01f;

    public CurrencyType CurrencyType => Data.CurrType;

    public float Multiplier => Data.Mul;

    public double Duration => Data.D;

    public double ClaimTimestamp => Data.ClaimTs;

    public int ItemId => Data.Id;

    public double EndTimestamp() => Data.ClaimTs + Data.D;

    public int SecondsLeft() => (int)Math.Min(int.MaxValue, Math.Max(0, EndTimestamp() - Timer.Timestamp()));

    /// <summary>The clock may have been set back since it was claimed.</summary>
    /// <returns>Whether it begins anew.</returns>
    public bool FollowClock()
    {
        var noted = Data.ClaimTs;
        Data.ClaimTs = RestRule.BegunAt(noted, Timer.Timestamp());
        return Data.ClaimTs != noted;
    }

    public bool IsEnded() => EndTimestamp() - Timer.Timestamp() < 0;

    public bool WasActive(double timestamp) => ClaimTimestamp <= timestamp && timestamp <= EndTimestamp();

    /// <summary>Another one of this kind only makes it last longer.</summary>
    public bool IsSame(IncomeModyfierModel model) => !IsEnded() && ItemId == model.Id && Math.Abs(Multiplier - model.Mul) <= SameMultiplier;

    public void AddSeconds(double seconds)
    {
        if (seconds <= 0)
            Log.Error("Can't add negative seconds to modifier duration");
        else
            Data.D += seconds;
    }
}
