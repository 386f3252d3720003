namespace Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Where the engine says what went wrong. The framework's log listens and decides what is kept.</summary>
public static class EngineLog
{
    /// <summary>May be raised on any thread.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warning(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message) => Write(LogLevel.Error, message);

    /// <summary>Runs what others have written: their failure is reported and never ends the frame.</summary>
    internal static void Shield(string failure, Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Error($"{failure}: {exception}");
        }
    }

    private static void Write(LogLevel level, string message)
    {
        if (Written is { } written)
            written(level, message);
        else if (level != LogLevel.Info)
            Console.Error.WriteLine($"{level}: {message}");
    }
}
