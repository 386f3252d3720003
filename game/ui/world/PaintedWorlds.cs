using System.Numerics;
using Newtonsoft.Json;

namespace Tarvello;

/// <summary>The lists of the painted worlds, read once each.</summary>
internal static class PaintedWorlds
{
    private static readonly string[] Names =
    [
        "archean", "proterozoic", "cambrian", "ordovician", "silurian", "devonian", "carboniferous", "permian", "triassic", "jurassic",
        "cretaceous", "paleogene", "neogene", "pleistocene", "holocene",
    ];

    private static readonly Dictionary<string, WorldThing[]> Lists = [];

    /// <summary>Where something small can lie on the land, beside the hero: from the middle of the world and from its top.</summary>
    private static readonly Vector2[] Spots = [new(-292, 574), new(-246, 575), new(-200, 574), new(232, 574), new(268, 575), new(304, 574)];

    /// <summary>The beach reaches further down.</summary>
    private static readonly Vector2[] SpotsOnBeach = [new(-292, 578), new(-246, 588), new(-200, 598), new(232, 598), new(268, 592), new(304, 582)];

    /// <summary>An iceberg drifts before the left end of the shore.</summary>
    private static readonly Vector2[] SpotsOnIce = [new(-208, 575), new(-156, 574), new(232, 574), new(268, 575), new(304, 574)];

    public static string NameOf(AgeType eon) => Names[(int)eon - 1];

    public static Vector2[] SpotsOf(string world) => world switch { "devonian" => SpotsOnBeach, "pleistocene" => SpotsOnIce, _ => Spots };

    /// <summary>Ends when the world that the player stands in can be drawn at once, as it is before anybody lives there.</summary>
    public static Task PreloadAsync(AgeType eon) => Task.WhenAll(PicturesOf(eon).Select(static picture => PictureStore.Current.PreloadAsync([picture.Id], picture.Size)));

    /// <summary>What was fetched ahead goes after a while, unless somebody asks for it.</summary>
    public static void Keep(AgeType eon)
    {
        foreach (var (id, size) in PicturesOf(eon))
            _ = PictureStore.Current.Get(id, size);
    }

    public static WorldThing[] ThingsOf(string world)
    {
        lock (Lists)
        {
            if (Lists.TryGetValue(world, out var things))
                return things;
            var file = ContentFolder.File($"art/worlds/{world}/world.json");
            try
            {
                return Lists[world] = JsonConvert.DeserializeObject<WorldThing[]>(File.ReadAllText(file)) ?? [];
            }
            catch (Exception fault) when (fault is IOException or JsonException)
            {
                Log.Error($"The world {world} can't be shown: {file}: {fault.Message}");
                return Lists[world] = [];
            }
        }
    }

    /// <summary>What a research brings, in this world or in one before it: the being of its family, otherwise somebody else who moves.</summary>
    public static (string World, WorldThing Thing)? FindBeing(int research, Family family, string world) =>
        Names.Take(Array.IndexOf(Names, world) + 1).Reverse().SelectMany(name => ThingsOf(name).Where(thing => thing.Research == research).OrderBy(thing => thing.RankIn(family))
            .Select(thing => ((string, WorldThing)?)(name, thing))).FirstOrDefault();

    private static IEnumerable<(string Id, float Size)> PicturesOf(AgeType eon)
    {
        var world = NameOf(eon);
        var scale = WorldPlace.In(Screen.Size, Screen.FreeWidth).Scale * Screen.PixelScale;
        return ThingsOf(world).Where(static thing => WorldLife.Empty.CountOf(thing) > 0).Select(thing => ($"worlds/{world}/{thing.Picture}", Math.Max(thing.Width, thing.Height) * scale))
            .Append(($"worlds/{world}/back", WorldPlace.Width * scale)).Append(($"worlds/{world}/front", WorldPlace.Width * scale));
    }
}
