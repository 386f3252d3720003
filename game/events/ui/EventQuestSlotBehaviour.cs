/*
 * Shows one quest of an event as a list cell, small or, for a claimable quest in first place,
 * large. ScrollCellIndex takes the quest and the size, then Place arranges the elements and Setup
 * fills them in. Setup also runs on each progress refresh while the cell is enabled, but Place
 * doesn't, so the size chosen at binding stays until the cell is bound again. The cell's height
 * comes from HeightOf, whose isLarge has to agree with that choice.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A quest of an event, in the event's own scene. The first one that can be claimed has the whole width for it.</summary>
public sealed class EventQuestSlotBehaviour : Component, IListCell
{
    /// <summary>
    /// Both heights are for the shortest requirement: up to two parts in a small cell, one in a
    /// large. With three parts, HeightOf gives 146 + 24 = 170 or 262 + 48 = 310.
    /// </summary>
    public const float Height = 146;
    public const float ReadyHeight = 262;

    private const float Line = 24;
    private const float SceneWidth = 250;
    private const float Corners = 20;
    private const float Drift = 8;
    private const double SecondsOfDrift = 6;

    /// <summary>Conditions come in colours for light paper.</summary>
    private static readonly (string Met, string Unmet) OnNight = ("#A8F5C2", "#F4E6FF");

    private static readonly PanelStyle Card = Look.Card with { Fill = SKColor.Parse("#4A3394"), FillBottom = SKColor.Parse("#42298A"), Corners = Corners };
    private static readonly PanelStyle Frame = new() { Corners = Corners, Border = SKColor.Parse("#6B52BC"), BorderWidth = 2 };
    private static readonly PanelStyle ReadyFrame = new() { Corners = Corners, Border = Look.Gold, BorderWidth = 3 };
    private static readonly PanelStyle Dark = new() { Fill = Look.Night.WithAlpha(0), FillBottom = SKColor.Parse("#33208A") };

    internal readonly Label _eventName = new("", Look.Heading with { Outline = 4, Shadow = 2 });
    internal readonly Label _requirement = new("", Look.Body with { Size = 19, MaxLines = 0, Place = TextPlace.Top });
    internal readonly Label _progressTxt = new("", Look.Heading with { Size = 18.5f, Outline = 2 });
    internal readonly Bar _progressBar = new(Look.GreenBar);
    internal readonly ButtonLoader _claimButton;
    internal readonly Picture _eventIcon = new() { KeepsAspect = false, CatchesPointer = false };

    private readonly RewardLine _reward = new(42, Look.Amount with { Size = 22, Outline = 2 }, "x");
    private readonly Panel _frame = new(Frame) { CatchesPointer = false };
    private readonly SceneObject _scene;
    private readonly SceneObject _fade;
    private readonly SceneObject _dark;
    private readonly SceneObject _rewardPlace;
    private readonly SceneObject _claimPlace;
    private EventQuest? _quest;
    private bool _isLarge;
    private Pace _pace = new(15);

    private EventQuestSlotBehaviour()
    {
        _claimButton = new ButtonLoader("", ButtonColor.Green, OnClickClaim) { OverrideSound = AudioManagerBehaviour.PlayRewardClip };
        _scene = new SceneObject("Scene", _eventIcon);
        // The gradient is the same in every slot, so it is cached under the class name instead of
        // one key per quest.
        _fade = new SceneObject("Fade", new Drawing(static (painter, bounds) => painter.Cached(nameof(EventQuestSlotBehaviour), bounds, DrawFade)) { CatchesPointer = false });
        _dark = new SceneObject("Dark", new Panel(Dark) { CatchesPointer = false }).Fill(0, 70, 0, 0);
        _rewardPlace = _reward.In("Reward");
        _claimPlace = new SceneObject("Claim", _claimButton);
    }

    public static SceneObject Create()
    {
        var slot = new EventQuestSlotBehaviour();
        return new SceneObject("Event Quest", slot, new Panel(Card))
        {
            new SceneObject("Window", new Mask { Corners = Corners }) { slot._scene, slot._fade, slot._dark }.Fill(),
            new SceneObject("Event", slot._eventName),
            new SceneObject("Requirement", slot._requirement),
            new SceneObject("Progress", slot._progressBar),
            new SceneObject("Units", slot._progressTxt),
            slot._rewardPlace, slot._claimPlace,
            new SceneObject("Frame", slot._frame).Fill(),
        };
    }

    /// <summary>Each thing that the quest asks for has a line of its own.</summary>
    public static float HeightOf(EventQuest quest, bool isLarge) => (isLarge ? ReadyHeight : Height) + (Math.Max(0, quest.Requirement.NumberOfParts - (isLarge ? 1 : 2)) * Line);

    public void ScrollCellIndex(int index, object data)
    {
        _quest = data as EventQuest;
        // Large implies that there is a quest, and Place relies on this when it reads the
        // requirement without a null check.
        _isLarge = index == 0 && _quest?.IsAbleToBeClaimed() == true;
        Place();
        Setup();
    }

    public void Setup()
    {
        // Without a quest or its event nothing is filled in. This also covers a refresh that
        // arrives before the cell has been bound.
        if (_quest is not { Event: { } owner } quest)
            return;
        var isReady = quest.IsAbleToBeClaimed();
        SceneObject.Name = _eventName.Text = owner.Name;
        // The requirement's text carries its colours inside it, so they are exchanged in the
        // finished string. A change of those colour codes at their source has to be repeated here.
        _requirement.Text = quest.Requirement.ToString().TrimEnd()
            .Replace("#113031FF", OnNight.Met, StringComparison.Ordinal).Replace("#79212BFF", OnNight.Unmet, StringComparison.Ordinal);
        _reward.SetupReward(quest.Reward is { } reward ? Reward.FromRewardModel(reward.Data) : null);
        _progressBar.Fraction = quest.Requirement.GetProgress();
        _progressTxt.Text = GameManager.Language.Get("QUEST_PROGRESS", CharacterPopupBehaviour.NumberText(quest.Requirement.Value), CharacterPopupBehaviour.NumberText(quest.Requirement.ReqValue));
        _progressTxt.Color = isReady ? Look.Good : SKColors.White;
        _eventIcon.Id = owner.GetIcon();
        _frame.Style = isReady ? ReadyFrame : Frame;
        _claimButton.IsEnabled = isReady;
        _claimButton.UpdateText(GameManager.Language.Get(isReady ? "BUTTON_CLAIM_REWARD" : "EVENT_QUEST_NOT_YET"), true);
    }

    /// <summary>
    /// Changes nothing on the cell itself; the button and bar follow when a progress refresh calls
    /// Setup.
    /// </summary>
    public void OnClickClaim() => _quest?.Claim();

    protected override void OnEnable() => Listen(EventManager.OnEventsProgressesRefreshed, Setup);

    protected override void OnUpdate()
    {
        // Only the large scene drifts, up to 8 to either side in a 6 second cycle. The height set
        // by Place is kept, as only X is replaced.
        if (_isLarge && _pace.IsDue())
            _scene.Box.Position = _scene.Box.Position with { X = Drift * MathF.Sin((float)(Time.UnscaledNow / SecondsOfDrift % 1 * Math.Tau)) };
    }

    private static void DrawFade(SKCanvas canvas, SKSize size)
    {
        // Starts from the card's own colour at alpha 0, so only the opacity changes along the way
        // and the scene runs into the card without a foreign tint.
        using var fade = SKShader.CreateLinearGradient(default, new SKPoint(size.Width, 0), [Card.Fill.WithAlpha(0), Card.Fill], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade };
        canvas.DrawRect(SKRect.Create(size), paint);
    }

    private void Place()
    {
        _fade.SetActive(!_isLarge);
        _dark.SetActive(_isLarge);
        var (name, requirement, bar, units) = (_eventName.SceneObject, _requirement.SceneObject, _progressBar.SceneObject, _progressTxt.SceneObject);
        _eventName.Style = _eventName.Style with { Size = _isLarge ? 29 : 21 };
        _requirement.Style = _requirement.Style with { Outline = _isLarge ? 3 : 0 };
        if (_isLarge)
        {
            // Room for the parts after the first. Three parts give 48: the requirement becomes 74
            // high and ends at 148, and the name moves up to 150, just above it.
            var more = Math.Max(0, _quest!.Requirement.NumberOfParts - 1) * Line;
            // Reaches 12 past both sides of the window, more than the drift of 8, so the moving
            // picture shows no gap. The mask cuts off the rest.
            _scene.FillTop(430, -70, -12, -12);
            name.FillBottom(40, 102 + more, 24, 250);
            requirement.FillBottom(26 + more, 74, 24, 250);
            bar.Size(300, 22).At(Anchor.BottomLeft, 24, 36);
            units.Size(110, 30).At(Anchor.BottomLeft, 338, 32);
            // The scale is reset because the same cell may have been small before, with its reward
            // shrunk.
            _rewardPlace.Size(214, 46).At(Anchor.BottomRight, -22, 82).Box.Scale = System.Numerics.Vector2.One;
            _claimPlace.Size(214, 64).At(Anchor.BottomRight, -22, 12);
            return;
        }

        _scene.Size(SceneWidth, 152).At(Anchor.Left);
        // Runs from 141 to 251, one unit past the scene's edge at 250, so that edge stays covered.
        _fade.Size(110, 0).At(Anchor.Left, SceneWidth - 109);
        (_fade.Box.AnchorMin, _fade.Box.AnchorMax) = (new(0, 0), new(0, 1));
        name.Size(220, 32).At(Anchor.BottomLeft, 20, 10);
        requirement.Fill(258, 16, 172, 62);
        bar.FillBottom(16, 42, 258, 180);
        units.FillBottom(26, 11, 258, 180);
        // Two things are a little smaller, and stay on the card.
        var scale = _quest?.Reward?.Items is { Count: > 1 } ? 0.84f : 1;
        // Dividing the size by the scale keeps the place it takes the same: at 0.84 the line is
        // about 171 wide inside and still covers 144 on the card.
        _rewardPlace.Size(144 / scale, 46 / scale).At(Anchor.TopRight, -14, -18).Box.Scale = new System.Numerics.Vector2(scale);
        _claimPlace.Size(144, 50).At(Anchor.BottomRight, -14, 14);
    }
}
