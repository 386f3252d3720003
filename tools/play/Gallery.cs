using System.Globalization;
using System.Text;
using Engine;

namespace Tarvello.Play;

/// <summary>Pictures of all registered screens, taken by several games at once.</summary>
internal static class Gallery
{
    /// <summary>Saves each screen whose name holds a part under its name, and lists them. Fails when one of them does, after all the others.</summary>
    public static void Save(string folder, string part, Arguments arguments)
    {
        Sample[] samples = [.. Samples.All.Where(sample => sample.Name.Contains(part, StringComparison.OrdinalIgnoreCase))];
        var (lines, next, failed) = (new string[samples.Length], -1, 0);
        // Each waits for its game all the time: on shared threads they would wait for each other.
        Task.WaitAll([.. Enumerable.Range(0, Math.Min(arguments.Games, samples.Length)).Select(_ => Task.Factory.StartNew(Work, TaskCreationOptions.LongRunning))]);
        Console.WriteLine(new StringBuilder().AppendJoin('\n', lines).Append(CultureInfo.InvariantCulture, $"\n{samples.Length} screens in {Path.GetFullPath(folder)}"));
        if (failed > 0)
            throw new CommandFailed($"Screens that failed: {failed}");

        void Work()
        {
            // Screens with sample data would mix with a game that is being played.
            using var data = new TemporaryFolder();
            using var game = new GameProcess(arguments with { Data = data.Path, Sample = "" });
            while (Interlocked.Increment(ref next) is var index && index < samples.Length)
            {
                var name = samples[index].Name;
                var file = Path.Combine(folder, name.Replace(' ', '-') + ".png");
                var (line, fault) = ($"{name,-26}", "");
                try
                {
                    line += game.Do($"picture \"{file}\" \"{name}\"");
                }
                catch (CommandFailed failure)
                {
                    // The next screen finds a game that knows nothing of this one.
                    game.Kill();
                    fault = failure.Message;
                }

                fault = string.Join('\n', game.TakeErrors().Where(error => samples[index].IsFault(LogLevel.Error, error)).Distinct().Append(fault)).Trim();
                if (fault.Length > 0)
                {
                    line += $"   FAILED: {fault}";
                    Interlocked.Increment(ref failed);
                }

                lines[index] = line;
            }

            game.Close();
        }
    }
}
