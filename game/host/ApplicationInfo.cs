/*
 * Holds the version and the identity built from it, each worked out once at type initialization.
 */
using System.Reflection;

namespace Tarvello;

/// <summary>How the game names itself to its servers.</summary>
public static class ApplicationInfo
{
    public const string BundleId = "com.tarvello.game";

    /// <summary>
    /// Cuts build metadata: 1.4.0+ab12 gives 1.4.0. Must stand above Identity, whose initializer
    /// reads it.
    /// </summary>
    public static string Version { get; } = typeof(ApplicationInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion.Split('+')[0];

    internal static ApplicationIdentity Identity { get; } = new(Version, typeof(ApplicationInfo).Module.ModuleVersionId.ToString("N"), BundleId);
}
