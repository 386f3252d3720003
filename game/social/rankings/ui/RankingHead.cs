namespace Tarvello;

/// <summary>Stands above the rows of a list and scrolls away with them.</summary>
internal sealed record RankingHead(SceneObject Picture, float Height);

/// <summary>Lets a list's cell show the head in place of a row.</summary>
internal sealed class HeadPlace(SceneObject row) : Component, IListCell
{
    private readonly SceneObject _head = new SceneObject("Head").Fill(-16, 0, -16, 0).Hidden();

    /// <param name="slot">Fills the row.</param>
    public static SceneObject Around(SceneObject row, Component slot)
    {
        var place = new HeadPlace(row);
        return new SceneObject("Place", slot, place) { row.Fill(), place._head };
    }

    public void ScrollCellIndex(int index, object data)
    {
        var head = data as RankingHead;
        row.SetActive(head == null);
        _head.SetActive(head != null);
        if (head != null && head.Picture.Parent != _head)
            _head.Add(head.Picture.Fill());
    }
}
