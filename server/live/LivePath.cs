namespace Tarvello.Server.Live;

internal static class LivePath
{
    private const int MostParts = 16;
    private const int LongestKey = 128;

    /// <summary>"Guilds/g1/GuildEmblem" in its parts; the empty path is the whole tree.</summary>
    public static string[] Split(string path)
    {
        var parts = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length > MostParts)
            throw new LiveRefusal("The path is too deep.");
        foreach (var part in parts)
            CheckKey(part);
        return parts;
    }

    /// <summary>A leading dot is kept for marks such as the server's time.</summary>
    public static void CheckKey(string key)
    {
        if (key.Length is 0 or > LongestKey || key[0] == '.' || key.Any(letter => letter == '/' || char.IsControl(letter) || char.IsSurrogate(letter)))
            throw new LiveRefusal("A key is empty, too long or holds a forbidden character.");
    }
}
