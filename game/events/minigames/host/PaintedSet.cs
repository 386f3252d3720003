using System.Numerics;
using Newtonsoft.Json;

namespace Tarvello;

/// <summary>The painted things of one folder. Each stands where its own zero is: its foot, or its middle.</summary>
internal sealed class PaintedSet(string folder)
{
    public string Folder => folder;

    private Dictionary<string, Entry> Entries => field ??=
        JsonConvert.DeserializeObject<Entry[]>(File.ReadAllText(ContentFolder.File($"art/things/{folder}/things.json")))!.ToDictionary(static entry => entry.Name);

    public bool Has(string thing) => Entries.ContainsKey(thing);

    public SceneObject Create(string thing, float x = 0, float y = 0, float size = 1, bool isMirrored = false, string? name = null)
    {
        var entry = Entries[thing];
        var made = new SceneObject(name ?? thing, new Picture($"things/{folder}/{thing}") { CatchesPointer = false }).Size(entry.Width * size, entry.Height * size);
        made.Box.Pivot = new Vector2(entry.X / entry.Width, 1 - (entry.Y / entry.Height));
        made.Box.Position = new Vector2(x, y);
        made.Box.Scale = new Vector2(isMirrored ? -1 : 1, 1);
        return made;
    }

    /// <summary>Gives another kind of object the size and the zero of a painted thing.</summary>
    public SceneObject Shape(string thing, SceneObject made, float size = 1)
    {
        var entry = Entries[thing];
        made.Size(entry.Width * size, entry.Height * size).At(Anchor.Center);
        made.Box.Pivot = new Vector2(entry.X / entry.Width, 1 - (entry.Y / entry.Height));
        return made;
    }

    private sealed record Entry(string Name, float Width, float Height, float X, float Y);
}

internal static class SceneryExtensions
{
    /// <summary>Puts a point of the object, given in shares of its size, at a place that counts from the middle of its parent.</summary>
    public static SceneObject Stand(this SceneObject thing, float pivotX, float pivotY, float x = 0, float y = 0)
    {
        thing.Box.Pivot = new Vector2(pivotX, pivotY);
        thing.Box.Position = new Vector2(x, y);
        return thing;
    }
}
