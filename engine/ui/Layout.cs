namespace Engine;

/// <summary>A component whose object's size, or its children's places, follow from other sizes.</summary>
internal interface IArranged
{
    SceneObject SceneObject { get; }

    void ArrangeNow();
}

/// <summary>Arranges texts, rows, columns and grids after the updates of a frame, the innermost first.</summary>
public static class Layout
{
    private const int MostPasses = 16;

    private static readonly HashSet<IArranged> Dirty = [];

    internal static void Mark(IArranged part) => Dirty.Add(part);

    internal static void Forget(IArranged part) => Dirty.Remove(part);

    /// <summary>Arranges at once what waits; for code that needs sizes in the same frame.</summary>
    public static void Run()
    {
        for (var pass = 0; pass < MostPasses && Dirty.Count > 0; pass++)
        {
            var parts = Dirty.OrderByDescending(static part => part.SceneObject.Depth).ToArray();
            Dirty.Clear();
            foreach (var part in parts)
                part.ArrangeNow();
        }
    }
}
