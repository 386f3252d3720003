namespace TarvelLogic;

/// <summary>A timed income multiplier that is running.</summary>
public sealed class IncomeModyfier(IncomeModyfierModel? model, bool dontWarnAboutMissingData = false)
    : DataObject<IncomeModyfierModel>(model, dontWarnAboutMissingData)
{
    public float Multiplier => Data.Mul;
}
