namespace Tarvello;

/// <summary>The player's own row at the lower edge, when his place lies beyond all that the list shows.</summary>
internal sealed class OwnPlace
{
    private readonly VirtualList _list;
    private readonly SceneObject _row;
    private object? _entry;

    /// <param name="row">A cell like those of the list.</param>
    public OwnPlace(VirtualList list, SceneObject row)
    {
        (_list, _row) = (list, row);
        Object = new SceneObject("Own Place", new Panel(Look.Menu)) { row.Fill(16, 8, 16, 8) }.FillBottom(RankingPieces.RowHeight + 16).Hidden();
        list.CellsChanged += Refresh;
    }

    public SceneObject Object { get; }

    public void Setup(object? entry)
    {
        _entry = entry;
        Refresh();
        if (entry == null)
            return;
        foreach (var component in _row.Components.ToArray())
            (component as IListCell)?.ScrollCellIndex(0, entry);
    }

    /// <summary>At the end of the list it stands there.</summary>
    private void Refresh() => Object.SetActive(_entry != null && !_list.IsAtEnd);
}
