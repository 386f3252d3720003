/*
 * Builds one row of the quest list in two forms: a card, made with the cell, and a large scroll,
 * made the first time the cell has to show one. ScrollCellIndex takes a quest, chooses the form
 * and fills it through a QuestSlotBehaviour. HeightOf is static, so the list can ask for a height
 * without a cell; it measures the text with the same helpers that ScrollCellIndex uses, and the
 * two must stay in step. Unroll and RollUp only animate the scroll and leave its content alone.
 */
using OrrisKit.Tweens;
using SkiaSharp;
using Tarvello.Quests;

namespace Tarvello;

/// <summary>A quest in the list. The first one that can be claimed lies unrolled as a large scroll.</summary>
internal sealed class QuestCell : Component, IListCell
{
    public const float Height = 134;
    private const float ReadyHeight = 236;

    public const float SecondsToUnroll = 0.4f;
    /// <summary>
    /// QuestsPanelBehaviour also waits this long before it refills the list, so a longer animation
    /// delays the new rows.
    /// </summary>
    public const float SecondsToRollUp = 0.3f;

    private const float PictureSize = 102;
    private const float TextStart = 130;
    /// <summary>
    /// Keeps the text clear of the reward, which takes 164 and stands 4 from the right edge.
    /// </summary>
    private const float TextEnd = 172;
    private const float OneLine = 24;
    private const float ScrollTextStart = 250;
    private const float ScrollTextEnd = 54;

    private static readonly PanelStyle Waiting = Look.Card with { Corners = 18 };
    private static readonly PanelStyle Ready = Waiting with { Border = Look.Gold, BorderWidth = 3 };

    private static readonly QuestSlotLook OnCard = new(
        Look.Heading with { SmallestSize = 15 },
        Look.Small with { SmallestSize = 13 },
        Look.Body with { Size = 18, SmallestSize = 13, MaxLines = 1 },
        Look.Heading with { Size = 18, SmallestSize = 12 },
        SKColor.Parse("#8FF0B1"),
        SKColor.Parse("#FFC9A6"));

    /// <summary>
    /// For a description that does not fit in one line: without the two limits it may wrap at its
    /// full size instead of shrinking.
    /// </summary>
    private static readonly TextStyle LongDescription = OnCard.Description with { SmallestSize = 0, MaxLines = 0 };

    private static readonly QuestSlotLook OnPaper = new(
        Look.Heading with { Size = 28, Color = Paper.Ink, SmallestSize = 16 },
        Look.Body with { Size = 19, Color = Paper.Faded, SmallestSize = 13, MaxLines = 1 },
        Look.Body with { Size = 20, SmallestSize = 13, MaxLines = 1 },
        Look.Small,
        Paper.Done,
        Paper.ToDo);

    private static readonly TextStyle LongOnPaper = OnPaper.Description with { SmallestSize = 0, MaxLines = 0 };

    private static readonly PanelStyle Strip = new() { Fill = SKColor.Parse("#FFF3DA"), FillBottom = SKColor.Parse("#F0D09C"), Corners = 4 };
    private static readonly PanelStyle Knob = new()
    {
        Fill = SKColor.Parse("#FFF6E2"), FillBottom = SKColor.Parse("#C78F52"), Corners = 6, Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 3, ShadowDrop = 1,
    };

    private readonly Panel _card = new(Waiting);
    private readonly RewardChips _reward = new(54);
    private readonly RewardChips _largeReward = new(72);
    private readonly QuestSlotBehaviour _slot;
    private readonly SceneObject _row;
    private readonly SceneObject _about;
    private readonly SceneObject _picture;
    private readonly Paper _paper = new(isUpright: false) { CatchesPointer = false };
    private readonly CanvasGroup _writing = new();
    private readonly RowFlash _flash = new(18);
    /// <summary>
    /// Null until CreateScroll has run, which sets this together with the scroll that holds it.
    /// </summary>
    private QuestSlotBehaviour? _largeSlot;
    private SceneObject? _scroll;

    private QuestCell()
    {
        // The slot knows the reward but not how it is shown, so it hands the reward to the chips
        // through this callback.
        _slot = new QuestSlotBehaviour(OnCard, reward => _reward.SetupReward(reward, false));
        _picture = _slot._preview.Create(PictureSize).At(Anchor.Left, 14);
        _about = CreateAbout();
        _row = new SceneObject("Row", _card, _slot)
        {
            _picture,
            _about,
            _reward.In("Reward").Size(164, 54).At(Anchor.TopRight, -4, -8),
            new SceneObject("Claim", _slot._buttonClaim).Size(144, 52).At(Anchor.BottomRight, -14, 13),
        }.Fill();
    }

