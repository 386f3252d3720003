using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace OrrisKit;

/// <summary>Puts a message on the desktop.</summary>
public interface IDesktopNotifier
{
    /// <summary>Takes the place of the one shown under the same id.</summary>
    void Show(int id, string title, string text);

    void Remove(int id);
}

/// <summary>Uses the notification service of the system through the tool that comes with it. Without one nothing is shown.</summary>
internal sealed partial class DesktopNotifier : IDesktopNotifier
{
    private const string Application = "Tarvello";

    private const string MacScript = "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run";

    // The texts come in by the environment, so that no character of theirs is read as a command.
    private const string WindowsScript = """
        $null = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $toast = [Windows.UI.Notifications.ToastNotificationManager]::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02)
        $texts = $toast.GetElementsByTagName('text')
        $null = $texts.Item(0).AppendChild($toast.CreateTextNode($env:NoteTitle))
        $null = $texts.Item(1).AppendChild($toast.CreateTextNode($env:NoteText))
        $sender = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe'
        $note = [Windows.UI.Notifications.ToastNotification]::new($toast)
        $note.Tag = $env:NoteTag
        $note.Group = 'Tarvello'
        [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier($sender).Show($note)
        """;

    private const string WindowsRemoval = """
        $null = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $sender = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe'
        [Windows.UI.Notifications.ToastNotificationManager]::History.Remove($env:NoteTag, 'Tarvello', $sender)
        """;

    private const string LinuxService = "org.freedesktop.Notifications";

    /// <summary>The numbers that the Linux service gave to what it shows.</summary>
    private readonly ConcurrentDictionary<int, uint> _shown = [];

    public async void Show(int id, string title, string text)
    {
        if (OperatingSystem.IsLinux())
        {
            // Name, number to replace, icon, title, text, buttons, hints, time on the screen.
            var answer = await CallLinux("Notify", Quote(Application), _shown.GetValueOrDefault(id).ToString(CultureInfo.InvariantCulture), Quote(""), Quote(title), Quote(text), "[]", "{}", "-1");
            if (Number().Match(answer ?? "") is { Success: true } number)
                _shown[id] = uint.Parse(number.Groups[1].ValueSpan, CultureInfo.InvariantCulture);
        }
        else if (OperatingSystem.IsMacOS())
        {
            await Run("osascript", ["-e", MacScript, title, text]);
        }
        else if (OperatingSystem.IsWindows())
        {
            await RunWindows(WindowsScript, ("NoteTag", Tag(id)), ("NoteTitle", title), ("NoteText", text));
        }
    }

    /// <summary>macOS gives no hold on what this tool has shown there; it leaves by itself.</summary>
    public async void Remove(int id)
    {
        if (OperatingSystem.IsWindows())
            await RunWindows(WindowsRemoval, ("NoteTag", Tag(id)));
        else if (_shown.TryRemove(id, out var number))
            await CallLinux("CloseNotification", number.ToString(CultureInfo.InvariantCulture));
    }

    private static string Tag(int id) => id.ToString(CultureInfo.InvariantCulture);

    private static Task<string?> RunWindows(string script, params (string Name, string Value)[] environment) =>
        Run("powershell", ["-NoProfile", "-NonInteractive", "-Command", script], environment);

    private static Task<string?> CallLinux(string method, params string[] arguments) =>
        Run("gdbus", ["call", "--session", "--dest", LinuxService, "--object-path", "/org/freedesktop/Notifications", "--method", $"{LinuxService}.{method}", "--", .. arguments]);

    /// <summary>The tool reads values as written in code, so a text needs its quotes.</summary>
    private static string Quote(string text) => $"\"{text.Replace("\\", "\\\\").Replace("\"", "\\\"").Replace("\n", "\\n")}\"";

    [GeneratedRegex(@"uint32 (\d+)")]
    private static partial Regex Number();

    /// <summary>What the tool wrote, or none when there is no such tool.</summary>
    private static async Task<string?> Run(string tool, string[] arguments, params (string Name, string Value)[] environment)
    {
        try
        {
            var start = new ProcessStartInfo(tool, arguments) { RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true };
            foreach (var (name, value) in environment)
                start.Environment[name] = value;
            using var process = Process.Start(start);
            if (process == null)
                return null;
            using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(10));
            var errors = process.StandardError.ReadToEndAsync(limit.Token);
            var output = await process.StandardOutput.ReadToEndAsync(limit.Token);
            await errors;
            return output.Trim();
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException or OperationCanceledException)
        {
            Log.Debug($"Nothing is shown on the desktop: {exception.Message}");
            return null;
        }
    }
}
