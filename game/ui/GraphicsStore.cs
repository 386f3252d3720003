namespace Tarvello.Scriptables;

/// <summary>Names of the pictures that are looked up by id.</summary>
public sealed class GraphicsStore
{
    public List<string> Researches { get; set; } = [];
    public List<string> Items { get; set; } = [];
    public List<string> Quests { get; set; } = [];

    /// <summary>All pictures of content/pictures.json whose names tell their kind, such as "research 12".</summary>
    public static GraphicsStore FromPictures() => new()
    {
        Researches = Named("research "),
        Items = Named("item "),
        Quests = Named("quest "),
    };

    public static string? GetByName(string name, List<string>? sprites)
    {
        if (sprites == null)
            return null;
        if (sprites.Contains(name))
            return name;
        Log.Warning("Didn't found sprite by name: " + name);
        return null;
    }

    private static List<string> Named(string kind) =>
        [.. PictureStore.Current.Ids.Where(id => id.StartsWith(kind, StringComparison.Ordinal) && int.TryParse(id.AsSpan(kind.Length), out _))];
}
