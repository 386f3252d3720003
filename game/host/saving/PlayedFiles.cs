namespace Tarvello;

/// <summary>The player's files belong to one running game: two would write over each other's saves.</summary>
internal sealed class PlayedFiles : IDisposable
{
    private readonly FileStream _mark;

    /// <exception cref="IOException">Another game plays with them.</exception>
    public PlayedFiles(string? folder)
    {
        if (folder != null)
            DataFolder.Path = folder;
        try
        {
            _mark = new FileStream(Path.Combine(DataFolder.Path, "playing"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault)
        {
            throw new IOException($"Tarvello already runs with the files in {DataFolder.Path}. Go on there, or start this game with --data and another folder.", fault);
        }
    }

    public void Dispose() => _mark.Dispose();
}
