using System.Globalization;
using System.Text;
using Engine;

namespace OrrisKit;

/// <summary>
/// Writes reports to a file on this machine, each with the lines that led to it. A full file becomes the old one, so that at
/// most two lie there. A failure that comes back every frame is written once, until many others came after it.
/// </summary>
public sealed class LocalCrashLog(string file, long maxBytes = 512 * 1024) : ICrashReporter
{
    private const int MostLines = 60;
    private const int MostLineLength = 500;
    private const int LongestReport = 20_000;
    private const int MostRemembered = 200;
    private const string ByLog = "Error: ";

    private readonly Lock _gate = new();
    private readonly Queue<string> _lines = new();
    private readonly HashSet<string> _reported = [];
    private readonly Queue<string> _inOrder = new();
    private readonly SortedDictionary<string, string> _keys = [];

    public void Log(string line)
    {
        lock (_gate)
        {
            _lines.Enqueue(Stamp(line, MostLineLength));
            if (_lines.Count > MostLines)
                _lines.Dequeue();
        }
    }

    public void Report(string message, string? stackTrace)
    {
        lock (_gate)
        {
            // Test builds say the same thing twice: by the framework's log and by the engine's.
            var failure = message.StartsWith(ByLog, StringComparison.Ordinal) ? message[ByLog.Length..] : message;
            if (!_reported.Add(failure))
                return;
            _inOrder.Enqueue(failure);
            if (_inOrder.Count > MostRemembered)
                _reported.Remove(_inOrder.Dequeue());
            var report = new StringBuilder();
            foreach (var line in _lines)
                report.AppendLine(line);
            _lines.Clear();
            report.AppendLine(Stamp(message, LongestReport));
            if (!string.IsNullOrWhiteSpace(stackTrace))
                report.AppendLine(stackTrace.Length <= LongestReport ? stackTrace : stackTrace[..LongestReport]);
            foreach (var (key, value) in _keys)
                report.Append("  ").Append(key).Append(": ").AppendLine(value);
            Write(report.AppendLine().ToString());
        }
    }

    public void SetUserId(string userId) => SetCustomKey("user", userId);

    public void SetCustomKey(string key, string value)
    {
        lock (_gate)
            _keys[key] = value;
    }

    private static string Stamp(string text, int longest) =>
        Time.UtcNow.ToString("yyyy-MM-dd HH:mm:ss ", CultureInfo.InvariantCulture) + (text.Length <= longest ? text : text[..longest] + "...");

    private void Write(string report)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            var written = new FileInfo(file);
            if (written.Exists && written.Length + report.Length > maxBytes)
                File.Move(file, file + ".old", overwrite: true);
            File.AppendAllText(file, report);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // A full or protected disk must not turn one failure into two.
        }
    }
}
