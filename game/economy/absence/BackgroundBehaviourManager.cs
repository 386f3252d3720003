namespace TarvelLogic;

/// <summary>Notices long absences and works out what was earned in them.</summary>
public sealed class BackgroundBehaviourManager
{
    private const double MAXIMUM_SECONDS_IN_BACKGROUND_WITHOUT_RELOAD = 900;

    private double? _lastRegisteredTimestamp;
    private PassiveIncomeInformation? _passiveIncomeInfo;

    public bool IsGameTooLongInBackground(double timestamp)
    {
        var isTooLong = timestamp - _lastRegisteredTimestamp >= MAXIMUM_SECONDS_IN_BACKGROUND_WITHOUT_RELOAD;
        _lastRegisteredTimestamp = timestamp;
        return isTooLong;
    }

    public void CalculatePassiveIncome()
    {
        var left = GameManager.Player.Timestamp;
        _passiveIncomeInfo = PassiveIncomeInformation.Calculate(left);
        _passiveIncomeInfo.Add(UnclaimedIncome.Add(left, _passiveIncomeInfo.BasicCurrency));
        EventManager.OnPassiveIncomeStateChanged.Invoke();
    }

    /// <summary>Hands out the result once.</summary>
    public bool TryGetPasivIncomeInformation(out PassiveIncomeInformation? information)
    {
        information = _passiveIncomeInfo;
        _passiveIncomeInfo = null;
        return information != null;
    }
}
