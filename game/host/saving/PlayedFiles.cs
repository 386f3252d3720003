namespace Tarvello;

/// <summary>The player's files belong to one running game: two would write over each other's saves.</summary>
internal sealed class PlayedFiles : IDisposable
{
    /// <summary>What systems say of a file that another process holds: Windows, Linux and macOS.</summary>
    private static readonly int[] Held = [unchecked((int)0x80070020), 11, 35];

    private readonly FileStream _mark;

    /// <exception cref="IOException">Another game plays with them, or nothing can be written there. It says so in words for the player.</exception>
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
            throw new IOException($"Tarvello already runs with the files in {folder}. Go on there, or start this game with --data and another folder.", fault);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"Tarvello can't keep its files in {folder ?? "your own folder"}. Start it with --data and another folder.", fault);
        }
    }

    public void Dispose() => _mark.Dispose();
}
