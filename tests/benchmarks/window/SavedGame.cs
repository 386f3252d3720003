using System.Diagnostics;
using Engine;

namespace Tarvello.Benchmarks;

/// <summary>The files of a player who has played half an hour. Every measurement gets a copy and a process of its own.</summary>
internal sealed class SavedGame : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tarvello-benchmark-").FullName;

    public SavedGame()
    {
        // What he sees on the way is for the tests to check.
        var script = File.ReadLines(Path.Combine(ContentFolder.Path, "../tests/playthroughs/first-half-hour.play")).Where(static line => !line.StartsWith("expect", StringComparison.Ordinal));
        var played = Path.Combine(_folder, "script.play");
        File.WriteAllLines(played, script);
        Play("--data", Path.Combine(_folder, "saved"), played);
    }

    /// <summary>What the published game prints when one measurement runs in it, on these files.</summary>
    public string Measure(string measurement)
    {
        var (saved, played) = (Path.Combine(_folder, "saved"), Path.Combine(_folder, "played"));
        foreach (var file in Directory.EnumerateFiles(saved, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(played, Path.GetRelativePath(saved, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        try
        {
            return PublishedGame.Run(measurement, played);
        }
        finally
        {
            // Measurements tidy up themselves when they end well.
            if (Directory.Exists(played))
                Directory.Delete(played, recursive: true);
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private static void Play(params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "play.dll"), .. arguments]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        var printed = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"The first half hour ended with {process.ExitCode}. {printed}");
    }
}
