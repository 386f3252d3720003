using System.Diagnostics;
using Xunit;

/// <summary>
/// What comes from another thread, process or server takes as long as the machine is busy. Tests wait for it to be there and never for a
/// length of time; only what has failed takes so long.
/// </summary>
internal static class BusyMachine
{
    public static readonly TimeSpan Longest = TimeSpan.FromMinutes(2);

    /// <param name="meanwhile">Done between the looks, such as a frame of the game.</param>
    public static void Until(Func<bool> condition, Func<string> fault, Action? meanwhile = null)
    {
        for (var start = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < Longest, fault());
            meanwhile?.Invoke();
        }
    }

    /// <summary>The same where a server runs in this process, which must not wait for the test.</summary>
    public static async Task UntilAsync(Func<bool> condition, Func<string> fault, Action? meanwhile = null)
    {
        for (var start = Stopwatch.GetTimestamp(); !condition(); await Task.Delay(100))
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < Longest, fault());
            meanwhile?.Invoke();
        }
    }
}
