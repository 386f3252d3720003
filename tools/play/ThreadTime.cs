using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarvello.Play;

/// <summary>The processor's time that the calling thread has used, which other programs of a busy machine can't lengthen.</summary>
internal static class ThreadTime
{
    private const int ThreadClock = 3;

    public static double Milliseconds => OperatingSystem.IsLinux() && GetTime(ThreadClock, out var time) == 0
        ? (time.Seconds * 1e3) + (time.Nanoseconds / 1e6)
        : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, out Moment time);

    private readonly record struct Moment(nint Seconds, nint Nanoseconds);
}
