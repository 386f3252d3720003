using System.Runtime.CompilerServices;
using Engine;

/// <summary>The player's own files are not for tests: each run has a folder that goes with it.</summary>
internal static class OwnDataFolder
{
    [ModuleInitializer]
    internal static void Use()
    {
        DataFolder.Path = Directory.CreateTempSubdirectory("tarvello").FullName;
        AppDomain.CurrentDomain.ProcessExit += static (_, _) =>
        {
            Preferences.Current.Dispose();
            Directory.Delete(DataFolder.Path, recursive: true);
        };
    }
}
