namespace Engine;

/// <summary>A component whose object's size, or its children's places, follow from other sizes.</summary>
internal interface IArranged
{
    SceneObject SceneObject { get; }

    void ArrangeNow();
}

/// <summary>A component that has to act on sizes once they are final.</summary>
internal interface ISettled
{
    void Settle();
}

/// <summary>Arranges texts, rows, columns and grids after the updates of a frame, the innermost first.</summary>
public static class Layout
{
    private const int MostPasses = 16;

    private static readonly HashSet<IArranged> Dirty = [];
    private static readonly HashSet<ISettled> Unsettled = [];

    internal static void Mark(IArranged part) => Dirty.Add(part);

    internal static void Forget(IArranged part) => Dirty.Remove(part);

    internal static void SettleLater(ISettled part) => Unsettled.Add(part);

    /// <summary>Arranges at once what waits; for code that needs sizes in the same frame.</summary>
    public static void Run()
    {
        Arrange();
        if (Unsettled.Count == 0)
            return;
        var parts = Unsettled.ToArray();
        Unsettled.Clear();
        foreach (var part in parts)
            part.Settle();
        Arrange();
    }

    private static void Arrange()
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
