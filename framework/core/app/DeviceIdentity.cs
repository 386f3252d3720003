namespace OrrisKit;

/// <summary>The name by which the servers know this installation. It lies outside the preferences, so that clearing those does not change it.</summary>
internal static class DeviceIdentity
{
    private static readonly string Id = Guid.NewGuid().ToString("N");

    public static string Get() => Id;
}
