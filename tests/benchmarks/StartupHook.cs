using System.Runtime.Loader;
using Tarvello.Benchmarks;

/// <summary>The runtime calls this, by this name, inside the published game before its first line. So the game is measured from within, and holds nothing of the measurements.</summary>
internal static class StartupHook
{
    public static void Initialize()
    {
        Environment.SetEnvironmentVariable(PublishedGame.Hooks, null);
        // The game brings along its own parts. All others lie beside this one.
        var folder = Path.GetDirectoryName(typeof(StartupHook).Assembly.Location)!;
        AssemblyLoadContext.Default.Resolving += (context, name) =>
            Path.Combine(folder, name.Name + ".dll") is var file && File.Exists(file) ? context.LoadFromAssemblyPath(file) : null;
        PublishedGame.Measure(Environment.GetCommandLineArgs()[1..]);
        Environment.Exit(Environment.ExitCode);
    }
}