    public static SceneObject Create()
    {
        var cell = new QuestCell();
        return new SceneObject("Quest", cell) { cell._row, cell._flash.Create() };
    }

    /// <summary>Who has more to say gets more lines.</summary>
    /// <param name="width">Of the list.</param>
    /// <param name="isLarge">It lies unrolled.</param>
    public static float HeightOf(Quest quest, float width, bool isLarge) => isLarge ? ReadyHeight + MoreOnPaper(quest, width) : Height + MoreOf(quest, width);

    public void ScrollCellIndex(int index, object data)
    {
        var quest = (Quest)data;
        SceneObject.Name = quest.GetTranslatedName();
        var isReady = quest.IsAbleToBeClaimed;
        // QuestsPanelBehaviour.HeightOf makes the same choice for the height of the row. If one
        // changes without the other, the content no longer fits its room.
        var isLarge = isReady && index == 0;
        _row.SetActive(!isLarge);
        // CreateScroll also fills _largeSlot, so it is never null in the large branch below.
        if (isLarge && _scroll == null)
            SceneObject.Add(_scroll = CreateScroll());
        // Hides a scroll that an earlier quest has left in this cell.
        _scroll?.SetActive(isLarge);
        // A roll-up leaves the paper closed and the writing invisible, so both are set back before
        // the next quest is shown. The hidden card keeps its old content until it is needed again.
        if (isLarge)
        {
            (_paper.Open, _writing.Alpha) = (1, 1);
            _largeSlot!.SetQuest(quest);
            _largeSlot._descriptionLabel.Style = MoreOnPaper(quest, Box.Width) > 0 ? LongOnPaper : OnPaper.Description;
            return;
        }

        _card.Style = isReady ? Ready : Waiting;
        _slot.SetQuest(quest);
        _picture.SetActive(quest.Graphic.Length > 0);
        // Without a picture the text starts at 20 instead of 130, which also gives it more room in
        // MoreOf.
        _about.Fill(StartOf(quest), 0, TextEnd, 0);
        // Further lines push the condition down. With 26 more, the description is 50 high and the
        // condition starts at 91 instead of 65.
        var more = MoreOf(quest, Box.Width);
        _slot._descriptionLabel.Style = more > 0 ? LongDescription : OnCard.Description;
        _slot._descriptionLabel.SceneObject.FillTop(OneLine + more, 40);
        _slot._requairementsLabel.SceneObject.FillTop(26, 65 + more);
    }

    /// <summary>The last unit is done while the player looks.</summary>
    public void Unroll()
    {
        AudioManagerBehaviour.PlayPage();
        Roll(0, 1, SecondsToUnroll);
    }

    /// <summary>Its reward is taken: it flashes, and a scroll rolls up from both ends.</summary>
    public void RollUp()
    {
        _flash.Play();
        // A scroll that was built earlier but is hidden now must not be animated; the card only
        // flashes.
        if (_scroll is { IsActiveSelf: true })
            Roll(1, 0, SecondsToRollUp);
    }

    private static float StartOf(Quest quest) => quest.Graphic.Length > 0 ? TextStart : 20;

    /// <summary>Height of the further lines. Small type is larger in a small window, so there may be more of them.</summary>
    private static float MoreOf(Quest quest, float width) => MoreOf(quest, width - StartOf(quest) - TextEnd, OnCard.Description, LongDescription);

    /// <summary>
    /// The room between picture and right edge: a width of 688 leaves 384 for the text.
    /// </summary>
    private static float MoreOnPaper(Quest quest, float width) => MoreOf(quest, width - ScrollTextStart - ScrollTextEnd, OnPaper.Description, LongOnPaper);

    /// <summary>
    /// Tries the text in one line first. If it is cut, or had to shrink by more than half a
    /// percent, it is measured again in the long style, and one line is taken off because the fixed
    /// heights already hold it. A text 47.3 high gives 48 + 2 - 24 = 26, so a card grows from 134
    /// to 160. Otherwise the result is 0, which callers read as "one line is enough".
    /// </summary>
    private static float MoreOf(Quest quest, float room, TextStyle inOneLine, TextStyle inMore)
    {
        var text = quest.GetTranslatedDescription();
        return TextLayout.Get(text, inOneLine, room, OneLine) is { IsCut: true } or { FontScale: < 0.995f }
            ? MathF.Ceiling(TextLayout.Get(text, inMore, room).Height) + 2 - OneLine
            : 0;
    }

