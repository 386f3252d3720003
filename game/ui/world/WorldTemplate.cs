using Engine;

namespace Tarvello;

/// <summary>Builds the world of an eon: the landscape behind, its inhabitants before it.</summary>
internal static class WorldTemplate
{
    private static readonly Lazy<Dictionary<string, Landscape>> Landscapes = new(static () =>
        new SharedContent(SharedContent.FindFolder()).List<Landscape>("landscapes").ToDictionary(static landscape => landscape.Eon));

    public static IReadOnlyCollection<string> Eons => Landscapes.Value.Keys;

    /// <summary>The world behind everything. Its creatures come with the player's researches.</summary>
    public static SceneObject Create(string eon)
    {
        var (world, creatures) = Build(eon);
        world.Name = "World";
        world.Add(new Canvas { OverridesSorting = true, Order = -1000 });
        world.Add(new WorldCamera());
        world.Add(new CameraBehaviour());
        world.Add(new AnimalsBehaviour { _animals = creatures });
        return world;
    }

    /// <summary>The same world as a part of a screen, with everything that can live in it.</summary>
    public static SceneObject CreateScenery(string eon) => Build(eon).World;

    private static (SceneObject World, AnimalsBehaviour.Specie[] Creatures) Build(string eon)
    {
        var landscape = Landscapes.Value[eon];
        var clouds = new CloudsBehaviour();
        var world = new SceneObject("Scenery", clouds)
        {
            new SceneObject("Landscape", new Drawing((painter, bounds) => painter.Cached((nameof(Landscape), eon), bounds, (canvas, size) => LandscapeArtist.Draw(canvas, size, landscape)))).Fill(),
            clouds._particleSystem,
        };
        var creatures = new List<AnimalsBehaviour.Specie>();
        foreach (var thing in landscape.Things)
        {
            var made = new SceneObject(thing.Picture, new Picture(thing.Picture) { CatchesPointer = false }, new Inhabiting(thing))
                .Size(thing.Size, thing.Size).At(Anchor.Top, thing.X, -thing.Y + thing.Size).PivotAt(0.5f, 0);
            (thing.Picture == "cloud" ? clouds._particleSystem : world).Add(made);
            if (thing.Research > 0)
                creatures.Add(new(thing.Research, made));
        }

        return (world.Fill(), [.. creatures]);
    }
}
