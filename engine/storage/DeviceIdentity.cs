namespace Engine;

/// <summary>
/// A random name for this device, under which the server knows the player. It lies beside the preferences, since who deletes all of
/// them is still the same device, and in them too: a damaged disk must not cost the account.
/// </summary>
public static class DeviceIdentity
{
    private const string Key = "device";

    private static readonly Lock Gate = new();

    public static string Get() => Get(DataFolder.Path, Preferences.Current);

    internal static string Get(string folder, Preferences preferences)
    {
        var file = Path.Combine(folder, "device");
        lock (Gate)
        {
            if (Read(file) is { } known)
            {
                // A full disk keeps nobody from playing.
                if (preferences.Get(Key) != known)
                    EngineLog.Shield("The identity could not be kept twice", () => preferences.Set(Key, known));
                return known;
            }

            var device = Parse(preferences.Get(Key));
            if (device != null)
                EngineLog.Warning($"{file} holds no identity any more, so it gets the one that the preferences have kept");
            device ??= Guid.NewGuid().ToString("N");
            using (var written = new FileStream(file + ".new", FileMode.Create))
            {
                written.Write(System.Text.Encoding.ASCII.GetBytes(device));
                written.Flush(flushToDisk: true);
            }

            File.Move(file + ".new", file, overwrite: true);
            preferences.Set(Key, device);
            return device;
        }
    }

    private static string? Read(string file) => File.Exists(file) ? Parse(File.ReadAllText(file)) : null;

    private static string? Parse(string? text) => Guid.TryParse(text, out var device) ? device.ToString("N") : null;
}
