/*
 * Plays random lives in child processes and turns their reports into an exit code. In the usual
 * form Run calls Play, which shares the seeds among workers; each worker starts this same assembly
 * with --one-after-the-other, which leads back through Run into PlayHere. The parent counts
 * finished lives only by the child's standard output, so the line that IsAsItShouldBe writes and
 * the prefix that PlayInAProcess looks for must change together.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;
using Tarvello.Server;

namespace Tarvello.Keeping;

/// <summary>Plays many lives, side by side: the game keeps its state in statics, so each process plays one at a time.</summary>
internal static class Lives
{
    private const int StepsOfALife = 100;
    /// <summary>
    /// Counted per worker and not per seed: after a first and a second stop the worker goes on, and
    /// a third makes the run fail.
    /// </summary>
    private const int MostStops = 2;

    /// <summary>
    /// This limits the silence and not the whole process, because each line that is read starts the
    /// time anew.
    /// </summary>
    private static readonly TimeSpan LongestLife = TimeSpan.FromMinutes(5);

    private const string Usage = """
        usage: keeping STEPS [SEED]

        Plays so many steps of random lives and ends with 1 at the first difference between what a player owns and what he should
        own. SEED (1) is that of the first life; each has 100 steps. A difference names its seed: "keeping 100 SEED" plays it again.
        """;

    public static int Run(string[] arguments)
    {
        // Has to come before the check below, which turns three arguments away.
        if (arguments is ["--one-after-the-other", var first, var count])
            return PlayHere(Number(first), Number(count)) ? 0 : 1;
        if (arguments.Length is not (1 or 2) || !arguments.All(static argument => int.TryParse(argument, out _)))
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        return Play(Number(arguments[0]), arguments.Length == 2 ? Number(arguments[1]) : 1, Console.WriteLine) ? 0 : 1;
    }

    /// <param name="tell">Gets a line for each life, and the whole story of one that went wrong.</param>
    /// <returns>Whether everybody owned what he should.</returns>
    public static bool Play(int steps, int seed, Action<string> tell)
    {
        var lives = Math.Max(1, steps / StepsOfALife);
        var workers = Math.Clamp(Environment.ProcessorCount / 2, 1, lives);
        var isRight = true;
        Parallel.For(0, workers, new ParallelOptions { MaxDegreeOfParallelism = workers }, worker =>
        {
            // Multiplying before dividing leaves neither gap nor overlap: 10 lives from seed 1
            // among 4 workers make the ranges 1-2, 3-5, 6-7 and 8-10.
            var (next, end) = (seed + (lives * worker / workers), seed + (lives * (worker + 1) / workers));
            for (var stops = 0; next < end; stops++)
            {
                var (ended, hasStopped) = PlayInAProcess(next, end - next, Tell);
                next += ended;
                if (next == end && !hasStopped)
                    return;
                // A process that ended by itself before all its lives were counted has met a
                // difference or broken down. That is final; only a process that stood still gets
                // another try.
                if (!hasStopped || stops == MostStops)
                {
                    isRight = false;
                    return;
                }

                Tell($"Seed {next} stood still, and is played once more.");
            }
        });
        return isRight;

        void Tell(string line)
        {
            lock (tell)
                tell(line);
        }
    }

    /// <returns>How many lives ended as they should, and whether the process was ended because nothing came from it any more.</returns>
    private static (int Ended, bool HasStopped) PlayInAProcess(int first, int count, Action<string> tell)
    {
        // Tests run in a program of their own.
        var start = new ProcessStartInfo("dotnet", [typeof(Lives).Assembly.Location, "--one-after-the-other", $"{first}", $"{count}"]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        var (ended, hasStopped) = (0, false);
        // The flag is set before the kill, so it is already there when the reading below ends
        // because of it.
        using var patience = new System.Threading.Timer(_ =>
        {
            hasStopped = true;
            process.Kill();
        }, null, LongestLife, Timeout.InfiniteTimeSpan);
        while (process.StandardOutput.ReadLine() is { } line)
        {
            patience.Change(LongestLife, Timeout.InfiniteTimeSpan);
            tell(line);
            // Only the next seed in order counts: with 7 as the first and 2 ended, the line must
            // begin with "Seed 9: ". A life that went wrong has a line break after the colon
            // instead of the space, and so is not counted.
            if (line.StartsWith($"Seed {first + ended}: ", StringComparison.Ordinal))
                ended++;
        }

        process.WaitForExit();
        return (ended, hasStopped);
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static bool PlayHere(int first, int count)
    {
        // The game complains of the answers that it lost.
        Console.SetError(TextWriter.Null);
        var servers = new List<(GameServer Server, string Folder)>();
        try
        {
            using var line = new Line(StartServer());
            var other = new Lazy<GameServer>(StartServer);
            // All stops at the first life that goes wrong, and the second server starts only when
            // a life asks for it.
            return Enumerable.Range(first, count).All(seed => IsAsItShouldBe(seed, line, () => other.Value));
        }
        finally
        {
            foreach (var (server, folder) in servers)
            {
                // Not on this thread, to which the game's answers come.
                Task.Run(server.StopAsync).Wait(TimeSpan.FromMinutes(1));
                Directory.Delete(folder, recursive: true);
            }
        }

        // Enters each server in the list, so that the clean-up also finds the one that was started
        // late.
        GameServer StartServer()
        {
            var folder = Directory.CreateTempSubdirectory("tarvello-keeping-server-").FullName;
            var server = Task.Run(() => GameServer.StartAsync(new ServerOptions { DataFolder = folder, Clock = new RightClock(), Log = Console.WriteLine })).Result;
            servers.Add((server, folder));
            return server;
        }
    }

    private static bool IsAsItShouldBe(int seed, Line line, Func<GameServer> other)
    {
        using var life = new Life(seed, line, other);
        try
        {
            life.Play(StepsOfALife);
            Console.WriteLine($"Seed {seed}: {life.Deeds}");
            return true;
        }
        catch (Exception fault)
        {
            Console.WriteLine($"Seed {seed}:\n{string.Join('\n', life.Diary)}\n{(fault is Difference ? fault.Message : fault)}");
            return false;
        }
    }

    /// <summary>The server's, whatever the player does to his own.</summary>
    private sealed class RightClock : TimeProvider
    {
        /// <summary>
        /// With a ClockError of 3600 the server is one hour behind Time.Clock.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => Time.Clock.GetUtcNow().AddSeconds(-Life.ClockError);
    }
}
