namespace Tarvello.Play;

/// <summary>Reads a script and plays it, in games that run in processes of their own.</summary>
internal static class Runner
{
    public static int Run(Arguments arguments)
    {
        using var temporary = arguments.Data == null ? new TemporaryFolder() : null;
        using var game = new GameProcess(arguments with { Data = arguments.Data ?? temporary!.Path });
        using var script = arguments.Script == null ? Console.In : new StreamReader(arguments.Script);
        for (var number = 1; script.ReadLine() is { } line; number++)
        {
            try
            {
                if (Command.Parse(line) is { } command && game.Do(command) is { Length: > 0 } answer)
                    Console.WriteLine(answer);
            }
            catch (CommandFailed failure)
            {
                Console.Error.WriteLine($"line {number}: {line.Trim()}\n{failure.Message}");
                return 1;
            }
        }

        return 0;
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
