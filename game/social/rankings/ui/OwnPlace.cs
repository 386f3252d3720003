namespace Tarvello;

/// <summary>The player's own row at the lower edge, when his place lies beyond all that the list shows.</summary>
/// <param name="row">A cell like those of the list.</param>
/// <param name="foot">What lies below both.</param>
internal sealed class OwnPlace(VirtualList list, SceneObject row, float foot = 0)
{
    private const float Height = RankingPieces.RowHeight + 16;

    public SceneObject Object { get; } = new SceneObject("Own Place", new Panel(Look.Menu)) { row.Fill(16, 8, 16, 8) }.FillBottom(Height, foot).Hidden();

    public void Setup(object? entry)
    {
        Object.SetActive(entry != null);
        list.SceneObject.Fill(0, 0, 0, foot + (entry == null ? 0 : Height));
        if (entry == null)
            return;
        foreach (var component in row.Components.ToArray())
            (component as IListCell)?.ScrollCellIndex(0, entry);
    }
}
