/*
 * Shows one reward of a ranking as a lit thing on a shelf, with a plate naming the places that win
 * it. Create builds the scene once, Setup fills it and may be called again with another reward or
 * with null, and LightUp darkens the light and fades it in after a delay. The choice between
 * golden niche and lamp is made in the constructor and stays, so a slot cannot change from one to
 * the other.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>What can be won on one place, or on several.</summary>
public sealed class RankingRewardSlotBehaviour : Component
{
    private const string SINGLE_PLACE_FORMAT = "#{0}";
    private const string MULTI_PLACE_FORMAT = "#{0}-{1}";
    private const float Board = 34;

    /// <summary>
    /// In order of place: index 0 is the first, 1 the second, 2 the third.
    /// </summary>
    private static readonly ControlLook[] Plates = [Look.Orange, Silver("#F0ECFF", "#A8A0D0"), Silver("#E8A070", "#B86A40")];
    private static readonly PanelStyle Shelf = new()
    {
        Fill = SKColor.Parse("#7C62D8"), FillBottom = SKColor.Parse("#5A42B0"), LowerEdge = SKColor.Parse("#241858"), LowerEdgeHeight = 14,
    };

    internal readonly Label _rewardedPositionsLabel = new("", Look.Heading with { Size = 23, Outline = 4, Align = TextAlign.Center });

    private readonly StandingPicture _rewardBehaviour = new() { CatchesPointer = false };
    private readonly CanvasGroup _light = new() { BlocksRaycasts = false };
    private readonly Panel _plate = new(Look.Purple.Normal) { CatchesPointer = false };
    private readonly bool _isBest;
    /// <summary>
    /// Read by the button at the moment of the click, so it follows the latest Setup. While it is
    /// null, a click does nothing.
    /// </summary>
    private RankingReward? _rankingReward;

    /// <param name="isBest">It stands in the golden niche.</param>
    public RankingRewardSlotBehaviour(bool isBest) => _isBest = isBest;

    internal SceneObject Create() => new("Reward", new HitArea(), new Button(() => _rankingReward?.Reward.GetItems()?.FirstOrDefault()?.ShowPopup()) { PressedScale = 1 }, this)
    {
        // The light stops at the height of the board, so that it shines above the shelf and not
        // across it.
        new SceneObject("Light", _light,
            _isBest ? new Drawing(static (painter, bounds) => painter.Cached("Golden niche", bounds, TrophyPlace.DrawNiche)) { CatchesPointer = false } : Lamp.Light())
            .Fill(_isBest ? 120 : 46, 4, _isBest ? 120 : 46, Board),
        new SceneObject("Thing", _rewardBehaviour).Size(_isBest ? 212 : 116, _isBest ? 212 : 126).At(Anchor.Bottom, 0, Board + (_isBest ? 40 : 6)),
        new SceneObject("Board", new Panel(Shelf) { CatchesPointer = false }).FillBottom(Board),
        new SceneObject("Plate", _plate) { new SceneObject("Places", _rewardedPositionsLabel).Fill(6, 2, 6, 6) }.Size(116, 44).At(Anchor.Bottom, 0, 2),
    };

    public void Setup(RankingReward? rankingReward)
    {
        _rankingReward = rankingReward;
        _rewardedPositionsLabel.Text = rankingReward == null ? ""
            : rankingReward.IsSinglePlacedReward ? string.Format(System.Globalization.CultureInfo.InvariantCulture, SINGLE_PLACE_FORMAT, rankingReward.FirstPlace)
            : string.Format(System.Globalization.CultureInfo.InvariantCulture, MULTI_PLACE_FORMAT, rankingReward.FirstPlace, rankingReward.LastPlace);
        // Only the first item of a reward is pictured, the same one whose popup the button opens.
        // No reward, no items or an empty list all give an empty id.
        _rewardBehaviour.Id = rankingReward?.Reward.GetItems()?.FirstOrDefault()?.Graphic ?? "";
        // Only a reward for a single place from 1 to 3 gets a metal plate: place 2 takes
        // Plates[1]. Place 4, or a range such as 1 to 3, is purple.
        _plate.Style = (rankingReward is { IsSinglePlacedReward: true, FirstPlace: >= 1 and <= 3 } ? Plates[rankingReward.FirstPlace - 1] : Look.Purple).Normal;
    }

    /// <summary>From the last place to the first.</summary>
    internal void LightUp(float delay)
    {
        // Dark at once, not after the delay, so the slot waits unlit for its turn.
        _light.Alpha = 0;
        RoutineInvoker.RunAfterSeconds(delay, () =>
        {
            // The popup may be gone before the delay is over, and a destroyed slot must not start
            // a fade.
            if (!IsDestroyed)
                this.Fade(_light, true);
        });
    }

    private static ControlLook Silver(string light, string dark) =>
        new(Look.Orange.Normal with { Fill = SKColor.Parse(light), FillBottom = SKColor.Parse(dark), LowerEdge = SKColor.Parse("#4A3A70") });
}
