/*
 * Builds a family's card and fits it to the width it gets. The constructor makes the labels, bars
 * and animations that the rest of the class writes to, gathered in four blocks: picture, texts,
 * enhancing and buying. Create hangs these blocks on the panel, still without their final places.
 * OnUpdate then calls Arrange, which lays them out again whenever the width has changed.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>How a family's card looks: half the panel's width, or a whole row of it in a wide window.</summary>
public sealed partial class IncomeObjectSlotBehaviour
{
    public const float Height = 154;

    /// <summary>All six stand below each other there.</summary>
    public const float HeightInColumn = 148;

    /// <summary>
    /// Cards below this width get the narrow layout; one of exactly 500 already gets the wide one.
    /// </summary>
    private const float LongestNarrowCard = 500;

    /// <summary>
    /// The styles are made using "with", which copies, so the shared ones in Look stay as they are.
    /// </summary>
    private static readonly TextStyle Name = Look.Heading with { Size = 21, SmallestSize = 13 };
    private static readonly TextStyle Gain = Look.Body with { Size = 20, Color = Look.Gold, Wraps = false };
    private static readonly TextStyle Detail = Look.Small with { Size = 18, Wraps = false, SmallestSize = 0 };
    private static readonly TextStyle Description = Look.Body with { Size = 15, Color = SKColor.Parse("#CFC3FA"), Place = TextPlace.Top, SmallestSize = 11 };

    private static readonly TextStyle Saving = Look.Body with { Size = 16.5f, Align = TextAlign.Center, MaxLines = 2, SmallestSize = 13 };
    private static readonly PanelStyle Ground = new() { Fill = Look.Night, Corners = 12, Border = Look.Gold, BorderWidth = 2 };

    private readonly SceneObject _being;
    private readonly SceneObject _about;
    private readonly SceneObject _buy;
    private readonly Bounce _buyBounce = new();
    /// <summary>
    /// Starts at 0, so the first width other than 0 makes Arrange do its work.
    /// </summary>
    private float _arrangedWidth;

    /// <summary>
    /// The order matters: _earnings and _automaticCreationObjects must exist before _about takes
    /// them in as children, and _enhanceProgress before _enhanceObjects.
    /// </summary>
    public IncomeObjectSlotBehaviour()
    {
        _buttonBuy = new ButtonLoader("", ButtonColor.Green, OnClickBuyButton);
        _enhanceButton = new ButtonLoader("ENHANCE", ButtonColor.Gold, OnClickEnhance);
        var gain = new Label("", Gain) { FitsWidth = true };
        _incomeJules = new CountingLabel(gain, Look.AmountText);
        var amount = new Label("", Look.BadgeText with { Size = 18, SmallestSize = 0 }) { FitsWidth = true };
        _ownedAmount = new CountingLabel(amount, static value => Math.Round(value).ToString("0", null));

        // The whole block is one button. Icon and badge don't catch the pointer, so a tap on them
        // still reaches OnClickPreview.
        _being = new SceneObject("Being", new HitArea(), new Button(OnClickPreview) { IsMeantOnce = true })
        {
            // The same 114 by 94 that Arrange gives the block; change both together.
            _preview.Create("Picture", 114, 94, 16),
            new SceneObject("Family", new Panel(new PanelStyle { Fill = Look.Night, Corners = 16 }) { CatchesPointer = false })
            {
                new SceneObject("Icon", new Picture { CatchesPointer = false }, _familyIcon).Fill(5, 5, 5, 5),
            }.Size(32, 32).At(Anchor.TopLeft, -2, 2),
            new SceneObject("Badge", new Panel(Look.GreenBadge with { Corners = 14, Border = SKColor.Parse("#45318B"), BorderWidth = 2 }) { CatchesPointer = false },
                new Row { FitsContent = true, Padding = new Padding(9, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Amount", amount, _ownedAmount),
            }.Size(0, 28).At(Anchor.BottomRight, 3, -3),
        };
        _being.Add(Look.FloatingText("Bought", Look.Floating with { Size = 40 }, out _boughtAnimation).Size(200, 54).At(Anchor.Center, 40, 24));
        (_boughtAnimation._vectorToMoveUp, _boughtAnimation._animationTime) = (new(0, 46), 1.1f);
        _earnings = new SceneObject("Earnings")
        {
            new SceneObject("Per Second", new Row { Spacing = 2, FitsContent = true })
            {
                new SceneObject("Income", gain, _incomeJules).Size(0, 26),
                new SceneObject("Unit", new Label("/s", Detail) { FitsWidth = true }).Size(0, 24),
            }.Size(0, 26).At(Anchor.TopLeft, 0, -30),
            new SceneObject("Cycle Time", _timeToGetLabel).Size(100, 24).At(Anchor.TopRight, 0, -32),
            new SceneObject("Cycle", new Bar(Look.GreenBar), _progressBar).FillTop(14, 60),
            Look.FloatingText("Gain", Look.Floating with { Size = 17, Outline = 4, Shadow = 0, Align = TextAlign.Right }, out _textAnimation).Size(200, 26).At(Anchor.TopRight, 0, -50),
            Look.FloatingText("Watts", Look.Floating with { Size = 15, Outline = 4, Shadow = 0, Align = TextAlign.Right }, out _wattsAnimation).Size(200, 26).At(Anchor.TopRight, 0, -30),
        };
        // Starts at 78, below the cycle bar, which runs from 60 to 74, and ends at 100. It stays
        // hidden until ShowEarningsOrDescription finds a family that is created automatically.
        _automaticCreationObjects = new SceneObject("Creation")
        {
            new SceneObject("To Next", new Bar(Look.VioletBar), _progressBarToNextObject).Fill(),
            new SceneObject("Next", _textTillNextCreation).Fill(4, 0, 4, 0),
            Look.FloatingText("Created", Look.Floating with { Size = 17, Outline = 4, Shadow = 0 }, out _objectCreatedAnimation).Fill(0, -6, 0, -6),
        }.FillTop(22, 78).Hidden();
        // The saving note runs from 56 to 103 and so lies over both bars while it is visible.
        _about = new SceneObject("About")
        {
            new SceneObject("Name", _nameLabel).FillTop(28, 4),
            new SceneObject("Description", _descriptionLabel).Fill(0, 32, 0, 0).Hidden(),
            _earnings.Fill(),
            _automaticCreationObjects,
            new SceneObject("Saving", new Panel(Ground) { CatchesPointer = false }, _savingGroup) { new SceneObject("Text", _saving).Fill(8, 0, 8, 2) }.FillTop(47, 56),
        };
        // In a narrow card's block, 44 high, the level takes 2 to 22 and the bar 23 to 43, so
        // there is no height to spare.
        _enhanceProgress = new SceneObject("Progress")
        {
            new SceneObject("Level", _enhanceLevel).FillTop(20, 2),
            // Beside the level there is no room for hundreds.
            new SceneObject("To Enhance", new Bar(Look.GoldBar), _progressBarToNextEnhance) { new SceneObject("Count", _progressEnhanceText).Fill(4, 0, 4, 0) }.FillBottom(20, 1),
        }.Fill();
        // Progress and button fill the same place; ShowEnhancing shows one and hides the other.
        _enhanceObjects = new SceneObject("Enhancing") { _enhanceProgress, new SceneObject("Enhance", _enhanceButton).Fill().Hidden() };
        _buy = new SceneObject("Buy", _buttonBuy, _buyBounce);
    }

    internal static SceneObject Create()
    {
        var slot = new IncomeObjectSlotBehaviour();
        return new SceneObject("Family", new Panel(Look.Card), slot) { slot._being, slot._about, slot._enhanceObjects, slot._buy }.Size(0, Height);
    }

    /// <summary>Half the panel has the buttons below; a whole row has them at its right end.</summary>
    private void Arrange()
    {
        // Runs on every update, so an unchanged width has to end it early.
        if (Box.Width == _arrangedWidth)
            return;
        _arrangedWidth = Box.Width;
        _being.Size(114, 94).At(Anchor.TopLeft, 7, -7);
        _buttonBuy.IsPriceBelow = _arrangedWidth >= LongestNarrowCard;
        // The wide layout enlarges both blocks. Without this reset they would stay enlarged when
        // the card becomes narrow again.
        _being.Box.Scale = _about.Box.Scale = System.Numerics.Vector2.One;
        if (_arrangedWidth < LongestNarrowCard)
        {
            // The left edge leaves 8 beside the picture, which ends at 7 + 114 = 121. The 50 at
            // the bottom clear the buttons, which reach up to 5 + 44 = 49.
            _about.Fill(129, 2, 10, 50);
            _enhanceObjects.Size(114, 44).At(Anchor.BottomLeft, 7, 5);
            _buy.FillBottom(44, 5, 127, 7);
            return;
        }

        // Enlarged, the picture measures about 165 by 136, which still fits the height of 148 used
        // in a column.
        _being.Box.Scale = new(1.45f);
        // Divided by 1.2 because the scale multiplies it again. At a width of 1000 the block is
        // about 477 wide and appears as 572, from 190 to 762. The buttons begin at 1000 - 10 - 212
        // = 778, which leaves a gap of 16.
        _about.Size((_arrangedWidth - 428) / 1.2f, 110).At(Anchor.TopLeft, 190, -12);
        _about.Box.Scale = new(1.2f);
        // With margins, the two buttons take 82 from the top and 56 from the bottom, so a height
        // of 148 leaves 10 between them.
        _buy.Size(212, 72).At(Anchor.TopRight, -10, -10);
        _enhanceObjects.Size(212, 46).At(Anchor.BottomRight, -10, 10);
    }

    /// <summary>
    /// Goes by the count that OnClickBuyButton leaves in _bought, so it tells of the current
    /// purchase only once that handler has run.
    /// </summary>
    private void PlayBought()
    {
        if (_bought > 1)
            AudioManagerBehaviour.PlayBuyMany();
        else
            AudioManagerBehaviour.PlayBuy();
    }
}
