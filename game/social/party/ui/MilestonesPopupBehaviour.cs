/*
 * Shows a guild party's milestones as a scrolling stack of slots above a drawn stand. Create
 * builds the popup once; Setup then takes the milestone list, fills one slot for each entry and
 * ends in PlaceCandles, which picks the slot with candles and sets the padding above the stack.
 * Slots are pooled in _spawned, where position i matches milestone i, and spare ones stay there
 * deactivated. While enabled, guild and party events refresh the active slots, and a new screen
 * size runs PlaceCandles again.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The party's cake: one layer for each score that the guild can reach, the first on top.</summary>
public sealed class MilestonesPopupBehaviour : PopableObject
{
    private const float StandHeight = 156;
    private const float Foot = 24;

    internal readonly SceneObject _parentForSlots = new("Layers", new Column { FitsContent = true, CrossAlign = Align.Center, Spacing = 0 });
    internal readonly List<MilestoneSlotBehaviour> _spawned = [];

    private readonly ScrollView _scroll;
    /// <summary>
    /// The caller's own list, not a copy, so PlaceCandles sees claims made on its milestones since
    /// Setup.
    /// </summary>
    private List<Milestone> _milestones = [];

    private MilestonesPopupBehaviour()
    {
        (IsBottomMenuVisible, TakesPlaceOfWorld, CameraCullingMode) = (false, true, CameraCullingMode.Nothing);
        _scroll = new ScrollView
        {
            Content = new SceneObject("Cake", new Column { FitsContent = true, CrossAlign = Align.Center })
            {
                _parentForSlots,
                new SceneObject("Stand", new Drawing(static (painter, bounds) => painter.Cached("Cake stand", bounds, DrawStand)) { CatchesPointer = false }).Size(704, StandHeight),
            },
        };
    }

    public static SceneObject Create()
    {
        var popup = new MilestonesPopupBehaviour();
        return Look.Place("Party Rewards", popup, "PARTY_REWARDS_HEADER", PartyPlace.CreateStage(),
            new SceneObject("List", popup._scroll, new Mask(), new HitArea()).Fill(-16, 0, -16, -16));
    }

    public override void Setup(object? parameter)
    {
        // Null or a parameter of another type gives an empty list: no slot is active and only the
        // stand shows.
        _milestones = parameter as List<Milestone> ?? [];
        foreach (var slot in _spawned)
            slot.SceneObject.Deactivate();
        for (var i = 0; i < _milestones.Count; i++)
        {
            // The pool grows by one at most in each pass, so i never gets beyond its end. With 3
            // slots and 5 milestones, passes 3 and 4 each add one; if 2 milestones come next,
            // slots 2 to 4 stay deactivated.
            if (i == _spawned.Count)
            {
                var slot = new MilestoneSlotBehaviour(i);
                _spawned.Add(slot);
                _parentForSlots.Add(slot.Create());
            }

            _spawned[i].Setup(_milestones[i]);
            _spawned[i].SceneObject.Activate();
        }

        PlaceCandles();
        _scroll.Offset = default;
    }

    internal void PlaceCandles()
    {
        // The first unclaimed milestone in list order. When all are claimed this is -1, which
        // matches no slot, so every candle goes out.
        var top = _milestones.FindIndex(static milestone => !milestone.IsClaimed);
        foreach (var (index, slot) in _spawned.Index())
            slot.ShowCandles(index == top);
        // A cake that is lower than the screen stands on the ground.
        var height = StandHeight + Foot + _spawned.Where(static slot => slot.SceneObject.IsActiveSelf).Sum(static slot => slot.Box.Size.Y);
        // Fills the room left over the cake, and keeps at least 8 when it must scroll. Layers of
        // 500 in all make a height of 680: a view of 1000 gets 320 on top, one of 600 gets 8.
        _scroll.Content!.Get<Column>()!.Padding = new Padding(0, Math.Max(8, _scroll.Box.Height - height), 0, Foot);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGuildRefreshed, Refresh);
        Listen(EventManager.OnGuildPartyRefreshed, Refresh);
        Listen(Screen.SizeChanged, PlaceCandles);
        // The day turns while somebody looks: this cake is no more.
        Listen(EventManager.GuildPartyChanged, () => GameMaster.PopupManager.Hide(PopAbleType.Milestones));
    }

    private void Refresh()
    {
        foreach (var slot in _spawned)
        {
            // A spare slot still holds the milestone of an earlier Setup, so it is passed over.
            if (slot.SceneObject.IsActiveSelf)
                slot.Refresh();
        }
    }

    private static void DrawStand(SKCanvas canvas, SKSize size)
    {
        var middle = size.Width / 2;
        using var paint = new SKPaint { IsAntialias = true, Shader = Shades.Down(24, 140, "#F4ECFF", "#B8A4E8") };
        using (var outline = new SKPathBuilder())
        {
            outline.MoveTo(middle - 52, 30);
            outline.CubicTo(new SKPoint(middle - 34, 80), new SKPoint(middle - 48, 110), new SKPoint(middle - 96, 130));
            outline.LineTo(middle + 96, 130);
            // Mirrors the first curve around the middle, with its points in reverse order; change
            // both together or the stem leans.
            outline.CubicTo(new SKPoint(middle + 48, 110), new SKPoint(middle + 34, 80), new SKPoint(middle + 52, 30));
            outline.Close();
            using var stem = outline.Detach();
            canvas.DrawPath(stem, paint);
        }

        // The darker ovals come after the stem to cover its ends, and before the light ones, which
        // sit higher and leave a dark rim below: 12 units at the plate (40 against 28), 8 at the
        // foot (155 against 147).
        using var edge = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#8C74CC") };
        canvas.DrawOval(middle, 138, 116, 17, edge);
        canvas.DrawOval(middle, 18, size.Width / 2, 22, edge);
        using var top = new SKPaint { IsAntialias = true, Shader = Shades.Down(-14, 28, "#D8C8FF", "#F8F2FF") };
        canvas.DrawOval(middle, 8, size.Width / 2, 20, top);
        canvas.DrawOval(middle, 132, 116, 15, top);
    }
}
