namespace Tarvello.Contract;

/// <summary>
/// What comes once for each day, by a clock that may be wrong and set right, forward or back. Whoever sets it forward has tomorrow's
/// share today and none tomorrow. All in seconds since 1970.
/// </summary>
public static class OnceADay
{
    /// <summary>Its length.</summary>
    public const double Day = 86400;

    public static double BeginOf(double time) => Math.Floor(time / Day) * Day;

    /// <summary>
    /// The mark of a day that has had its share. It lies in the middle: the begin of a day moves by moments, and by hours where the
    /// device's clock is wrong, as soon as the server's is known.
    /// </summary>
    public static double NoonOf(double begin) => begin + (Day / 2);

    /// <param name="last">When the last share came.</param>
    /// <param name="behindSince">See <see cref="BehindSince"/>.</param>
    /// <param name="begin">Of today.</param>
    public static bool IsOpen(double last, double behindSince, double begin) =>
        last < begin || (IsBehind(last, begin) && behindSince > 0 && begin >= behindSince + (2 * Day));

    /// <summary>
    /// The day on which the clock was first seen days before the last share, or 0. One that once ran far ahead must not shut out the
    /// player for as long: today and tomorrow stand for what he had there, then the days count anew. One that is merely set back for
    /// an hour gives nothing again.
    /// </summary>
    public static double BehindSince(double last, double behindSince, double begin) =>
        !IsBehind(last, begin) ? 0 : behindSince > 0 && behindSince <= begin ? behindSince : begin;

    private static bool IsBehind(double last, double begin) => last > begin + (2 * Day);
}
