using System.Collections;
using System.Diagnostics;
using System.Globalization;
using Engine;
using Tarvello.Play;

namespace Tarvello.Benchmarks;

/// <summary>Starts the game again and again on the save of a player's first half hour, each time in a process of its own.</summary>
internal static class Starts
{
    private const int Times = 7;

    public static Task RunAsync()
    {
        using var saved = new SavedGame();
        var starts = new List<double[]>();
        for (var i = 0; i < Times; i++)
        {
            var printed = saved.Measure("start");
            starts.Add([.. printed.Split(' ').Select(static time => double.Parse(time, CultureInfo.InvariantCulture))]);
        }

        Bound.Check("first picture", starts.Select(static start => start[0]), 500, "ms");
        Bound.Check("first tap that counts", starts.Select(static start => start[1]), 800, "ms");
        return Task.CompletedTask;
    }

    /// <summary>One start, measured from inside.</summary>
    public static void RunOnce(string folder) => Program.Play(["--data", folder], static window => RoutineInvoker.Run(Watch(window)));

    private static IEnumerator Watch(GameWindow window)
    {
        while (window.Frames.Drawn == 0)
            yield return null;
        var (picture, memoryOfPicture) = (SinceStart(), ThreadTime.NewPages);
        while (!IsPlayable())
            yield return null;
        var (tap, memoryOfTap) = (SinceStart(), ThreadTime.NewPages);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{picture - ThreadTime.LostWith(memoryOfPicture):0} {tap - ThreadTime.LostWith(memoryOfTap):0}"));
        Runtime.Quit();
    }

    /// <summary>A tap into the middle of the world reaches the game behind the loading screen.</summary>
    private static bool IsPlayable() => HitTest.Find(Screen.Size / 2) is { } hit && hit.GetInParents<LoadingPanelBehaviour>() == null;

    private static double SinceStart()
    {
        using var process = Process.GetCurrentProcess();
        return (DateTime.Now - process.StartTime).TotalMilliseconds;
    }
}
