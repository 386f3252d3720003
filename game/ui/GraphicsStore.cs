namespace Tarvello.Scriptables;

/// <summary>Names of the pictures that are looked up by id.</summary>
public sealed class GraphicsStore
{
    public List<string> Researches { get; set; } = [];
    public List<string> Items { get; set; } = [];
    public List<string> Quests { get; set; } = [];

    public static string? GetByName(string name, List<string>? sprites)
    {
        if (sprites == null)
            return null;
        if (sprites.Contains(name))
            return name;
        Log.Warning("Didn't found sprite by name: " + name);
        return null;
    }
}
