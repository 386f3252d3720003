using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;
using Tarvello.Quests;

namespace Tarvello;

/// <summary>Somebody has a wish: the one who asks sits on a branch before the moon, and the scroll below says what for.</summary>
public sealed class QuestPopupBehaviour : PopableObject
{
    private const float MoonSize = 424;
    private const float ScrollHeight = 432;
    private const float SecondsToLand = 0.35f;
    private const float SecondsToUnroll = 0.4f;
    private const float BranchGives = 8;
    private const double SecondsOfBlink = 0.14;

    private static readonly BarStyle Walnut = Look.GreenBar with
    {
        Track = new PanelStyle { Fill = SKColor.Parse("#E6C99A"), Corners = 10 }, Fill = new PanelStyle { Fill = SKColor.Parse("#B98050"), FillBottom = SKColor.Parse("#8A5230"), Corners = 10 },
    };

    private static readonly BarStyle Green = Walnut with { Fill = Look.GreenBar.Fill with { Corners = 10 } };

    internal readonly QuestSlotBehaviour _slot;
    internal readonly StandingPicture _npcImage = new() { CatchesPointer = false };

    private readonly RewardChips _reward = new(80, ground: Paper.Hollow);
    private readonly Paper _paper = new(isUpright: true);
    private readonly Bar _bar = new(Walnut);
    private readonly SceneObject _figure;
    private readonly SceneObject _perch;
    private readonly SceneObject _scroll;
    private Quest? _quest;
    private bool _isClaimed;
    private double _nextBlink;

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
        _figure = new SceneObject("Figure", _npcImage).Size(330, 360).At(Anchor.Top, 0, -82);
        _scroll = CreateScroll();
        _perch = new SceneObject("Perch")
        {
            Look.Icon("things/quests/branch", 809, "Branch").Size(809, 182).At(Anchor.Top, -35, -358),
            _scroll.Size(600, ScrollHeight).At(Anchor.Top, 0, -562),
            _figure,
        }.Fill();
    }

    public static SceneObject Create()
    {
        var popup = new QuestPopupBehaviour();
        return Look.Popup("Quest", popup, Look.Shade(0xD0), new SceneObject("Night")
        {
            new SceneObject("Sun") { new Rays(SKColor.Parse("#FFE3A8").WithAlpha(0x80), 18).Create().Size(1500, 1500).At(Anchor.Center) }.Size(10, 10).At(Anchor.Top, 0, -207),
            Look.Icon("things/quests/moon", MoonSize, "Moon").At(Anchor.Top),
            popup._perch,
        }.Size(720, 562 + ScrollHeight).At(Anchor.Center, 0, 24));
    }

    /// <param name="parameter">The quest.</param>
    public override void Setup(object? parameter)
    {
        _isClaimed = false;
        _quest = parameter as Quest;
        _slot.SetQuest(_quest);
        _bar.Style = _quest?.IsDone == true ? Green : Walnut;
        _npcImage.Id = _quest?.Npc?.NpcSprite ?? "";
        _quest?.MarkAsSeen();
        _nextBlink = Time.UnscaledNow + 2;
    }

    public override void Show()
    {
        base.Show();
        Arrive();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        Blink();
        if (_isClaimed || _quest?.IsClaimed != true)
            return;
        _isClaimed = true;
        OnClickExitButton();
    }

    /// <summary>The figure lands, the branch gives way a little, and the scroll falls open.</summary>
    private void Arrive()
    {
        AudioManagerBehaviour.PlayNpcCloudSwitch();
        Run(SecondsToLand, at =>
        {
            _figure.Box.Position = _figure.Box.Position with { Y = -82 + ((1 - at) * (1 - at) * 260) };
            _perch.Box.OffsetMax = _perch.Box.OffsetMin = new Vector2(0, 0);
        }, () => Run(SecondsToUnroll, at =>
            _perch.Box.OffsetMax = _perch.Box.OffsetMin = new Vector2(0, -BranchGives * MathF.Sin(at * MathF.PI) * (1 - (at * 0.3f)))));
        _paper.Open = 0;
        var writing = _scroll.Find("Writing")!;
        writing.Get<CanvasGroup>()!.Alpha = 0;
        Run(SecondsToUnroll, at =>
        {
            _paper.Open = at;
            writing.Get<CanvasGroup>()!.Alpha = Math.Clamp((at - 0.6f) / 0.4f, 0, 1);
        }, delay: SecondsToLand, start: AudioManagerBehaviour.PlayPage);
    }

    private void Run(float seconds, Action<float> move, Action? then = null, float delay = 0, Action? start = null) =>
        new TweenFloat(move, 0, 1) { Creator = this, Time = seconds, Delay = delay, AnimationCurve = Curves.EaseOut, UnscaledTime = true, OnFinished = then }.Play();

    private void Blink()
    {
        if (Time.UnscaledNow < _nextBlink || _quest?.Npc is not { NpcSprite: var open })
            return;
        var isShut = _npcImage.Id != open;
        var shut = open + "-blink";
        if (!isShut && !PictureStore.Current.Has(shut))
            return;
        _npcImage.Id = isShut ? open : shut;
        _nextBlink = Time.UnscaledNow + (isShut ? 3 + (3 * Random.Shared.NextDouble()) : SecondsOfBlink);
    }

    private SceneObject CreateScroll() => new SceneObject("Scroll", _paper, _slot)
    {
        new SceneObject("Writing", new CanvasGroup())
        {
            new SceneObject("Name", _slot._nameLabel).FillTop(46, 56, 60, 60),
            new SceneObject("Description", _slot._descriptionLabel).FillTop(66, 106, 66, 66),
            new SceneObject("Condition", _slot._requairementsLabel).FillTop(28, 190, 64, 160),
            new SceneObject("Units", _slot._progressLabel).Size(120, 28).At(Anchor.TopRight, -64, -190),
            new SceneObject("Progress", _bar, _slot._progressBar).FillTop(20, 226, 64, 64),
            _reward.In("Reward").Size(262, 80).At(Anchor.BottomLeft, 60, 76),
            new SceneObject("Claim", _slot._buttonClaim).Size(196, 78).At(Anchor.BottomRight, -62, 76),
        }.Fill(),
        Look.CloseButton(this).At(Anchor.TopRight, -12, 8),
    };
}
