using SkiaSharp;

namespace Tarvello;

/// <summary>
/// A recipe of the book: what goes in runs through a pipe into the vessel with what comes out. One that can be made now is larger and shines.
/// </summary>
public sealed class BookCraftSlotBehaviour : CraftSlotBehaviour
{
    private const float Height = 216;
    private const float ReadyHeight = 286;
    private const float RoomForIngredients = 400;

    private static readonly PanelStyle Ready = Look.Card with { Border = Look.Gold, BorderWidth = 3 };

    internal readonly Label _progressbarText = new("", Look.Heading with { Size = 20 }) { FitsWidth = true };
    internal readonly Label _ownedText = new("", Look.Body with { Size = 20, Color = SKColor.Parse("#D9CCFF"), MaxLines = 1 }) { FitsWidth = true };

    private readonly Panel _card = new(Look.Card);
    private readonly CraftPipe _pipe = new() { CatchesPointer = false };
    private readonly CraftVessel _vessel = new();
    private readonly Picture _picture = new() { CatchesPointer = false };
    private readonly Bounce _hop = new();
    private readonly Label _outputText = new("", Look.BadgeText with { Size = 20 }) { FitsWidth = true };
    private readonly SceneObject _output;
    private readonly SceneObject _amount;
    private readonly SceneObject _light;
    private readonly SceneObject _ingredients = new SceneObject("Ingredients").Fill();
    private readonly List<CraftIngredient> _required = [];
    private readonly HideEye _isHidden;
    private int _cachedCooldownSeconds;

    private BookCraftSlotBehaviour()
    {
        _isHidden = new HideEye();
        _amount = new SceneObject("Amount", new Panel(Look.GreenBadge with { Corners = 15 }) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(11, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _outputText),
        };
        _output = new SceneObject("Output", _vessel, new Button(ShowOutput), _hop) { new SceneObject("Picture", _picture), _amount.Size(0, 30).At(Anchor.BottomRight, 12, 6) };
        _light = new SceneObject("Light", new Mask { Corners = 18 })
        {
            new SceneObject("Sun")
            {
                new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#B070F0").WithAlpha(0xA0))) { CatchesPointer = false }).Size(560, 560).At(Anchor.Center),
                new Rays(SKColor.Parse("#FFE0A0").WithAlpha(0xB0), 16, secondsPerTurn: 40).Create().Size(560, 560).At(Anchor.Center),
            }.Size(10, 10).At(Anchor.TopRight, -133, -106),
        }.Fill(3, 3, 3, 3);
    }

    public static SceneObject Create() => new BookCraftSlotBehaviour().CreateRow();

    /// <summary>A recipe's row is as high as it is important.</summary>
    public static float HeightOf(object craft) => ((ICraft)craft).IsAbleToBeCrafted() ? ReadyHeight : Height;

    public override void Setup()
    {
        var reward = Craft?.GetReward().GetItems().Find(static item => item != null);
        SceneObject.Name = reward?.GetName() ?? "Nothing";
        var isReady = Craft?.IsAbleToBeCrafted() == true;
        Place(isReady);
        _cachedCooldownSeconds = Craft?.SecondsOfCooldownLeft() ?? 0;
        SetupButton();
        SetupOutput(reward);
        SetupIngredients(isReady);
        SetupProgress(isReady);
        _isHidden.IsClosed = Craft != null && GameMaster.Settings.HiddenCrafts.Contains(Craft.Id);
    }

    public void ShowHideSwitch()
    {
        if (Craft == null)
            return;
        var hidden = new HashSet<int>(GameMaster.Settings.HiddenCrafts);
        if (!hidden.Remove(Craft.Id))
            hidden.Add(Craft.Id);
        GameMaster.Settings.HiddenCrafts = hidden;
        GameMaster.Events.RefreshCraftsPanel.Invoke();
    }

    protected override void Flow() => _pipe.Flow(() => _hop.Play(0.15f));

    protected override void OnUpdate()
    {
        if (Craft == null || Craft.SecondsOfCooldownLeft() is var seconds && seconds == _cachedCooldownSeconds)
            return;
        _cachedCooldownSeconds = seconds;
        if (seconds == 0)
            GameMaster.Events.RefreshCraftsPanel.Invoke();
        else
            SetupProgress(isReady: false);
    }

    private SceneObject CreateRow() => new("Recipe", _card, this)
    {
        _light,
        new SceneObject("Pipe", _pipe),
        _ingredients,
        _output,
        new SceneObject("Facts", new Row { Spacing = 16 })
        {
            _isHidden.Create(ShowHideSwitch),
            new SceneObject("Owned", _ownedText).Size(216, 34),
            new SceneObject("Progress", _progressbarText).Size(118, 34),
        }.Size(410, 40),
        new SceneObject("Craft", _craftButton),
    };

