using System.Diagnostics;
using Engine;

namespace Tarvello.Benchmarks;

/// <summary>The folder that players get. What it costs is measured in its own program: packed in another way, the same game may need more memory and time.</summary>
internal static class PublishedGame
{
    public const string Hooks = "DOTNET_STARTUP_HOOKS";

    private static string Program => field ??= Publish();

    /// <summary>Runs one measurement in it, and gives back what that prints.</summary>
    public static string Run(params string[] measurement)
    {
        using var process = Start(measurement, isHeard: true);
        var printed = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return process.ExitCode == 0 ? printed : throw new InvalidOperationException($"{string.Join(' ', measurement)} ended with {process.ExitCode}. {printed}");
    }

    /// <summary>Runs one that compares with its bounds itself.</summary>
    public static void Check(string measurement)
    {
        using var process = Start([measurement], isHeard: false);
        process.WaitForExit();
        Environment.ExitCode = process.ExitCode;
    }

    /// <summary>Inside the published program.</summary>
    public static void Measure(string[] measurement)
    {
        switch (measurement)
        {
            case ["start", var folder]: Starts.RunOnce(folder); break;
            case ["first-pages", var folder]: FirstPages.RunOnce(folder); break;
            case ["hour", var folder]: LongPlay.RunOnce(folder); break;
            case ["window"]: WindowCost.Run(); break;
            default: throw new ArgumentException($"There is no measurement {string.Join(' ', measurement)}.");
        }
    }

    private static Process Start(string[] measurement, bool isHeard)
    {
        var start = new ProcessStartInfo(Program, measurement) { RedirectStandardOutput = isHeard };
        start.Environment[Hooks] = typeof(PublishedGame).Assembly.Location;
        return Process.Start(start)!;
    }

    private static string Publish()
    {
        var project = Path.GetFullPath(Path.Combine(ContentFolder.Path, ".."));
        var folder = Path.Combine(project, "artifacts", "published");
        Console.WriteLine($"Publishing the game to {folder}, to measure what players get");
        using var publishing = Process.Start("dotnet", ["publish", Path.Combine(project, "game"), "--self-contained", "--nologo", "-v", "q", "-o", folder]);
        publishing.WaitForExit();
        return publishing.ExitCode == 0
            ? Path.Combine(folder, OperatingSystem.IsMacOS() ? "Tarvello.app/Contents/MacOS/Tarvello" : "Tarvello")
            : throw new InvalidOperationException("The game can't be published.");
    }
}
