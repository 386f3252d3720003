namespace Tarvello;

/// <summary>The player's own row above the menu, while his place is out of sight.</summary>
/// <param name="row">A cell like those of the list.</param>
/// <param name="foot">What lies below both.</param>
internal sealed class OwnPlace(VirtualList list, SceneObject row, float foot = 0)
{
    /// <summary>At its upper edge, through which the layer above is seen.</summary>
    private const float Wave = 12;

    private ScrollView? _scroll;
    private float _inset;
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

    /// <summary>The list ends where it begins, or what lies below could not be read.</summary>
    private void Follow()
    {
        var isShown = _index != int.MaxValue && !IsInSight();
        Object.SetActive(isShown);
        var inset = foot + (isShown ? Stratum.Height - Wave : 0);
        if (inset == _inset)
            return;
        _inset = inset;
        list.SceneObject.Fill(0, 0, 0, inset);
    }

    private bool IsInSight()
    {
        if (!list.Cells.TryGetValue(_index, out var cell))
            return false;
        var top = -cell.Box.Position.Y - ((1 - cell.Box.Pivot.Y) * Stratum.Height) - _scroll!.Offset.Y;
        return top > -Stratum.Height / 2 && top < list.Box.Height + _inset - foot - (Stratum.Height / 2);
    }
}
