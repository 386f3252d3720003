using Microsoft.Data.Sqlite;

namespace Tarvello.Server;

/// <summary>Writes each fault down once a minute: a full disk refuses thousands of calls for one and the same reason.</summary>
internal sealed class FaultLog(Action<string> log)
{
    private const int MostKinds = 100;

    private readonly Dictionary<string, (long Minute, int Left)> _known = [];

    /// <summary>What the server's owner should know, in words.</summary>
    public void Tell(string news) => log(news);

    public void Report(string where, Exception error)
    {
        var fault = Describe(error);
        var minute = Environment.TickCount64 / 60_000;
        int left;
        lock (_known)
        {
            if (_known.TryGetValue(fault, out var last) && last.Minute == minute)
            {
                _known[fault] = (minute, last.Left + 1);
                return;
            }
            if (_known.Count >= MostKinds)
                _known.Clear();
            left = last.Left;
            _known[fault] = (minute, 0);
        }
        log($"{where}: {fault}{(left > 0 ? $"\n(and {left} times more until now)" : "")}");
    }

    /// <summary>Messages of errors may quote what a player sent, so only those of the storage are written down.</summary>
    private static string Describe(Exception error) =>
        $"{error.GetType().Name}{(error is SqliteException or IOException or InvalidDataException ? " " + error.Message : "")}\n{error.StackTrace}";
}
