namespace Tarvello;

/// <summary>Who of an eon is seen when a run ends, by the names in its painted world; the best known come first.</summary>
internal sealed class EonCast
{
    public static IReadOnlyList<EonCast> All { get; } = GameContent.List<EonCast>("big_bang");

    public AgeType Eon { get; set; }

    /// <summary>They hold on while the world falls.</summary>
    public List<string> Holding { get; set; } = [];

    public List<string> Swimming { get; set; } = [];

    public List<string> Flying { get; set; } = [];

    /// <summary>They come so close that the window's edge cuts them.</summary>
    public List<string> Near { get; set; } = [];

    public string World => PaintedWorlds.NameOf(Eon);

    public static EonCast? Of(AgeType eon) => All.FirstOrDefault(cast => cast.Eon == eon);

    /// <summary>Those of them that live in this run.</summary>
    public IEnumerable<WorldThing> Alive(IEnumerable<string> names, WorldLife life) => names
        .Select(name => Array.Find(PaintedWorlds.ThingsOf(World), thing => thing.Picture == name && life.CountOf(thing) > 0)).OfType<WorldThing>();
}
