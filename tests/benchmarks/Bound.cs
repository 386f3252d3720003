using System.Globalization;

namespace Tarvello.Benchmarks;

/// <summary>What the game promises. Every measurement is printed beside its bound, and the run fails when one lies beyond.</summary>
internal static class Bound
{
    public static void Check(string what, double measured, double bound, string unit)
    {
        var isKept = measured <= bound;
        if (!isKept)
            Environment.ExitCode = 1;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{what,-52} {measured,8:0.##} {unit,-4} bound {bound:0.##}{(isKept ? "" : "   TOO MUCH")}"));
    }

    /// <summary>The middle of several; the least disturbed one tells how much of it is the machine's other work.</summary>
    public static void Check(string what, IEnumerable<double> measured, double bound, string unit)
    {
        var sorted = measured.Order().ToArray();
        Check(string.Create(CultureInfo.InvariantCulture, $"{what} (least {sorted[0]:0})"), sorted[sorted.Length / 2], bound, unit);
    }
}
