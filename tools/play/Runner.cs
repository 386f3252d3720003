namespace Tarvello.Play;

/// <summary>Reads a script and plays it, in games that run in processes of their own.</summary>
internal static class Runner
{
    public static int Run(Arguments arguments)
    {
        using var temporary = arguments.Data == null ? new TemporaryFolder() : null;
        using var game = new GameProcess(arguments with { Data = arguments.Data ?? temporary!.Path });
        using var script = arguments.Script == null ? Console.In : new StreamReader(arguments.Script);
        var (number, line) = (0, "");
        try
        {
            while (script.ReadLine() is { } next)
            {
                (number, line) = (number + 1, next.Trim());
                if (Command.Parse(line) is { } command && game.Do(command) is { Length: > 0 } answer)
                    Console.WriteLine(answer);
            }

            // Whoever plays on the same data later finds the game as it was left here.
            game.Close();
            return 0;
        }
        catch (CommandFailed failure)
        {
            Console.Error.WriteLine($"line {number}: {line}\n{failure.Message}");
            return 1;
        }
        finally
        {
            foreach (var error in game.TakeErrors())
                Console.Error.WriteLine($"The game reported: {error}");
        }
    }
}

/// <summary>A folder that goes with its owner.</summary>
internal sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("tarvello-play-").FullName;

    public void Dispose()
    {
        try
        {
            Directory.Delete(Path, recursive: true);
        }
        catch (IOException)
        {
            // A killed game's files may be held for a moment longer; the system clears its temporary folder.
        }
    }
}
