/*
 * Lays out the avatar shop as a column of painted tables with three mirrors each, and gives each
 * face on sale its mirror. Setup runs on OnGameShopRefreshed, stops a filling still under way and
 * starts ShowAll with the shop's active slots. ShowAll walks through the faces and calls AddTable
 * where mirrors run out; tables once made are kept and filled anew the next time. A face and its
 * mirror share one index, so _mirrors must grow in the order of the tables.
 */
using System.Collections;
using SkiaSharp;

namespace Tarvello;

/// <summary>A mirror for every face that one can buy, three at each table. The first on the list has the star's.</summary>
internal sealed class DressingRoom : Component, IShopPanel
{
    private const int AtTable = 3;
    private const float StarTableHeight = 382;
    private const float TableHeight = 306;

    /// <summary>From the edge on which the mirrors stand down to the next table.</summary>
    private const float Front = 94;
    private const float BoardHeight = 15;

    /// <summary>The star stands in the middle, the next ones beside it.</summary>
    private static readonly int[] AroundStar = [1, 0, 2];

    /// <summary>What lies about between the mirrors.</summary>
    private static readonly string[] Things = ["lipstick", "red rose", "perfume", "top hat", "hair ribbon", "ring"];

    private readonly SceneObject _tables = new("Mirrors", new Column { FitsContent = true, CrossAlign = Align.Stretch });
    /// <summary>
    /// In the order of the faces, not of the places on the table. It grows by whole tables, so its
    /// count stays a multiple of AtTable.
    /// </summary>
    private readonly List<Mirror> _mirrors = [];
    private Routine? _routine;

    /// <summary>
    /// The room is a component of the very column that it fills, so the tables added later become
    /// children of the returned object.
    /// </summary>
    public static SceneObject Create()
    {
        var room = new DressingRoom();
        room._tables.Add(room);
        return room._tables;
    }

    public void Setup()
    {
        // Two fillings at once would write different lists into the same mirrors.
        _routine?.Stop();
        if (GameManager.Shops.GetShopOfType(GameShopType.Avatars) is { } shop)
            _routine = StartRoutine(ShowAll(shop.ActiveSlots));
    }

    protected override void OnEnable() => Listen(EventManager.OnGameShopRefreshed, Setup);

    /// <summary>One table a frame, so that the shop opens at once.</summary>
    private IEnumerator ShowAll(List<GameShopSlot> faces)
    {
        // Mirrors left from a longer list are emptied: with 4 faces and 6 mirrors, those at 4 and
        // 5.
        foreach (var mirror in _mirrors.Skip(faces.Count))
            mirror.Show(null);
        foreach (var (index, face) in faces.Index())
        {
            if (index % AtTable == 0)
            {
                if (index > 0)
                    yield return null;
                // Asking at the start of a table is enough, as mirrors come three at a time: index
                // 3 with 3 mirrors adds table 1, and indices 4 and 5 then find theirs.
                if (index >= _mirrors.Count)
                    AddTable(index / AtTable);
            }

            _mirrors[index].Show(face);
        }
    }

    private void AddTable(int table)
    {
        var isStars = table == 0;
        var height = isStars ? StarTableHeight : TableHeight;
        var made = new SceneObject("Table", new Drawing((painter, bounds) => painter.Cached((nameof(DressingRoom), isStars), bounds, DrawTable)) { CatchesPointer = false }).Size(0, height);
        var mirrors = new Mirror[AtTable];
        for (var i = 0; i < AtTable; i++)
        {
            mirrors[i] = new Mirror(isStars && i == 0);
            // At the star's table the mirrors 0, 1, 2 get the offsets 0, -246, 246; at the others
            // -238, 0, 238, from left to right.
            var place = isStars ? AroundStar[i] : i;
            made.Add(mirrors[i].Create().At(Anchor.Bottom, (place - 1) * (isStars ? 246 : 238)).Hidden());
        }

        // Two things a table, halfway between the mirrors, and the list starts again after its
        // end: table 1 takes 0 and 1, table 3 takes 4 and 5, table 4 takes 0 and 1 again.
        for (var i = 0; i < 2 && !isStars; i++)
            made.Add(Look.Icon(Things[((2 * (table - 1)) + i) % Things.Length], 52, "Thing").At(Anchor.Bottom, i == 0 ? -119 : 119, Front - 7));
        _mirrors.AddRange(mirrors);
        _tables.Add(made);
    }

    private static void DrawTable(SKCanvas canvas, SKSize size)
    {
        // The wall reaches down to here: 288 at the star's table, 212 at the others.
        var edge = size.Height - Front;
        using var paint = new SKPaint { Shader = Shades.Down(0, edge, "#4C2C92", "#6A3C9A") };
        canvas.DrawRect(0, 0, size.Width, edge, paint);
        // The bulbs light the wall behind their mirror.
        for (var i = -1; i <= 1; i++)
            Glow.Paint(canvas, new SKPoint((size.Width / 2) + (i * 242), edge - 90), i == 0 && size.Height > TableHeight ? 300 : 200, SKColor.Parse("#FFCC96").WithAlpha(0xB8));
        using var joint = new SKPaint { Color = SKColor.Parse("#2A1460").WithAlpha(0x50), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2) };
        for (var x = (size.Width / 2) - 360; x < size.Width; x += 80)
            canvas.DrawRect(x, 0, 4, edge, joint);
        paint.Shader = Shades.Down(0, 40, "#901C0E50", "#001C0E50");
        canvas.DrawRect(0, 0, size.Width, 40, paint);
        // Painted after wall, glow and joints, so that it covers whatever of them falls below the
        // edge.
        paint.Shader = Shades.Down(edge, size.Height, "#7A3C68", "#5A2A60", "#3E1C56");
        canvas.DrawRect(0, edge, size.Width, Front, paint);
        paint.Shader = Shades.Down(edge, edge + BoardHeight, "#FFE2AC", "#F0C07C", "#C88A50");
        canvas.DrawRoundRect(0, edge, size.Width, BoardHeight, 3, 3, paint);
        paint.Shader = Shades.Down(edge + BoardHeight, edge + BoardHeight + 10, "#70200C38", "#00200C38");
        canvas.DrawRect(0, edge + BoardHeight, size.Width, 10, paint);
    }
}
