/*
 * Shows a ladder with five groups of faces, sorted by how far each player digs above or below
 * one's own floor. Enabling the bar and both mine events lead to Refresh, which downloads the
 * ranking. The answer goes whole to SetupRakings, and each slot picks its own players from it. All
 * slots share one window, which opens on a tap.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The shaft beside the field: who digs above the player, beside him and below him.</summary>
public sealed class MineSocialBarBeahviour : Component
{
    public const float Width = 88;
    private const float Height = 724;

    private static readonly SKColor Wood = SKColor.Parse("#A86F50");
    private static readonly SKColor Rung = SKColor.Parse("#7E4F40");

    /// <summary>
    /// One for all slots, so a tap on another group refills it. Create does not put it into the
    /// bar's own tree.
    /// </summary>
    internal readonly MineMiniSocialWindowBehaviour _miniWindow = new();

    /// <summary>From the top: far above, above, here, below, far below.</summary>
    internal readonly MineSocialSlotBehaviour[] _slots;

    /// <summary>
    /// Offsets from the player's floor, both ends included. They join without gap or overlap, so
    /// each player falls into exactly one slot: from floor 10, floor 13 is in the middle one and
    /// floor 14 in the next. Change one end and its neighbour has to follow.
    /// </summary>
    public MineSocialBarBeahviour() => _slots =
    [
        new(_miniWindow, null, -6), new(_miniWindow, -5, -2), new(_miniWindow, -1, 3, showMyAvatarHere: true), new(_miniWindow, 4, 8), new(_miniWindow, 9, null),
    ];

    public SceneObject Create()
    {
        var bar = new SceneObject("Social Bar", new Panel(new PanelStyle
        {
            Fill = SKColor.Parse("#12081E").WithAlpha(0xC0), Corners = 28, Border = SKColor.Parse("#7A4A5C").WithAlpha(0xC0), BorderWidth = 2,
        }), this)
        {
            new SceneObject("Ladder", new Drawing(static (painter, bounds) => painter.Cached("Ladder of the shaft", bounds, DrawLadder)) { CatchesPointer = false }).Fill(14, 12, 14, 12),
        }.Size(Width, Height);
        // The order in the array is the order from the top. The offsets come to -8, -162, -308,
        // -464 and -618.
        for (var i = 0; i < _slots.Length; i++)
            bar.Add(_slots[i].Create($"Floors {i + 1}").At(Anchor.Top, 0, -(i * 154) - (i < 2 ? 8 : i == 2 ? 0 : 2)));
        return bar;
    }

    internal static void DrawLadder(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Rung };
        // A rung is 8 high, so this limit keeps the last one inside: a height of 100 gives rungs
        // at 14, 47 and 80.
        for (var y = 14f; y < size.Height - 8; y += 33)
            canvas.DrawRoundRect(4, y, size.Width - 8, 8, 2, 2, paint);
        // The posts come after the rungs, so that they lie over them.
        paint.Color = Wood;
        foreach (var x in new[] { size.Width * 0.1f, size.Width * 0.77f })
            canvas.DrawRoundRect(x, 0, 8, size.Height, 4, 4, paint);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnMineRefresh, Refresh);
        // Others go on digging while the player stays on his floor.
        Listen(EventManager.OnMineStatRefresh, Refresh);
        // The events only tell of later changes, so the first filling has to be asked for here.
        Refresh();
    }

    private void Refresh() => GameManager.Backend.HellMine.DownloadMiniSocialRanking(SetupRakings);

    private void SetupRakings(List<SafeUser> users)
    {
        // The answer may arrive after the bar is gone, and its slots must not be touched then.
        if (IsDestroyed)
            return;
        foreach (var slot in _slots)
            slot.Setup(users);
    }
}
