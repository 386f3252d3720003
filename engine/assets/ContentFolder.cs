namespace Engine;

/// <summary>The folder of what authors write. It lies beside a published program, and at the top of the project while the game is being made.</summary>
public static class ContentFolder
{
    private static string? _path;

    public static string Path
    {
        get => _path ??= Find(AppContext.BaseDirectory);
        set => _path = value;
    }

    /// <summary>Somebody has copied the program without what belongs to it, or opened it within its archive.</summary>
    public static bool IsMissing => !System.IO.File.Exists(File("pictures.json"));

    public static string File(string name) => System.IO.Path.Combine(Path, name);

    private static string Find(string start)
    {
        for (var folder = new DirectoryInfo(start); folder is not null; folder = folder.Parent)
        {
            // An application for macOS keeps it among its resources.
            foreach (var content in new[] { System.IO.Path.Combine(folder.FullName, "content"), System.IO.Path.Combine(folder.FullName, "Resources", "content") })
            {
                if (System.IO.File.Exists(System.IO.Path.Combine(content, "pictures.json")))
                    return content;
            }
        }
        EngineLog.Error($"No folder content with a pictures.json in {start} or above it: publish the program with its content, or run it from the project's folder");
        return System.IO.Path.Combine(start, "content");
    }
}
