/*
 * Shows a single quest as a popup. Create builds the scene, Setup takes the quest and fills the
 * slot, and Show starts the arrival: the figure drops, then the perch dips while the paper opens.
 * From then on OnUpdate does the work frame by frame: it lets the figure blink, brings the
 * background to rest once the arrival is over, and leaves the popup when the quest turns out to be
 * claimed. Tweens and waiting times all run on unscaled time.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;
using Tarvello.Quests;

namespace Tarvello;

/// <summary>Somebody has a wish: the one who asks sits on a branch before the moon, and the scroll below says what for.</summary>
public sealed class QuestPopupBehaviour : PopableObject
{
    private const float MoonSize = 424;
    /// <summary>
    /// Both the resting place of the figure and the end of its landing, so the two cannot drift
    /// apart.
    /// </summary>
    private const float FigureTop = 76;
    private const float FigureHeight = 376;
    /// <summary>
    /// The scroll hangs 562 below the top of the frame, whose height is therefore 562 + 432 = 994.
    /// </summary>
    private const float ScrollHeight = 432;
    private const float SecondsToLand = 0.35f;
    private const float SecondsToUnroll = 0.4f;
    private const float BranchGives = 8;
    private const float LandsFrom = 300;
    private const double SecondsOfBlink = 0.14;

    /// <summary>By then all has arrived, and the world behind can stand still.</summary>
    private const double SecondsToRest = 1.2;

    private static readonly BarStyle Walnut = Look.GreenBar with
    {
        Track = new PanelStyle { Fill = SKColor.Parse("#E6C99A"), Corners = 10 }, Fill = new PanelStyle { Fill = SKColor.Parse("#B98050"), FillBottom = SKColor.Parse("#8A5230"), Corners = 10 },
    };

    private static readonly BarStyle Green = Walnut with { Fill = Look.GreenBar.Fill with { Corners = 10 } };

    internal readonly QuestSlotBehaviour _slot;
    internal readonly StandingPicture _npcImage = new() { CatchesPointer = false };

    private readonly RewardChips _reward = new(84);
    private readonly Paper _paper = new(isUpright: true);
    private readonly Bar _bar = new(Walnut);
    private readonly DuskOverWorld _dusk = new();
    private readonly CanvasGroup _writing = new();
    private readonly SceneObject _figure;
    private readonly SceneObject _perch;
    private Quest? _quest;
    /// <summary>
    /// The exit has been asked for. It keeps OnUpdate from asking again in each further frame,
    /// until Setup clears it.
    /// </summary>
    private bool _isClaimed;
    private double _nextBlink;
    private double _restsFrom;

    private QuestPopupBehaviour()
    {
        IsBottomMenuVisible = false;
        _slot = new QuestSlotBehaviour(
            new QuestSlotLook(
                Look.Title with { Size = 36, Color = Paper.Ink, Outline = 0, Shadow = 0 },
                Look.Body with { Size = 22, Color = Paper.Faded, Align = TextAlign.Center, SmallestSize = 14, MaxLines = 3 },
                Look.Body with { Size = 21, SmallestSize = 13, MaxLines = 1 },
                Look.Heading with { Size = 21, Color = Paper.Ink, Align = TextAlign.Right, SmallestSize = 12 },
                Paper.Done,
                Paper.ToDo),
            reward => _reward.SetupReward(reward, false));
        _figure = new SceneObject("Figure", _npcImage).Size(420, FigureHeight).At(Anchor.Top, 0, -FigureTop);
        // Branch, scroll and figure share this parent, so moving it in Arrive carries all three.
        _perch = new SceneObject("Perch")
        {
            Look.Icon("things/quests/branch", 805, "Branch").Size(805, 231).At(Anchor.Top, -37, -358),
            CreateScroll().Size(600, ScrollHeight).At(Anchor.Top, 0, -562),
            _figure,
        }.Fill();
    }

    public static SceneObject Create()
    {
        var popup = new QuestPopupBehaviour();
        // The negative margins stretch the dusk past the popup on all four sides.
        var dusk = new SceneObject("Dusk", popup._dusk, new HitArea()).Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn);
        return Look.Popup("Quest", popup, dusk, new SceneObject("Night")
        {
            new Glow(SKColor.Parse("#FFE8B4").WithAlpha(0xC0)).Create(575).At(Anchor.Top, 0, 575 - 207),
            Look.Icon("things/quests/moon", MoonSize, "Moon").At(Anchor.Top),
            popup._perch,
        }.Size(720, 562 + ScrollHeight).At(Anchor.Center, 0, 24));
    }

    /// <param name="parameter">The quest.</param>
    public override void Setup(object? parameter)
    {
        _isClaimed = false;
        // Anything but a quest counts as none: the slot empties its texts, the figure has no
        // picture, and neither blinking nor closing by itself takes place.
        _quest = parameter as Quest;
        _slot.SetQuest(_quest);
        _bar.Style = _quest?.IsDone == true ? Green : Walnut;
        _npcImage.Id = _quest?.Npc?.NpcSprite ?? "";
        _quest?.MarkAsSeen();
        // Two seconds from now is well after the landing and unrolling, which take 0.75 together.
        _nextBlink = Time.UnscaledNow + 2;
    }

    public override void Show()
    {
        base.Show();
        Arrive();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Undoes the standstill, so that the background is not left frozen when the popup goes
        // away.
        _dusk.Wake();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Blink();
        // Happens once per arrival, as IsStill then holds it back. An alert on screen puts it off
        // to a later frame.
        if (!_dusk.IsStill && Time.UnscaledNow >= _restsFrom && !AlertManager.IsShowing)
            HoldStill();
        // The claim is read from the quest itself, so it does not matter whether it came from the
        // button here or from elsewhere.
        if (_isClaimed || _quest?.IsClaimed != true)
            return;
        _isClaimed = true;
        OnClickExitButton();
    }

    private void HoldStill()
    {
        // The popup is made invisible while the dusk takes its still view, so that it does not
        // appear in it. Its former alpha is kept and put back, since it need not be 1. There must
        // be a canvas group, or this throws.
        var group = CanvasGroup!;
        var alpha = group.Alpha;
        group.Alpha = 0;
        _dusk.StandStill(Box);
        group.Alpha = alpha;
    }

    /// <summary>The figure lands, the branch gives way a little, and the scroll falls open.</summary>
    private void Arrive()
    {
        // The two movements need 0.35 + 0.4 = 0.75 seconds. If they are made longer, this wait has
        // to stay above their sum, or the standstill falls into the movement.
        _restsFrom = Time.UnscaledNow + SecondsToRest;
        AudioManagerBehaviour.PlayNpcCloudSwitch();
        // Closes the paper at once, because it would otherwise lie open until the figure has
        // landed.
        Unroll(0);
        // The height goes from -76 + 300 = 224 down to -76. The unrolling hangs on the end of this
        // tween and so cannot start early.
        Run(SecondsToLand, at => _figure.Box.Position = _figure.Box.Position with { Y = -FigureTop + ((1 - at) * LandsFrom) }, () =>
        {
            AudioManagerBehaviour.PlayPage();
            Run(SecondsToUnroll, at =>
            {
                // The sine is 0 at both ends and 1 halfway, so the perch sinks by 8 and comes back
                // exactly to its place. Setting both offsets alike moves it without changing its
                // size.
                _perch.Box.OffsetMax = _perch.Box.OffsetMin = new Vector2(0, -BranchGives * MathF.Sin(at * MathF.PI));
                Unroll(at);
            });
        });
    }

    private void Unroll(float open)
    {
        _paper.Open = open;
        // The writing stays invisible up to 0.86 and is half visible at 0.93.
        _writing.Alpha = Math.Clamp((open - 0.86f) / 0.14f, 0, 1);
    }

    /// <summary>
    /// Passes an eased value from 0 to 1 to the given movement, and calls what follows when the
    /// tween has finished.
    /// </summary>
    private void Run(float seconds, Action<float> move, Action? then = null) =>
        new TweenFloat(move, 0, 1) { Creator = this, Time = seconds, AnimationCurve = Curves.EaseOut, UnscaledTime = true, OnFinished = then }.Play();

    private void Blink()
    {
        // Without somebody who asks there is nothing to blink. The name in the quest's data stands
        // for the open eyes.
        if (Time.UnscaledNow < _nextBlink || _quest?.Npc is not { NpcSprite: var open })
            return;
        // The picture on show is itself the state; there is no separate flag to keep in step.
        var isShut = _npcImage.Id != open;
        var shut = open + "-blink";
        // A figure without a picture of shut eyes stays as it is. The time is not moved on, so the
        // question is asked again in the next frame.
        if (!isShut && !PictureStore.Current.Has(shut))
            return;
        _npcImage.Id = isShut ? open : shut;
        // Shut eyes last 0.14 seconds, open ones between 3 and 6.
        _nextBlink = Time.UnscaledNow + (isShut ? 3 + (3 * Random.Shared.NextDouble()) : SecondsOfBlink);
    }

    /// <summary>
    /// All that fades with the unrolling lies under the writing. The close button stands outside,
    /// so the popup can be left while the paper is still closed.
    /// </summary>
    private SceneObject CreateScroll() => new SceneObject("Scroll", _paper, _slot)
    {
        new SceneObject("Writing", _writing)
        {
            new SceneObject("Name", _slot._nameLabel).FillTop(46, 56, 60, 60),
            new SceneObject("Description", _slot._descriptionLabel).FillTop(66, 106, 66, 66),
            new SceneObject("Condition", _slot._requairementsLabel).FillTop(28, 190, 64, 160),
            new SceneObject("Units", _slot._progressLabel).Size(120, 28).At(Anchor.TopRight, -64, -190),
            new SceneObject("Progress", _bar, _slot._progressBar).FillTop(20, 226, 64, 64),
            QuestCell.FromLeft(_reward.In("Reward")).Size(262, 84).At(Anchor.BottomLeft, 64, 76),
            new SceneObject("Claim", _slot._buttonClaim).Size(196, 78).At(Anchor.BottomRight, -62, 76),
        }.Fill(),
        Look.CloseButton(this).At(Anchor.TopRight, -12, 8),
    };
}
