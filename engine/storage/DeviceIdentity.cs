namespace Engine;

/// <summary>A random name for this device. It lies beside the preferences, not in them: who deletes all preferences is still the same device.</summary>
public static class DeviceIdentity
{
    private static readonly Lock Gate = new();

    public static string Get() => Get(DataFolder.Path);

    internal static string Get(string folder)
    {
        var file = Path.Combine(folder, "device");
        lock (Gate)
        {
            if (File.Exists(file))
            {
                if (Guid.TryParse(File.ReadAllText(file), out var known))
                    return known.ToString("N");
                EngineLog.Warning($"{file} holds no device identifier any more, so this device gets a new one");
            }
            var made = Guid.NewGuid().ToString("N");
            File.WriteAllText(file + ".new", made);
            File.Move(file + ".new", file, overwrite: true);
            return made;
        }
    }
}
