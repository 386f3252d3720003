using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json;

namespace OrrisKit;

/// <summary>Puts a message on the desktop.</summary>
public interface IDesktopNotifier
{
    /// <summary>Takes the place of the one shown under the same id.</summary>
    /// <returns>False when the system could not show it.</returns>
    Task<bool> Show(int id, string title, string text);

    void Remove(int id);

    /// <summary>The system shows messages also for a program that has ended.</summary>
    bool HasSchedule { get; }

    /// <summary>Gives them to the system, which shows each at its time.</summary>
    void Schedule(IReadOnlyCollection<KeyValuePair<int, LocalNotification>> notifications);

    /// <summary>Takes back what the system has not shown yet, and what it has shown since.</summary>
    void ClearSchedule();
}

/// <summary>Uses the notification service of the system through the tool that comes with it. Without one nothing is shown.</summary>
internal static partial class DesktopNotifier
{
    /// <param name="sender">Whose messages they are, such as "Tarvello".</param>
    public static IDesktopNotifier Find(string sender) =>
        OperatingSystem.IsWindows() ? new WindowsNotifier(sender)
        : OperatingSystem.IsMacOS() ? new MacNotifier()
        : new LinuxNotifier(sender);

    /// <summary>What the tool wrote, or none when it failed or isn't there.</summary>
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
            // Nothing here comes back to the main thread, which waits for it when the game ends.
            var errors = process.StandardError.ReadToEndAsync(limit.Token);
            var output = await process.StandardOutput.ReadToEndAsync(limit.Token).ConfigureAwait(false);
            await errors.ConfigureAwait(false);
            await process.WaitForExitAsync(limit.Token).ConfigureAwait(false);
            return process.ExitCode == 0 ? output.Trim() : null;
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException or OperationCanceledException)
        {
            Log.Debug($"Nothing is shown on the desktop: {exception.Message}");
            return null;
        }
    }

    private sealed class WindowsNotifier(string sender) : IDesktopNotifier
    {
        private const string Display = """
            $note = [Windows.UI.Notifications.ToastNotification]::new((Get-Toast $env:NoteTitle $env:NoteText))
            $note.Tag = $env:NoteTag
            $note.Group = $sender
            $notifier.Show($note)
            """;

        private const string Removal = """
            [Windows.UI.Notifications.ToastNotificationManager]::History.Remove($env:NoteTag, $sender, $sender)
            """;

        private const string Planning = """
            $null = [Windows.UI.Notifications.ScheduledToastNotification, Windows.UI.Notifications, ContentType = WindowsRuntime]
            foreach ($entry in (ConvertFrom-Json $env:Notes)) {
                $note = [Windows.UI.Notifications.ScheduledToastNotification]::new((Get-Toast $entry.Title $entry.Text), [DateTimeOffset]::FromUnixTimeSeconds($entry.Time))
                $note.Tag = $entry.Tag
                $note.Group = $sender
                $notifier.AddToSchedule($note)
            }
            """;

        private const string Clearing = """
            foreach ($note in $notifier.GetScheduledToastNotifications()) { $notifier.RemoveFromSchedule($note) }
            [Windows.UI.Notifications.ToastNotificationManager]::History.RemoveGroup($sender, $sender)
            """;

        // The texts come in by the environment, so that no character of theirs is read as a command. The system shows the sender's name
        // and picture beside each message, and knows them once they are registered.
        private readonly string _begin = $$"""
            $ErrorActionPreference = 'Stop'
            $null = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
            $sender = '{{sender}}'
            $key = 'HKCU:\Software\Classes\AppUserModelId\{{sender}}'
            if (!(Test-Path $key)) { $null = New-Item $key -Force }
            $null = New-ItemProperty $key DisplayName -Value $sender -Force
            if ($env:NoteIcon) { $null = New-ItemProperty $key IconUri -Value $env:NoteIcon -Force }
            $notifier = [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier($sender)
            function Get-Toast($title, $text) {
                $toast = [Windows.UI.Notifications.ToastNotificationManager]::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02)
                $texts = $toast.GetElementsByTagName('text')
                $null = $texts.Item(0).AppendChild($toast.CreateTextNode($title))
                $null = $texts.Item(1).AppendChild($toast.CreateTextNode($text))
                return , $toast
            }

            """;

        public bool HasSchedule => true;

        public async Task<bool> Show(int id, string title, string text) =>
            await RunScript(Display, ("NoteTag", Tag(id)), ("NoteTitle", title), ("NoteText", text)) != null;

        public void Remove(int id) => _ = RunScript(Removal, ("NoteTag", Tag(id)));

        /// <summary>It goes on when the game has ended, which would have to wait a second for it.</summary>
        public void Schedule(IReadOnlyCollection<KeyValuePair<int, LocalNotification>> notifications)
        {
            var notes = notifications.Select(static entry => new { Tag = Tag(entry.Key), entry.Value.Title, entry.Value.Text, Time = entry.Value.FireTime.ToUnixTimeSeconds() });
            _ = RunScript(Planning, ("Notes", JsonConvert.SerializeObject(notes)), ("NoteIcon", Icon()));
        }

        public void ClearSchedule() => _ = RunScript(Clearing);

        /// <summary>The window's own picture, as a file that the system can show.</summary>
        private static string Icon()
        {
            var file = Path.Combine(DataFolder.Path, "icon.png");
            if (File.Exists(file))
                return file;
            using var picture = PictureStore.Current.Get("world", 128)?.Encode();
            if (picture == null)
                return "";
            File.WriteAllBytes(file, picture.ToArray());
            return file;
        }

        private static string Tag(int id) => id.ToString(CultureInfo.InvariantCulture);

        private Task<string?> RunScript(string script, params (string Name, string Value)[] environment) =>
            Run("powershell", ["-NoProfile", "-NonInteractive", "-Command", _begin + script], environment);
    }

    /// <summary>The system gives no hold on what this tool has shown; it leaves by itself.</summary>
    private sealed class MacNotifier : IDesktopNotifier
    {
        private const string Script = "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run";

        public bool HasSchedule => false;

        public async Task<bool> Show(int id, string title, string text) => await Run("osascript", ["-e", Script, title, text]) != null;

        public void Remove(int id)
        {
        }

        public void Schedule(IReadOnlyCollection<KeyValuePair<int, LocalNotification>> notifications)
        {
        }

        public void ClearSchedule()
        {
        }
    }

    private sealed partial class LinuxNotifier(string sender) : IDesktopNotifier
    {
        private const string Service = "org.freedesktop.Notifications";

        private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(2);

        /// <summary>The numbers that the service gave to what it shows.</summary>
        private readonly ConcurrentDictionary<int, uint> _shown = [];

        /// <summary>The timers of the user's session that show a message each.</summary>
        private readonly string _timers = sender.ToLowerInvariant() + "-reminder-";

        /// <summary>The session may be kept by something else than the usual service.</summary>
        public bool HasSchedule { get; } =
            OperatingSystem.IsLinux() && File.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "", "systemd", "private"));

        public async Task<bool> Show(int id, string title, string text)
        {
            var answer = await Run("gdbus", Call("Notify", Message(_shown.GetValueOrDefault(id), title, text)));
            if (Number().Match(answer ?? "") is not { Success: true } number)
                return false;
            _shown[id] = uint.Parse(number.Groups[1].ValueSpan, CultureInfo.InvariantCulture);
            return true;
        }

        public void Remove(int id)
        {
            if (_shown.TryRemove(id, out var number))
                _ = Run("gdbus", Call("CloseNotification", number.ToString(CultureInfo.InvariantCulture)));
        }

        public void Schedule(IReadOnlyCollection<KeyValuePair<int, LocalNotification>> notifications) =>
            Task.WhenAll(notifications.Select(entry => Run("systemd-run", Timer(entry.Key, entry.Value)))).Wait(LongestFarewell);

        public void ClearSchedule() => _ = Run("systemctl", ["--user", "stop", _timers + "*.timer"]);

        /// <summary>A timer by the calendar goes on counting while the computer sleeps.</summary>
        private string[] Timer(int id, LocalNotification notification) =>
        [
            "--user", "--quiet", "--collect", $"--unit={_timers}{id}-{notification.FireTime.ToUnixTimeSeconds()}",
            $"--on-calendar={notification.FireTime.UtcDateTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)} UTC", "--timer-property=AccuracySec=1s",
            // The session would put a variable in the place of a name after this sign.
            "gdbus", .. Call("Notify", Message(0, notification.Title, notification.Text)).Select(static argument => argument.Replace("$", "$$")),
        ];

        private static string[] Call(string method, params string[] arguments) =>
            ["call", "--session", "--dest", Service, "--object-path", "/org/freedesktop/Notifications", "--method", $"{Service}.{method}", "--", .. arguments];

        /// <summary>Name, number to replace, icon, title, text, buttons, hints, time on the screen. The text may hold markup there, and ours has none.</summary>
        private string[] Message(uint replaced, string title, string text) =>
            [Quote(sender), replaced.ToString(CultureInfo.InvariantCulture), Quote(""), Quote(title), Quote(text.Replace("&", "&amp;").Replace("<", "&lt;")), "[]", "{}", "-1"];

        /// <summary>The tool reads values as written in code, so a text needs its quotes.</summary>
        private static string Quote(string text) => $"\"{text.Replace("\\", "\\\\").Replace("\"", "\\\"").Replace("\n", "\\n")}\"";

        [GeneratedRegex(@"uint32 (\d+)")]
        private static partial Regex Number();
    }
}
