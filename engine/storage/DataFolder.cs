namespace Engine;

/// <summary>Where this player's own files lie.</summary>
public static class DataFolder
{
    private static string? _path;

    /// <summary>The folder exists when it is asked for. Set it before anything is stored to play from another place.</summary>
    public static string Path
    {
        get => _path ??= Directory.CreateDirectory(OfPlatform()).FullName;
        set => _path = Directory.CreateDirectory(value).FullName;
    }

    private static string OfPlatform()
    {
        var users = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return System.IO.Path.Combine(users.Length > 0 ? users : AppContext.BaseDirectory, GameName.Current);
    }
}
