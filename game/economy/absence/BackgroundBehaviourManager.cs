namespace TarvelLogic;

/// <summary>Notices long absences and works out what was earned in them.</summary>
public sealed class BackgroundBehaviourManager
{
    private const double MAXIMUM_SECONDS_IN_BACKGROUND_WITHOUT_RELOAD = 900;

    private double? _lastRegisteredTimestamp;
    private PassiveIncomeInformation? _passiveIncomeInfo;
    private PassiveIncomeInformation? _offered;

    public bool IsGameTooLongInBackground(double timestamp)
    {
        var isTooLong = timestamp - _lastRegisteredTimestamp >= MAXIMUM_SECONDS_IN_BACKGROUND_WITHOUT_RELOAD;
        _lastRegisteredTimestamp = timestamp;
        return isTooLong;
    }

    /// <summary>Offers what this absence earned together with what earlier ones left. An offer that is still open ends.</summary>
    public void CalculatePassiveIncome()
    {
        var player = GameManager.Player;
        var information = PassiveIncomeInformation.Calculate(player.Timestamp);
        information.Add(player.UnclaimedIncome, player.UnclaimedSeconds, player.LargestUnclaimedIncome);
        player.UnclaimedIncome = information.BasicCurrency;
        player.LargestUnclaimedIncome = information.OfOneAbsence;
        player.UnclaimedSeconds = information.IsAbleToShow ? information.SecondsThatCount : 0;
        // The next absence would begin where this one did, and only so many hours of it are paid.
        GameManager.SaveSoon();
        _offered?.Withdraw();
        _passiveIncomeInfo = _offered = information;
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
