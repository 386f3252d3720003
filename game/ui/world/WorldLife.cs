namespace Tarvello;

/// <summary>Who lives in a world: so many of each family, and what was researched.</summary>
internal sealed record WorldLife(Func<int, int> Owned, Func<int, bool> IsResearched)
{
    /// <summary>Members that join for each so many owned.</summary>
    private const int OwnedForOneMore = 12;

    /// <summary>The player's own.</summary>
    public static readonly WorldLife OfPlayer = new(
        static family => GameManager.IncomeObjects.GetById(family)?.Amount ?? 0,
        static research => GameManager.Researches.GetById(research) is { IsCompleted: true });

    /// <summary>All that can live there, for pictures of worlds.</summary>
    public static readonly WorldLife Full = new(static _ => 1000, static _ => true);

    /// <summary>Before anybody lives.</summary>
    public static readonly WorldLife Empty = new(static _ => 0, static _ => false);

    /// <summary>How an eon begins.</summary>
    public static readonly WorldLife Young = new(static _ => 5, static _ => false);

    public int CountOf(WorldThing thing)
    {
        if (thing.Research > 0 && !IsResearched(thing.Research))
            return 0;
        if (thing.Family == 0)
            return thing.Count[0];
        var owned = Owned(thing.Family);
        return owned == 0 ? 0 : Math.Min(thing.Count[1], thing.Count[0] + (owned / OwnedForOneMore));
    }
}
