/*
 * Shows a list of rewards on shelves: the first in a wide niche, the others two to a row beneath
 * it. Create builds the dialog with an empty scroll view; each Setup then makes whatever slots are
 * lacking, sizes the content, and fills, places and lights the slots in list order. Slots are kept
 * between calls and hidden when there are fewer rewards, so index 0 is the niche for good.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>What the best guilds of a season win, as it will stand in their members' cabinets.</summary>
public sealed class RankingRewardsPopupBehaviour : PopableObject
{
    private const float NicheHeight = 394;
    private const float ShelfHeight = 196;
    private const float BetweenLamps = 0.12f;

    internal readonly ScrollView _verticalScroll = new() { Content = new SceneObject("Shelves") };

    private readonly List<RankingRewardSlotBehaviour> _slots = [];
    private List<RankingReward> _rewards = [];

    private RankingRewardsPopupBehaviour() => DontConceal = true;

    public static SceneObject Create()
    {
        var popup = new RankingRewardsPopupBehaviour();
        var dialog = Look.Dialog("Season Rewards", popup, "RANKING_REWARDS_HEADER", 884,
            new SceneObject("List", popup._verticalScroll, new Mask { Corners = Corners.Bottom(26) }, new HitArea()).Fill());
        popup._window!.Get<Panel>()!.Style = Look.Window with { Border = Look.Gold, BorderWidth = 3, Fill = SKColor.Parse("#3A2878"), FillBottom = SKColor.Parse("#1F1550") };
        popup._window.Find("Content")!.Fill(3, 82, 3, 3);
        return dialog;
    }

    public override void Setup(object? parameter)
    {
        // Anything but a list of rewards counts as an empty one, which hides all slots.
        _rewards = parameter as List<RankingReward> ?? [];
        while (_slots.Count < _rewards.Count)
        {
            var slot = new RankingRewardSlotBehaviour(isBest: _slots.Count == 0);
            _slots.Add(slot);
            _verticalScroll.Content!.Add(slot.Create());
        }

        // The niche counts as a row: 1 reward gives 1 row, 2 or 3 give 2, 4 gives 3. With 4 the
        // content is 394 + 2 × 196 = 786 high.
        var rows = (_rewards.Count + 2) / 2;
        _verticalScroll.Content!.Box.Size = new System.Numerics.Vector2(0, NicheHeight + ((rows - 1) * ShelfHeight));
        for (var i = 0; i < _slots.Count; i++)
        {
            _slots[i].SceneObject.SetActive(i < _rewards.Count);
            _slots[i].Setup(i < _rewards.Count ? _rewards[i] : null);
            Place(_slots[i].SceneObject, i);
            // The later in the list, the sooner it lights: of three rewards the last waits 0.12
            // seconds and the first 0.36.
            _slots[i].LightUp(BetweenLamps * (_rewards.Count - i));
        }

        _verticalScroll.Offset = default;
    }

    /// <summary>The first one has the niche, all others stand in pairs.</summary>
    private static void Place(SceneObject slot, int index)
    {
        // Whole-number division puts two neighbours on one height: indexes 1 and 2 at 394, 3 and 4
        // at 394 + 196 = 590.
        slot.FillTop(index == 0 ? NicheHeight : ShelfHeight, index == 0 ? 0 : NicheHeight + ((index - 1) / 2 * ShelfHeight));
        if (index == 0)
            return;
        // Odd indexes take the left half, even ones the right. Only the horizontal anchors change,
        // so the height set by FillTop stays.
        var left = (index - 1) % 2 * 0.5f;
        (slot.Box.AnchorMin, slot.Box.AnchorMax) = (slot.Box.AnchorMin with { X = left }, slot.Box.AnchorMax with { X = left + 0.5f });
    }
}
