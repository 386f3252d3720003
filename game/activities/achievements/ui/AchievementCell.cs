/*
 * Draws one entry of the achievement list in one of two looks, a row or a tall stage.
 * ScrollCellIndex chooses: the stage is for index 0 if it can be claimed, the row for everything
 * else. Each look has its own AchievementSlotBehaviour, which fills in texts, stars, reward and
 * button, while the cell places these parts and shows just one look at a time. The row's card is
 * painted with a light that follows the middle of its stars.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>An achievement in the list. The first one that can be claimed has the light to itself.</summary>
internal sealed class AchievementCell : Component, IListCell
{
    public const float Height = 124;
    public const float ReadyHeight = 414;

    /// <summary>Of the large star, below the upper edge.</summary>
    public const float StarMiddle = 130;

    /// <summary>Beside the stars.</summary>
    private const float Words = 232;

    /// <summary>Of a star's light in a row.</summary>
    private const float Reach = 94;

    private static readonly PanelStyle NotYet = new() { Fill = SKColor.Parse("#150D48"), Corners = 18 };
    private static readonly SKColor Star = SKColor.Parse("#FFCE60");

    private readonly Drawing _card;
    private readonly SceneObject _plate = new SceneObject("Not Yet", new Panel(NotYet) { CatchesPointer = false }).Size(130, 88).At(Anchor.Right, -16);
    private readonly AchievementSlotBehaviour _slot = new(
        Look.Heading with { Size = 25, Outline = 3, SmallestSize = 18 },
        Look.Body with { Size = 19, SmallestSize = 16, MaxLines = 2, Place = TextPlace.Top },
        Look.Heading with { Size = 18, Align = TextAlign.Center, Outline = 3, Color = SKColor.Parse("#FFE08A"), SmallestSize = 14 },
        new RewardLine(32, Look.Amount with { Size = 22, SmallestSize = 14 }),
        new HangingStars(isStage: false));

    private readonly SceneObject _row;
    /// <summary>
    /// Null until this cell first has to be large. From then on it is kept, and merely hidden while
    /// the row shows.
    /// </summary>
    private AchievementSlotBehaviour? _largeSlot;
    private SceneObject? _stage;

    private AchievementCell()
    {
        // The picture is cached by the middle of the stars, because the light is painted there;
        // cells with the same middle can share it. Anything else that DrawCard comes to depend on
        // must join the key, or a stale card would show. The drawing is made here because a field
        // initializer can't reach _slot.
        _card = new Drawing((painter, bounds) => painter.Cached((nameof(AchievementCell), _slot._stars.Middle), bounds,
            (canvas, size) => DrawCard(canvas, size, _slot._stars.Middle))) { CatchesPointer = false };
        _row = new SceneObject("Row", _card, _slot)
        {
            _slot._stars.Create().Size(Words, 0).At(Anchor.TopLeft),
            new SceneObject("Units", _slot._progress).Size(110, 24).At(Anchor.TopLeft),
            new SceneObject("Name", _slot._title).FillTop(34, 27, Words, 160),
            new SceneObject("Condition", _slot._requirement).FillTop(50, 65, Words, 160),
            _plate,
            _slot._rewardBehaviour!.In("Reward").Size(126, 42).At(Anchor.Right, -18, 16),
            new SceneObject("Why Not", _slot._whyNot).Size(122, 26).At(Anchor.Right, -20, -21),
            new SceneObject("Claim", _slot._claimButton).Size(136, 54).At(Anchor.Right, -13, -24),
        }.Fill();
    }

    public static SceneObject Create()
    {
        var cell = new AchievementCell();
        // The row is a child and not the root, so that it can be hidden while the stage, added
        // beside it later, is shown.
        return new SceneObject("Achievement", cell) { cell._row };
    }

    /// <summary>
    /// Expects an Achievement, else the cast throws. It may be called again with another one, so
    /// whatever depends on the state is set both ways.
    /// </summary>
    public void ScrollCellIndex(int index, object data)
    {
        var achievement = (Achievement)data;
        SceneObject.Name = achievement.GetTranslatedName();
        var isReady = achievement.IsAbleToBeClaimed;
        // Of two that can be claimed, at index 0 and 1, the first gets the stage and the second a
        // row with a claim button.
        var isLarge = isReady && index == 0;
        _row.SetActive(!isLarge);
        // Built on first need, since a cell at any other index never shows it.
        if (isLarge && _stage == null)
            SceneObject.Add(_stage = CreateStage());
        _stage?.SetActive(isLarge);
        if (isLarge)
        {
            _largeSlot!.Setup(achievement);
            return;
        }

        _slot.Setup(achievement);
        // Only after Setup, which shows the stars anew and so may move the middle that the card's
        // light follows.
        _card.Redraw();
        // The label is 110 wide, so 55 to the left of the middle centres it under the stars.
        _slot._progress.SceneObject.At(Anchor.TopLeft, _slot._stars.Middle - 55, -93);
        _plate.SetActive(!isReady);
        // The claim button takes the place of the plate and the reason, and the reward moves up
        // from 16 to 32 to make room for it.
        _slot._rewardBehaviour!.SceneObject.Box.Position = new(-18, isReady ? 32 : 16);
    }

    /// <summary>
    /// Does nothing in a cell that was never large.
    /// </summary>
    public void LetStarDown() => _largeSlot?._stars.LetDown();

    private SceneObject CreateStage()
    {
        // Without a reward line the slot makes a GoodsRow, which is why _goods can't be null
        // below. In the row it is the other way round: _rewardBehaviour is there and _goods is
        // null.
        _largeSlot = new AchievementSlotBehaviour(
            Look.Title with { Size = 37, Outline = 6 },
            Look.Body with { Size = 22, Align = TextAlign.Center, Outline = 4, MaxLines = 1, SmallestSize = 16, Color = SKColor.Parse("#FFE9C0") },
            Look.Heading with { Size = 20, Align = TextAlign.Center, Outline = 4, SmallestSize = 14, Color = SKColor.Parse("#FFF3CC") },
            reward: null,
            new HangingStars(isStage: true));
        // The slot's _whyNot is not placed here: the stage is for what can be claimed, and then
        // that text is empty.
        return new SceneObject("Stage", _largeSlot)
        {
            _largeSlot._stars.Create().Size(Screen.DesignSize.X, 0).At(Anchor.Top),
            new SceneObject("Units", _largeSlot._progress).Size(150, 30).At(Anchor.Top, 0, -157),
            new SceneObject("Sparks", new Sparkle(new SKRect(0.2f, 0.1f, 0.8f, 0.95f), 5) { CatchesPointer = false }).FillTop(220),
            new SceneObject("Name", _largeSlot._title).FillTop(46, 232, 40, 40),
            new SceneObject("Condition", _largeSlot._requirement).FillTop(32, 276, 40, 40),
            _largeSlot._goods!.In("Reward").Size(190, 84).At(Anchor.BottomLeft, 32, 20),
            new SceneObject("Claim", _largeSlot._claimButton).FillBottom(77, 14, 228, 28),
        }.Fill();
    }

    /// <summary>A card of night, lit by its own star.</summary>
    private static void DrawCard(SKCanvas canvas, SKSize size, float star)
    {
        using var edge = new SKRoundRect(SKRect.Create(size), 20);
        // The clip comes before any painting, so that neither the fill nor the glows spill over
        // the round corners.
        canvas.ClipRoundRect(edge, SKClipOperation.Intersect, true);
        using var paint = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#2F2380"), SKColor.Parse("#1E165C")], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(SKRect.Create(size), paint);
        // Two glows lie on each other: a faint one reaching 94 × 2.4 = 225.6, then a stronger one
        // reaching 94, so the light falls off softly.
        Glow.Paint(canvas, new SKPoint(star, 56), Reach * 2.4f, Star.WithAlpha(0x60));
        Glow.Paint(canvas, new SKPoint(star, 56), Reach, Star.WithAlpha(0x90));
        // The white fades out within the upper 40, so the rim shines at the top and vanishes
        // below. Of its width of 3 only the inner half is seen, as the clip cuts the rest.
        paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, 40), [SKColors.White.WithAlpha(0x50), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, 3);
        canvas.DrawRoundRect(edge, paint);
    }
}
