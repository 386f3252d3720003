using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarvello.Play;

/// <summary>
/// The processor's time that the calling thread has used. Other programs of a busy machine can't lengthen it, nor can a virtual machine
/// whose system takes many times as long as usual to hand out memory.
/// </summary>
internal static unsafe class ThreadTime
{
    private const int ThreadClock = 3;
    private const int OfThread = 1;
    private const int PageBytes = 4096;

    /// <summary>What a new page of memory costs on a common computer.</summary>
    private const double UsualForPage = 0.0005;

    private static readonly Lazy<double> MoreForPage = new(MeasurePage);

    public static double Milliseconds => Clock - SlowMemory;

    /// <summary>The milliseconds that this thread has lost since its start because memory is slow here.</summary>
    public static double SlowMemory => LostWith(NewPages);

    private static double Clock => OperatingSystem.IsLinux() && GetTime(ThreadClock, out var time) == 0
        ? (time.Seconds * 1e3) + (time.Nanoseconds / 1e6)
        : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;

    /// <summary>Pieces of memory that this thread was the first to touch. What they cost can be asked later, when nothing is measured.</summary>
    public static long NewPages
    {
        get
        {
            // The seventh figure after two times.
            var figures = stackalloc nint[32];
            return OperatingSystem.IsLinux() && GetUsage(OfThread, figures) == 0 ? figures[8] : 0;
        }
    }

    public static double LostWith(long newPages) => newPages * MoreForPage.Value;

    private static double MeasurePage()
    {
        if (!OperatingSystem.IsLinux())
            return 0;
        const int pages = 4096;
        var memory = (byte*)NativeMemory.Alloc(pages * PageBytes);
        var start = Clock;
        for (var i = 0; i < pages; i++)
            memory[i * PageBytes] = 1;
        var each = (Clock - start) / pages;
        NativeMemory.Free(memory);
        return Math.Max(0, each - UsualForPage);
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, out Moment time);

    [DllImport("libc", EntryPoint = "getrusage")]
    private static extern int GetUsage(int whose, nint* figures);

    private readonly record struct Moment(nint Seconds, nint Nanoseconds);
}
