namespace Tarvello;

/// <summary>The player's own row above the menu, while his place is out of sight.</summary>
/// <param name="row">A cell like those of the list.</param>
/// <param name="foot">What lies below both.</param>
internal sealed class OwnPlace(VirtualList list, SceneObject row, float foot = 0)
{
    private ScrollView? _scroll;
    private int _index;

    public SceneObject Object { get; } = new SceneObject("Own Place") { row.Fill() }.FillBottom(Stratum.Height, foot).Hidden();

    /// <summary>After the list has got its entries.</summary>
    /// <param name="entry">None when he has no place.</param>
    public void Setup(object? entry)
    {
        if (_scroll == null)
            (_scroll = list.Get<ScrollView>()!).Scrolled += Follow;
        _index = entry == null ? int.MaxValue : list.Items.ToList().IndexOf(entry);
        foreach (var component in row.Components.ToArray())
        {
            if (entry != null)
                (component as IListCell)?.ScrollCellIndex(0, entry);
        }

        Follow();
    }

    private void Follow() => Object.SetActive(_index != int.MaxValue && !IsInSight());

    private bool IsInSight()
    {
        if (!list.Cells.TryGetValue(_index, out var cell))
            return false;
        var top = -cell.Box.Position.Y - ((1 - cell.Box.Pivot.Y) * Stratum.Height) - _scroll!.Offset.Y;
        return top > -Stratum.Height / 2 && top < list.Box.Height - (Stratum.Height / 2);
    }
}
