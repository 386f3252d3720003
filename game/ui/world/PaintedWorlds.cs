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

    public static string NameOf(AgeType eon) => Names[(int)eon - 1];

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
}
