using SkiaSharp;

namespace Tarvello;

/// <summary>Stands above the rows of a list and scrolls away with them.</summary>
internal sealed record RankingHead(SceneObject Picture, float Height);

/// <summary>A place that nobody has taken yet. Where nothing is known of the places, it is only earth.</summary>
internal sealed record FreePlace(int Rank)
{
    private const int RowsInSight = 6;

    /// <summary>A short ranking shows how much room there is.</summary>
    /// <param name="onBlocks">How many of the best stand above the rows.</param>
    public static IEnumerable<FreePlace> After(int taken, int onBlocks)
    {
        // On an empty first block the sun sleeps.
        taken = Math.Max(1, taken);
        return Enumerable.Range(taken + 1, Math.Max(0, RowsInSight + Math.Min(taken, onBlocks) - taken)).Select(static rank => new FreePlace(rank));
    }

    public static IEnumerable<FreePlace> Earth() => Enumerable.Repeat(new FreePlace(0), RowsInSight);
}

/// <summary>Lets a list's cell show the head, or a free place, in place of a row, each in its layer of the ground.</summary>
internal sealed class HeadPlace : Component, IListCell
{
    private const float Ring = 56;

    private readonly Stratum _layer = new();
    private readonly SceneObject _head = new SceneObject("Head").Fill().Hidden();
    private readonly SceneObject _free;
    private readonly SceneObject _row;
    private readonly Label _rank = new("", Look.Heading with { Size = 27, Outline = 3.5f, Align = TextAlign.Center, Color = SKColor.Parse("#E6D6F6") });
    private bool _hasGround;

    private HeadPlace(SceneObject row)
    {
        _row = row;
        _free = new SceneObject("Free")
        {
            new SceneObject("Rank", _rank).FillLeft(82, 14),
            new SceneObject("Nobody", new Drawing(static (painter, bounds) => painter.Cached("Free place", bounds, DrawRing)) { CatchesPointer = false })
                .Size(Ring + 4, Ring + 4).At(Anchor.Left, 96, -3),
        }.Fill().Hidden();
    }

    /// <param name="slot">Fills the row.</param>
    /// <param name="hasGround">Rankings go down into the earth; other lists have a place of their own behind them.</param>
    public static SceneObject Around(SceneObject row, Component slot, bool hasGround = true)
    {
        var place = new HeadPlace(row) { _hasGround = hasGround };
        return new SceneObject("Place", slot, place) { place._layer.Object, row.Fill(), place._free, place._head };
    }

    public void ScrollCellIndex(int index, object data)
    {
        var (head, free) = (data as RankingHead, data as FreePlace);
        _row.SetActive(head == null && free == null);
        _free.SetActive(free is { Rank: > 0 });
        _rank.Text = free == null ? "" : $"{free.Rank}.";
        _head.SetActive(head != null);
        _layer.Object.SetActive(head == null && _hasGround);
        if (head == null)
        {
            // Above the menu it lies alone, in no list.
            var entries = SceneObject.GetInParents<VirtualList>()?.Items;
            _layer.Show(index - 1, RankingPieces.IsOwn(data), entries != null && index > 0 && RankingPieces.IsOwn(entries[index - 1]), isLoose: entries == null);
        }
        else if (head.Picture.Parent != _head)
        {
            _head.Add(head.Picture.Fill());
        }
    }

    private static void DrawRing(SKCanvas canvas, SKSize size)
    {
        using var dashes = SKPathEffect.CreateDash([8, 5.5f], 0);
        using var ring = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f, Color = SKColor.Parse("#E0C4E4").WithAlpha(0x98), PathEffect = dashes };
        canvas.DrawCircle(size.Width / 2, size.Height / 2, Ring / 2, ring);
    }
}
