using Engine;

namespace Tarvello;

/// <summary>Builds the world of an eon: the landscape behind, its inhabitants before it.</summary>
internal static class WorldTemplate
{
    private static readonly Lazy<Dictionary<string, Landscape>> Landscapes = new(static () =>
        new SharedContent(SharedContent.FindFolder()).List<Landscape>("landscapes").ToDictionary(static landscape => landscape.Eon));

    public static IReadOnlyCollection<string> Eons => Landscapes.Value.Keys;

    /// <summary>The world behind everything.</summary>
    public static SceneObject Create(string eon)
    {
        var world = CreateScenery(eon);
        world.Add(new Canvas { OverridesSorting = true, Order = -1000 });
        return world;
    }

    /// <summary>The same world as a part of a screen.</summary>
    public static SceneObject CreateScenery(string eon)
    {
        var landscape = Landscapes.Value[eon];
        var world = new SceneObject("World")
        {
            new SceneObject("Landscape", new Drawing((painter, bounds) => painter.Cached((nameof(Landscape), eon), bounds, (canvas, size) => LandscapeArtist.Draw(canvas, size, landscape)))).Fill(),
        };
        foreach (var thing in landscape.Things)
        {
            var picture = new Picture(thing.Picture) { CatchesPointer = false };
            world.Add(new SceneObject(thing.Picture, picture, new Inhabiting(thing)).Size(thing.Size, thing.Size).At(Anchor.Top, thing.X, -thing.Y + thing.Size).PivotAt(0.5f, 0));
        }

        return world.Fill();
    }
}
