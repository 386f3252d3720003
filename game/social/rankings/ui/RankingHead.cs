using SkiaSharp;

namespace Tarvello;

/// <summary>Stands above the rows of a list and scrolls away with them.</summary>
internal sealed record RankingHead(SceneObject Picture, float Height);

/// <summary>A place that nobody has taken yet.</summary>
internal sealed record FreePlace(int Rank)
{
    private const int RowsInSight = 5;

    /// <summary>A short ranking shows how much room there is.</summary>
    /// <param name="onBlocks">How many of the best stand above the rows.</param>
    public static IEnumerable<FreePlace> After(int taken, int onBlocks) =>
        Enumerable.Range(taken + 1, Math.Max(0, RowsInSight + Math.Min(taken, onBlocks) - taken)).Select(static rank => new FreePlace(rank));
}

/// <summary>Lets a list's cell show the head, or a free place, in place of a row.</summary>
internal sealed class HeadPlace : Component, IListCell
{
    private static readonly SKColor Faint = SKColor.Parse("#6A55B8");

    private readonly SceneObject _head = new SceneObject("Head").Fill(-16, 0, -16, 0).Hidden();
    private readonly SceneObject _free;
    private readonly SceneObject _row;
    private readonly Label _rank = new("", Look.Heading with { Size = 27, Align = TextAlign.Center, Color = Look.Lilac });

    private HeadPlace(SceneObject row)
    {
        _row = row;
        _free = new SceneObject("Free", new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0x50), Corners = 22 }) { CatchesPointer = false })
        {
            new SceneObject("Rank", _rank).FillLeft(64, 8),
            new SceneObject("Nobody", new Panel(new PanelStyle { Fill = Look.Night.WithAlpha(0x70), Corners = 32, Border = Faint.WithAlpha(0x90), BorderWidth = 3 }) { CatchesPointer = false }).Size(64, 64).At(Anchor.Left, 78),
        }.Fill().Hidden();
    }

    /// <param name="slot">Fills the row.</param>
    public static SceneObject Around(SceneObject row, Component slot)
    {
        var place = new HeadPlace(row);
        return new SceneObject("Place", slot, place) { row.Fill(), place._free, place._head };
    }

    public void ScrollCellIndex(int index, object data)
    {
        var (head, free) = (data as RankingHead, data as FreePlace);
        _row.SetActive(head == null && free == null);
        _free.SetActive(free != null);
        _rank.Text = free == null ? "" : $"{free.Rank}.";
        _head.SetActive(head != null);
        if (head != null && head.Picture.Parent != _head)
            _head.Add(head.Picture.Fill());
    }
}
