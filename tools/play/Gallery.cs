using System.Globalization;
using System.Text;
using Engine;

namespace Tarvello.Play;

/// <summary>Visits registered screens with several games at once.</summary>
internal static class Gallery
{
    /// <summary>Saves each screen whose name holds a part under its name, and lists them. Fails when one of them does, after all the others.</summary>
    public static void Save(string folder, string part, Arguments arguments)
    {
        Visit(part, arguments, static sample => sample.Name, sample => $"picture \"{Path.Combine(folder, sample.Name.Replace(' ', '-') + ".png")}\" \"{sample.Name}\"",
            static (sample, error) => sample.IsFault(LogLevel.Error, error), $"screens in {Path.GetFullPath(folder)}");
    }

    /// <summary>Lists what a tap on each button does, and what two quick ones do. Screens of one class are mostly one page in different states.</summary>
    public static void Tap(string part, Arguments arguments) =>
        // Behind many a button lies what a sample has no server for.
        Visit(part, arguments, static sample => sample.Create.Method.DeclaringType!, static sample => $"hasty \"{sample.Name}\" 0.15 0.3 0.5", static (_, _) => false, "screens");

    /// <param name="kind">Screens of one kind are left to one game, one after the other.</param>
    private static void Visit(string part, Arguments arguments, Func<Sample, object> kind, Func<Sample, string> command, Func<Sample, string, bool> isFault, string end)
    {
        Sample[] samples = [.. Samples.All.Where(sample => sample.Name.Contains(part, StringComparison.OrdinalIgnoreCase))];
        (int Index, Sample Sample)[][] rows = [.. samples.Index().GroupBy(one => kind(one.Item)).Select(static row => row.ToArray()).OrderByDescending(static row => row.Length)];
        var (lines, next, failed) = (new string[samples.Length], -1, 0);
        // Each waits for its game all the time: on shared threads they would wait for each other.
        Task.WaitAll([.. Enumerable.Range(0, Math.Min(arguments.Games, rows.Length)).Select(_ => Task.Factory.StartNew(Work, TaskCreationOptions.LongRunning))]);
        Console.WriteLine(new StringBuilder().AppendJoin('\n', lines).Append(CultureInfo.InvariantCulture, $"\n{samples.Length} {end}"));
        if (failed > 0)
            throw new CommandFailed($"Screens that failed: {failed}");

        void Work()
        {
            // Screens with sample data would mix with a game that is being played.
            using var data = new TemporaryFolder();
            using var game = new GameProcess(arguments with { Data = data.Path, Sample = "" });
            while (Interlocked.Increment(ref next) is var row && row < rows.Length)
            {
                foreach (var (index, sample) in rows[row])
                    lines[index] = Look(game, sample);
            }

            game.Close();
        }

        string Look(GameProcess game, Sample sample)
        {
            var (line, fault) = ($"{sample.Name,-26}", "");
            try
            {
                line += game.Do(command(sample));
            }
            catch (CommandFailed failure)
            {
                // The next screen finds a game that knows nothing of this one.
                game.Kill();
                fault = failure.Message;
            }

            fault = string.Join('\n', game.TakeErrors().Where(error => isFault(sample, error)).Distinct().Append(fault)).Trim();
            if (fault.Length == 0)
                return line;
            Interlocked.Increment(ref failed);
            return $"{line}   FAILED: {fault}";
        }
    }
}
