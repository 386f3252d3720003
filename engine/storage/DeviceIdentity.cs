namespace Engine;

/// <summary>
/// A random name for this device, under which the server knows the player. It lies beside the preferences, since who deletes all of
/// them is still the same device, and in them too: a damaged disk must not cost the account.
/// </summary>
public static class DeviceIdentity
{
    private const string Key = "device";

    private static readonly Lock Gate = new();

    /// <summary>Every call to the server asks for it, whatever happens to the file meanwhile.</summary>
    private static readonly PerGame<string?> Found = new();

    public static string Get() => Found.Value ??= Get(DataFolder.Path, Preferences.Current);

    internal static string Get(string folder, Preferences preferences)
    {
        var file = Path.Combine(folder, "device");
        lock (Gate)
        {
            var device = Parse(preferences.Get(Key));
            if (Read(file) is { } known && !IsDamaged(known, device))
            {
                // A full disk keeps nobody from playing.
                if (device != known)
                    EngineLog.Shield("The identity could not be kept twice", () => preferences.Set(Key, known));
                return known;
            }

            if (device != null)
                EngineLog.Warning($"{file} gives no identity any more, so it gets the one that the preferences have kept");
            device ??= Guid.NewGuid().ToString("N");
            EngineLog.Shield("The identity could not be kept twice", () => preferences.Set(Key, device));
            Write(file, device);
            return device;
        }
    }

    /// <summary>
    /// One changed digit would make somebody else of him, and the preferences know when theirs was damaged. An altogether different identity
    /// was put there on purpose.
    /// </summary>
    private static bool IsDamaged(string known, string? kept) =>
        kept != null && known != kept && known.Zip(kept).Count(static digits => digits.First == digits.Second) > known.Length / 2;

    private static string? Read(string file)
    {
        try
        {
            return File.Exists(file) ? Parse(File.ReadAllText(file)) : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{file} can't be read: {fault.Message}");
            return null;
        }
    }

    /// <summary>What keeps the file, such as another program, keeps nobody from playing: the preferences have the identity too.</summary>
    private static void Write(string file, string device)
    {
        try
        {
            using (var written = new FileStream(file + ".new", FileMode.Create))
            {
                written.Write(System.Text.Encoding.ASCII.GetBytes(device));
                written.Flush(flushToDisk: true);
            }

            File.Move(file + ".new", file, overwrite: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{file} can't be written: {fault.Message}");
        }
    }

    private static string? Parse(string? text) => Guid.TryParse(text, out var device) ? device.ToString("N") : null;
}
