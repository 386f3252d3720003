namespace Tarvello.Contract;

/// <summary>
/// What comes once for each day, by a clock that may be wrong and set right, forward or back. Whoever sets it forward has tomorrow's
/// share today and none tomorrow. All in seconds since 1970.
/// </summary>
public static class OnceADay
{
    private const double Day = 86400;

    public static double BeginOf(double time) => Math.Floor(time / Day) * Day;

    /// <summary>
    /// The mark of a day that has had its share. It lies in the middle: the begin of a day moves by moments, and by hours where the
    /// device's clock is wrong, as soon as the server's is known.
    /// </summary>
    public static double NoonOf(double begin) => begin + (Day / 2);

    /// <param name="last">When the last share came.</param>
    /// <param name="begin">Of today.</param>
    public static bool IsOpen(double last, double begin) => last < begin;

    /// <summary>A clock that once ran far ahead must not shut out the player for as long: what he had there counts for tomorrow.</summary>
    public static double WithoutFuture(double last, double begin) => Math.Min(last, NoonOf(begin + Day));
}
