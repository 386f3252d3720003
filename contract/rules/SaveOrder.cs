namespace Tarvello.Contract;

/// <summary>How far a save has come.</summary>
/// <param name="SaveNumber">Rises with every save on a device, and goes on from there on the next one. 0 in saves that are older than this counter.</param>
/// <param name="Timestamp">Of the device's clock, which may be wrong.</param>
public readonly record struct SaveProgress(double Experience, long SaveNumber, double Timestamp);

/// <summary>
/// Which of two saves of one player goes on, and which is given up. Only what never falls decides: a device whose clock
/// was wrong for an evening must not lose all that was played since.
/// </summary>
public static class SaveOrder
{
    private const double SameExperience = 0.5;
    private const double SameMoment = 0.1;

    /// <summary>False also when both have come equally far: then nobody replaces what he holds.</summary>
    public static bool IsAhead(SaveProgress given, SaveProgress held)
    {
        // Within one line of saves experience never falls; between two devices it shows who has played further.
        if (Math.Abs(given.Experience - held.Experience) > SameExperience)
            return given.Experience > held.Experience;
        if (given.SaveNumber != held.SaveNumber)
            return given.SaveNumber > held.SaveNumber;
        // Equal numbers are one and the same save, unless neither was counted yet.
        return given.SaveNumber == 0 && given.Timestamp - held.Timestamp >= SameMoment;
    }
}