    /// <summary>
    /// Not bound to the quest, since only quests that can be claimed are laid on the scroll.
    /// </summary>
    private static SceneObject Done() => new SceneObject("Done", new Panel(new PanelStyle { Fill = SKColor.Parse("#1D8A4A"), Corners = 13 }) { CatchesPointer = false })
    {
        Look.Icon("check white", 18).At(Anchor.Center),
    }.Size(26, 26);

    /// <summary>
    /// The writing shows only in the last tenth of the way, half visible at 0.95, so it never
    /// stands on paper that is still far from open. Unscaled time keeps this independent of the
    /// speed of the game.
    /// </summary>
    private void Roll(float from, float to, float seconds) => new TweenFloat(open =>
    {
        _paper.Open = open;
        _writing.Alpha = Math.Clamp((open - 0.9f) / 0.1f, 0, 1);
    }, from, to) { Creator = this, Time = seconds, AnimationCurve = Curves.EaseOut, UnscaledTime = true }.Play();

    /// <summary>
    /// The object must carry a Row, otherwise this throws. It changes the object and returns the
    /// same one, so calls can be chained.
    /// </summary>
    internal static SceneObject FromLeft(SceneObject row)
    {
        row.Get<Row>()!.Align = Align.Start;
        return row;
    }

    /// <summary>The bar is the same scroll, rolled out as far as the quest has come.</summary>
    private SceneObject CreateAbout()
    {
        // The knob hangs on the right end of the strip, so it follows wherever the progress bar
        // puts that end.
        _slot._progressBar._image = new SceneObject("Strip", new Panel(Strip) { CatchesPointer = false })
        {
            new SceneObject("Roll", new Panel(Knob) { CatchesPointer = false }).Size(16, 28).At(Anchor.Right, 6),
        };
        _slot._progressBar._marginOfMask = 3;
        return new SceneObject("About")
        {
            new SceneObject("Name", _slot._nameLabel).FillTop(30, 9),
            new SceneObject("Description", _slot._descriptionLabel).FillTop(24, 40),
            new SceneObject("Condition", _slot._requairementsLabel).FillTop(26, 65),
            new SceneObject("Progress", new Panel(Look.Hollow with { Corners = 6 }) { CatchesPointer = false }, _slot._progressBar)
            {
                // The bar's image has to be a child here as well; the field alone does not put it
                // into the scene.
                _slot._progressBar._image,
            }.FillBottom(22, 14, 0, 116),
            new SceneObject("Units", _slot._progressLabel).Size(104, 26).At(Anchor.BottomRight, 0, 12),
        };
    }

    /// <summary>
    /// The description is stretched between top and bottom: 236 - 66 - 144 leaves 26 for one line,
    /// and it grows with the row by what MoreOnPaper adds. The parts below hang on the bottom edge
    /// and so move down with it.
    /// </summary>
    private SceneObject CreateScroll()
    {
        _largeSlot = new QuestSlotBehaviour(OnPaper, reward => _largeReward.SetupReward(reward, false));
        return new SceneObject("Scroll", _largeSlot, _paper)
        {
            new SceneObject("Writing", _writing)
            {
                _largeSlot._preview.Create(170).At(Anchor.TopLeft, 60, -33),
                new SceneObject("Name", _largeSlot._nameLabel).FillTop(36, 30, ScrollTextStart, ScrollTextEnd),
                new SceneObject("Description", _largeSlot._descriptionLabel).Fill(ScrollTextStart, 66, ScrollTextEnd, 144),
                Done().At(Anchor.BottomLeft, ScrollTextStart, 112),
                new SceneObject("Condition", _largeSlot._requairementsLabel).FillBottom(28, 111, 284, ScrollTextEnd),
                FromLeft(_largeReward.In("Reward")).Size(200, 72).At(Anchor.BottomLeft, ScrollTextStart, 34),
                new SceneObject("Claim", _largeSlot._buttonClaim).Size(180, 64).At(Anchor.BottomRight, -54, 34),
            }.Fill(),
        }.Fill();
    }
}
