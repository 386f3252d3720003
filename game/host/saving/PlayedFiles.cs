namespace Tarvello;

/// <summary>The player's files belong to one running game: two would write over each other's saves.</summary>
internal sealed class PlayedFiles : IDisposable
{
    /// <summary>What systems say of a file that another process holds: Windows, Linux and macOS.</summary>
    private static readonly int[] Held = [unchecked((int)0x80070020), 11, 35];

    private readonly FileStream _mark;

    /// <exception cref="FilesInUseException">Another game plays with them.</exception>
    /// <exception cref="IOException">Nothing can be written there. It says so in words for the player.</exception>
    public PlayedFiles(string? folder)
    {
        try
        {
            if (folder != null)
                DataFolder.Path = folder;
            folder = DataFolder.Path;
            _mark = new FileStream(Path.Combine(folder, "playing"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault) when (Held.Contains(fault.HResult))
        {
            throw new FilesInUseException(folder!, fault);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"Tarvello can't keep its files in {folder ?? "your own folder"}. Start it with --data and another folder.", fault);
        }
    }

    public void Dispose() => _mark.Dispose();
}

/// <summary>Its message is for the terminal, where somebody may want a second game on purpose.</summary>
internal sealed class FilesInUseException(string folder, Exception fault)
    : IOException($"Tarvello is already open with the files in {folder}. For a second game name another folder with --data.", fault)
{
    public string Folder => folder;
}