    private void Place(bool isReady)
    {
        _card.Style = isReady ? Ready : Look.Card;
        _light.SetActive(isReady);
        var vessel = isReady ? 184 : 132;
        _output.Size(vessel, vessel).At(Anchor.TopRight, isReady ? -41 : -58, isReady ? -14 : -10);
        _picture.SceneObject.Fill(vessel * 0.22f, vessel * 0.22f, vessel * 0.22f, vessel * 0.22f);
        SceneObject.Find("Facts")!.At(Anchor.BottomLeft, 20, isReady ? 22 : 18);
        _craftButton.SceneObject.Size(isReady ? 246 : 226, isReady ? 70 : 58).At(Anchor.BottomRight, isReady ? -12 : -11, isReady ? 9 : 9);
    }

    private void SetupButton()
    {
        var isResting = Craft?.HaveCooldown() == true;
        _craftButton.UpdateText(GameManager.Language.Get(Craft == null ? "BUTTON_NOT_AVAILABLE" : isResting ? "RESET_COOLDOWN" : "CRAFT_BUTTON"), true);
        _craftButton.UpdateColor(isResting ? ButtonColor.Green : ButtonColor.Blue);
        _craftButton.UpdateIcon(isResting ? TextIcon.Premium : TextIcon.Unknown);
        _craftButton.UpdatePrice(isResting ? StringFormat.FormatPremiumCurrency(Craft!.GetResetCooldownPrice()) : null);
        _craftButton.IsEnabled = isResting || Craft?.IsAbleToBeCrafted() == true;
        _craftButton.OverrideSound = Craft == null || isResting ? null : AudioManagerBehaviour.PlayCraft;
    }

    private void SetupOutput(Item? reward)
    {
        _picture.Id = reward?.Graphic ?? "";
        _amount.SetActive(reward?.Amount > 1);
        _outputText.Text = "x" + StringFormat.FormatCurrency(reward?.Amount ?? 0);
        _ownedText.Text = reward == null ? "" : GameManager.Language.Get("CRAFT_SLOT_NAMED", reward.GetName(), StringFormat.FormatCurrency(reward.GetOwnedAmount()));
    }

    private void SetupIngredients(bool isReady)
    {
        var items = Craft?.GetRequiredItems().GetItems().OfType<Item>().ToArray() ?? [];
        while (_required.Count < items.Length)
        {
            var made = CraftIngredient.Create();
            _ingredients.Add(made);
            _required.Add(made.Get<CraftIngredient>()!);
        }

        var size = isReady ? 92 : 84;
        // A few stand further apart, so that there is room for long numbers.
        var step = Math.Min(128, RoomForIngredients / Math.Max(1, items.Length));
        size = (int)Math.Min(size, step - 6);
        var (top, firstMissing) = (isReady ? 62 : 24, items.Length);
        for (var i = 0; i < _required.Count; i++)
        {
            _required[i].SceneObject.SetActive(i < items.Length);
            if (i >= items.Length)
                continue;
            _required[i].SceneObject.Size(step, size + 32).At(Anchor.TopLeft, 16 + (i * step), -top);
            if (!_required[i].Show(items[i], size, isReady) && firstMissing == items.Length)
                firstMissing = i;
        }

        var (from, to) = (16 + (step / 2), Box.Width - (isReady ? 220 : 186));
        var pipe = isReady ? 24 : 22;
        _pipe.SceneObject.Size(Math.Max(0, to - from), pipe).At(Anchor.TopLeft, from, -top - (size / 2f) + (pipe / 2f));
        var isResting = Craft?.HaveCooldown() == true;
        _pipe.Show(isResting || firstMissing == items.Length ? 1 : firstMissing * step / Math.Max(1, to - from), LiquidOf(isReady, isResting));
    }

    private void SetupProgress(bool isReady)
    {
        if (Craft == null)
        {
            _progressbarText.Text = "";
            _vessel.Fill(0, CraftVessel.Liquid.Missing);
            return;
        }

        var isResting = _cachedCooldownSeconds > 0;
        var progress = isResting ? Craft.CooldownProgress() : Craft.Progress();
        _vessel.Fill(progress, LiquidOf(isReady, isResting));
        _progressbarText.Color = isResting ? SKColor.Parse("#7FD4FF") : isReady ? Look.Gold : Look.Lilac;
        // Almost there is not there.
        _progressbarText.Text = isResting
            ? IconStringGetter.GetIcon(TextIcon.Clock) + " " + GameManager.Language.Get("COOLDOWN", StringFormatter.TimeWithSymbols(_cachedCooldownSeconds, forceSymbols: true))
            : GameManager.Language.Get("PERCENT_PROGRES", MathF.Floor(progress * 100));
    }

    private static CraftVessel.Liquid LiquidOf(bool isReady, bool isResting) =>
        isReady ? CraftVessel.Liquid.Ready : isResting ? CraftVessel.Liquid.Resting : CraftVessel.Liquid.Missing;
}
