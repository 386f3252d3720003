/*
 * Draws the guild's progress as a string of lights with a mark for each milestone. The progress, a
 * share of at most 1, sets the width of the mask _lit, so the lit picture is uncovered rather than
 * stretched. OnEnable jumps to the present share, and OnUpdate then eases _shown towards a new
 * one. Refresh, called on enabling and on both party events, places the marks by their score and
 * lets each GuildPartyMilestoneBehaviour dress itself as claimed or not.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>The string of lights is the bar: it is lit as far as the guild has come, and each mark hangs from it at its share.</summary>
public sealed class GuildPartyMilestonesBarBehaviour : Component
{
    private const float Width = 640;

    internal readonly List<GuildPartyMilestoneBehaviour> _milestones = [];

    private readonly SceneObject _lit = new SceneObject("Lit", new Mask())
    {
        new SceneObject("Lights", new Picture("things/party/lights-on") { CatchesPointer = false }).Size(655, 46).At(Anchor.TopLeft, -7),
    };
    private readonly SceneObject _marks = new SceneObject("Marks").Fill();
    /// <summary>
    /// The share that is lit now. It trails behind Goals.Progress while the lights are catching up.
    /// </summary>
    private float _shown;

    private static NewGuildPartyMilestones Goals => GameManager.Backend.GuildParty.GuildMilestones;

    internal SceneObject Create() => new SceneObject("Lights", this)
    {
        new SceneObject("Dark", new Picture("things/party/lights-off") { CatchesPointer = false }).Size(643, 35).At(Anchor.TopLeft, -1),
        _marks,
        _lit.Size(0, 60).At(Anchor.TopLeft, 0, 0),
    }.Size(Width, 150);

    public void Refresh()
    {
        var goals = Goals.GetAll();
        // Runs over the longer of the two lists, so marks left from a longer set of goals are
        // hidden. They are kept for reuse.
        for (var i = 0; i < Math.Max(goals.Count, _milestones.Count); i++)
        {
            if (i == _milestones.Count)
            {
                var mark = new GuildPartyMilestoneBehaviour();
                _milestones.Add(mark);
                _marks.Add(mark.Create());
            }

            _milestones[i].SceneObject.SetActive(i < goals.Count);
            if (i >= goals.Count)
                continue;
            // The mark's middle sits at its share of the bar: 250 of 1000 points give 640 * 0.25 =
            // 160, less half the mark's width of 72, so its left edge is at 124.
            _milestones[i].SceneObject.At(Anchor.TopLeft, (Width * (float)(goals[i].RequiredScore / Goals.MaxScore)) - (GuildPartyMilestoneBehaviour.Width / 2), -6);
            _milestones[i].Setup(goals[i]);
        }
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnGuildPartyTotalScoreRefreshed, Refresh);
        Listen(EventManager.OnGuildPartyRefreshed, Refresh);
        _shown = Math.Min(1, Goals.Progress);
        Light();
        Refresh();
    }

    /// <summary>One bulb after another.</summary>
    protected override void OnUpdate()
    {
        var goal = Math.Min(1, Goals.Progress);
        if (_shown == goal)
            return;
        // Covers a part of the gap that grows with the frame time: at 1/60 s it is a tenth, so 0.2
        // on the way to 0.7 becomes 0.25. Math.Min keeps a frame longer than 1/6 s from
        // overshooting. Below 0.001 it snaps to the goal, so that the comparison above becomes
        // equal and the work stops.
        _shown = Math.Abs(goal - _shown) < 0.001f ? goal : _shown + ((goal - _shown) * Math.Min(1, 6 * Time.UnscaledDelta));
        Light();
    }

    private void Light() => _lit.Box.Size = new System.Numerics.Vector2(Width * _shown, 60);
}

/// <summary>A lantern with what waits at that score.</summary>
public sealed class GuildPartyMilestoneBehaviour : Component
{
    public const float Width = 72;

    private static readonly PanelStyle Dark = new() { Fill = SKColor.Parse("#2A1C6C").WithAlpha(0xE0), Corners = 18, Border = SKColor.Parse("#5B45AE"), BorderWidth = 3 };
    private static readonly PanelStyle Lit = new()
    {
        Fill = SKColor.Parse("#FFE9A8"), FillBottom = SKColor.Parse("#FFB648"), Corners = 18, Border = SKColor.Parse("#FFF4CC"), BorderWidth = 3,
        Glow = SKColor.Parse("#FFC050").WithAlpha(0xB0), GlowSize = 16,
    };

    internal readonly StandingPicture _itemIcon = new() { CatchesPointer = false };
    internal readonly Label _amount = new("", Look.BadgeText with { Size = 16 }) { FitsWidth = true };
    internal readonly Label _reqAmount = new("", Look.Heading with { Size = 18, Align = TextAlign.Center, Outline = 4 });
    internal readonly SwitchBehaviour _isClaimed = new();

    private readonly Panel _paper = new(Dark) { CatchesPointer = false };
    private readonly Panel _tag = new(Look.GreenBadge) { CatchesPointer = false };

    internal SceneObject Create() => new SceneObject("Mark", this)
    {
        new SceneObject("String", new Panel(SKColor.Parse("#6A58B8")) { CatchesPointer = false }).Size(3, 38).At(Anchor.Top, 0, 4),
        new SceneObject("Paper", _paper, _isClaimed)
        {
            new SceneObject("Item", _itemIcon).Fill(13, 10, 13, 14),
            new SceneObject("Amount", _tag, new Row { FitsContent = true, Padding = new Padding(9, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", _amount),
            }.Size(0, 22).At(Anchor.BottomRight, 2, -6),
        }.Size(Width, 70).At(Anchor.Top, 0, -34),
        new SceneObject("Score", _reqAmount).Size(Width, 26).At(Anchor.Top, 0, -110),
    }.Size(Width, 140);

    public void Setup(GuildMilestone milestone)
    {
        _itemIcon.Id = milestone.Item?.Graphic ?? "";
        _amount.Text = milestone.Item?.Amount.ToString(System.Globalization.CultureInfo.InvariantCulture) ?? "";
        // Without an item the amount is empty, and the tag would be left as a bare green patch.
        _tag.SceneObject.SetActive(_amount.Text.Length > 0);
        _reqAmount.Text = StringFormat.FormatCurrency(milestone.RequiredScore);
        _isClaimed.SetValue(milestone.IsClaimed, false);
        _paper.Style = milestone.IsClaimed ? Lit : Dark;
        _itemIcon.Color = milestone.IsClaimed ? SKColors.White : SKColors.White.WithAlpha(0xC0);
        _reqAmount.Color = milestone.IsClaimed ? Look.Gold : Look.Lilac;
    }
}
