using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// Keeps one failing part from taking the others with it. What fails in every frame is written down once a minute, not sixty
/// times a second.
/// </summary>
public static class Faults
{
    private const long SilenceMilliseconds = 60_000;

    /// <summary>A new game reports everything anew.</summary>
    private static readonly PerGame<ConcurrentDictionary<MethodInfo, long>> LastReports = new(static () => []);

    /// <summary>Runs it; a failure is reported and ends here.</summary>
    /// <returns>False when it failed.</returns>
    public static bool Guard(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception exception)
        {
            Report(action, exception);
            return false;
        }
    }

    /// <inheritdoc cref="Guard(Action)"/>
    public static bool Guard<T>(Action<T> action, T argument)
    {
        try
        {
            action(argument);
            return true;
        }
        catch (Exception exception)
        {
            Report(action, exception);
            return false;
        }
    }

    internal static void Report(Delegate who, Exception exception)
    {
        var (reports, now) = (LastReports.Value, Environment.TickCount64);
        if (reports.TryGetValue(who.Method, out var last) && now - last < SilenceMilliseconds)
            return;
        reports[who.Method] = now;

        var owner = who.Target is { } target and not Delegate ? target.GetType() : who.Method.DeclaringType;
        EngineLog.Error($"{owner?.Name}.{who.Method.Name} failed: {exception}");
    }
}
