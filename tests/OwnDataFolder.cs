using System.Globalization;
using System.Runtime.CompilerServices;
using Engine;

/// <summary>The player's own files are not for tests: each run has a folder that goes with it. It speaks English on every computer.</summary>
internal static class OwnDataFolder
{
    [ModuleInitializer]
    internal static void Use()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        DataFolder.Path = Directory.CreateTempSubdirectory("tarvello").FullName;
        AppDomain.CurrentDomain.ProcessExit += static (_, _) =>
        {
            Preferences.Current.Dispose();
            Directory.Delete(DataFolder.Path, recursive: true);
        };
    }
}
