using SkiaSharp;

namespace Tarvello;

/// <summary>An achievement in the list. The first one that can be claimed has the light to itself.</summary>
internal sealed class AchievementCell : Component, IListCell
{
    public const float Height = 120;
    public const float ReadyHeight = 414;

    /// <summary>What is over and done with steps back.</summary>
    private const float Pale = 0.55f;

    private static readonly PanelStyle Waiting = new() { Fill = SKColor.Parse("#4A3594"), FillBottom = SKColor.Parse("#3A277E"), Corners = 20 };
    private static readonly PanelStyle Ready = Waiting with { Border = Look.Gold, BorderWidth = 3 };
    private static readonly BarStyle Gold = Look.GoldBar with { Track = Look.GoldBar.Track with { Corners = 8 }, Fill = Look.GoldBar.Fill with { Corners = 8 } };
    private static readonly BarStyle LargeGold = Gold with { Track = Gold.Track with { Corners = 13 }, Fill = Gold.Fill with { Corners = 13 } };

    private readonly Panel _card = new(Waiting);
    private readonly CanvasGroup _reward = new();
    private readonly AchievementSlotBehaviour _slot = new(
        Look.Heading with { Size = 24, SmallestSize = 14 },
        Look.Body with { Size = 19, SmallestSize = 13, MaxLines = 1 },
        Look.Heading with { Size = 18, SmallestSize = 12 },
        new RewardLine(36, Look.Amount with { Size = 21, SmallestSize = 13 }),
        new HangingStars((46, 42, 42), (94, 60, 42), (142, 34, 42)));

    private readonly SceneObject _row;
    private AchievementSlotBehaviour? _largeSlot;
    private SceneObject? _stage;

    private AchievementCell() => _row = new SceneObject("Row", _card, _slot)
    {
        _slot._stars.Create().Size(190, 0).At(Anchor.TopLeft),
        new SceneObject("Name", _slot._title).FillTop(30, 11, 190, 168),
        new SceneObject("Condition", _slot._requirement).FillTop(28, 42, 190, 168),
        new SceneObject("Progress", new Bar(Gold), _slot._progressBar).Size(200, 16).At(Anchor.BottomLeft, 190, 20),
        new SceneObject("Units", _slot._progress).Size(130, 26).At(Anchor.BottomLeft, 402, 15),
        new SceneObject("Pale", _reward) { _slot._rewardBehaviour.In("Reward").Fill() }.Size(166, 42).At(Anchor.TopRight, -6, -10),
        new SceneObject("Claim", _slot._claimButton).Size(146, 52).At(Anchor.BottomRight, -16, 10),
    }.Fill();

    public static SceneObject Create()
    {
        var cell = new AchievementCell();
        return new SceneObject("Achievement", cell) { cell._row };
    }

    public void ScrollCellIndex(int index, object data)
    {
        var achievement = (Achievement)data;
        SceneObject.Name = achievement.GetTranslatedName();
        var isReady = achievement.IsAbleToBeClaimed;
        var isLarge = isReady && index == 0;
        _row.SetActive(!isLarge);
        if (isLarge && _stage == null)
            SceneObject.Add(_stage = CreateStage());
        _stage?.SetActive(isLarge);
        if (isLarge)
        {
            _largeSlot!.ScrollCellIndex(index, achievement);
            return;
        }

        _card.Style = isReady ? Ready : Waiting;
        _reward.Alpha = achievement.IsMaxReached ? Pale : 1;
        _slot.ScrollCellIndex(index, achievement);
    }

    public void LetStarDown() => _largeSlot?._stars.LetDown();

    private SceneObject CreateStage()
    {
        _largeSlot = new AchievementSlotBehaviour(
            Look.Title with { Size = 34, Outline = 6 },
            Look.Body with { Size = 21, Align = TextAlign.Center, Outline = 4, MaxLines = 1, SmallestSize = 14 },
            Look.Heading with { Size = 20, Align = TextAlign.Center, Outline = 4, SmallestSize = 13 },
            new RewardLine(48, Look.Amount with { Size = 27, Outline = 4 }),
            new HangingStars((180, 56, 104), (344, 42, 164), (508, 40, 104)));
        return new SceneObject("Stage", _largeSlot)
        {
            _largeSlot._stars.Create().Size(688, 0).At(Anchor.Top),
            new SceneObject("Sparks", new Sparkle(new SKRect(0.2f, 0.1f, 0.8f, 0.95f), 5) { CatchesPointer = false }).FillTop(220),
            new SceneObject("Name", _largeSlot._title).FillTop(42, 218, 40, 40),
            new SceneObject("Condition", _largeSlot._requirement).FillTop(30, 260, 40, 40),
            new SceneObject("Progress", new Bar(LargeGold), _largeSlot._progressBar) { new SceneObject("Units", _largeSlot._progress).Fill() }.FillTop(28, 297, 114, 114),
            _largeSlot._rewardBehaviour.In("Reward").Size(240, 60).At(Anchor.BottomLeft, 104, 14),
            new SceneObject("Claim", _largeSlot._claimButton).Size(214, 68).At(Anchor.BottomRight, -114, 10),
        }.Fill();
    }
}
