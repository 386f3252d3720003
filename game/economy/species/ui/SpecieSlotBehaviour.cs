/*
 * Shows one creature's place in two layers: the egg with the level it needs, and the found
 * creature with its light and bonus. Setup may be called again for the same or another creature;
 * it sizes the parts by rarity, asks for the picture and lets Reveal choose the layer. A creature
 * that is unlocked but not yet in Settings.DisplayedSpecies stays an egg until OnUpdate finds the
 * slot in the visible part of the screen, swaps the layers and records its id. With _isDisplayOnly
 * set it counts as known and already displayed, so nothing is recorded.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One creature on its spot with what it brings, or the egg that stands for everything that is still to be found.</summary>
public sealed class SpecieSlotBehaviour : Component
{
    public const float Width = 176;

    /// <summary>From the lower edge up to the feet.</summary>
    public const float Foot = 44;

    private const float PillHeight = 34;

    private static readonly TextStyle Words = Look.BadgeText with { Size = 19, Outline = 0, SmallestSize = 0, Wraps = false };
    private static readonly PanelStyle Pill = new() { Fill = SKColor.Parse("#22165A").WithAlpha(0xF0), Corners = PillHeight / 2, BorderWidth = 2 };

    /// <summary>
    /// LookOf falls back to the first entry for a rarity that is missing here, and a new slot
    /// starts with it, so the order matters.
    /// </summary>
    internal static readonly IReadOnlyList<SpecieSlotSetup> _speciesSlotSetups =
    [
        new(Rarity.Common, 118, 112, SKColor.Parse("#C9BDF6")),
        new(Rarity.Rare, 168, 158, SKColor.Parse("#86E0FF")),
        new(Rarity.Legendary, 290, 224, SKColor.Parse("#FFE08A")),
    ];

    internal readonly StandingPicture _preview = new() { CatchesPointer = false };
    /// <summary>
    /// The layer of the found creature. Its alpha is also state: above 0 it tells Reveal that the
    /// creature is already on show.
    /// </summary>
    internal readonly CanvasGroup _lockCanvasGroup = new() { Alpha = 0 };
    internal readonly Label _modifierText = new("", Words) { FitsWidth = true };
    internal readonly Label _reqLevel = new("", Words with { Color = SKColor.Parse("#C9BDF6") }) { FitsWidth = true };

    /// <summary>Shows the creature as if it were found, where it is only announced.</summary>
    internal bool _isDisplayOnly;
    internal float _fadeAnimationTime = 0.4f;

    private readonly CanvasGroup _missing = new();
    private readonly Bounce _hop = new();
    private readonly Panel _pill = new(Pill) { CatchesPointer = false };
    private readonly Drawing _diamonds;
    private readonly Drawing _light;
    private readonly SceneObject _figure;
    private readonly SceneObject _level;
    private readonly Action<Specie>? _onTap;
    private Specie? _specie;
    /// <summary>
    /// Known but not yet shown to the player: the egg is still up and OnUpdate waits for its
    /// moment.
    /// </summary>
    private bool _isNew;
    private SpecieSlotSetup _setup = _speciesSlotSetups[0];

    public SpecieSlotBehaviour(Action<Specie>? onTap = null)
    {
        _onTap = onTap;
        _diamonds = new Drawing(DrawDiamonds) { CatchesPointer = false };
        _light = new Drawing(DrawLight) { CatchesPointer = false };
        _figure = new SceneObject("Figure", _preview, _hop);
        _level = new SceneObject("Level", new Panel(Pill with { Border = SKColor.Parse("#5B45AE") }) { CatchesPointer = false },
            new Row { FitsContent = true, Padding = new Padding(13, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _reqLevel),
        };
    }

    /// <summary>What is known of it can be told: it was found, or it is only announced.</summary>
    internal bool IsKnown => _specie != null && (_isDisplayOnly || _specie.IsUnlocked());

    /// <summary>
    /// A display-only slot counts as displayed, so it never becomes new and doesn't use up the
    /// reveal that the collection still owes the player.
    /// </summary>
    internal bool WasDisplayed => _isDisplayOnly || (_specie != null && Settings.DisplayedSpecies.Contains(_specie.Id));

    private static Settings Settings => GameMaster.Settings;

    public SceneObject Create() => new SceneObject("Species", new HitArea(), new Button(OnClick) { PressedScale = 1 }, this)
    {
        new SceneObject("Shadow", new Drawing(static (painter, bounds) => painter.Cached("Creature's shadow", bounds, DrawShadow)) { CatchesPointer = false })
            .Size(124, 22).At(Anchor.Bottom, 0, Foot - 9),
        new SceneObject("Missing", _missing)
        {
            new SceneObject("Egg", new Drawing(static (painter, bounds) => painter.Cached("Missing egg", bounds, DrawEgg)) { CatchesPointer = false })
            {
                Look.Text("?", Look.Title with { Size = 32, Color = SKColor.Parse("#D9D0F7") }).Fill(0, 14, 0, 0),
            }.Size(60, 78).At(Anchor.Bottom, 0, Foot),
            _level.Size(0, PillHeight).At(Anchor.Bottom),
        }.Fill(),
        new SceneObject("Found", _lockCanvasGroup)
        {
            new SceneObject("Light", _light).Size(250, 250).At(Anchor.Bottom, 0, -10),
            _figure.At(Anchor.Bottom, 0, Foot),
            new SceneObject("Bonus", _pill, new Row { FitsContent = true, Spacing = 5, Padding = new Padding(11, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Rarity", _diamonds),
                new SceneObject("Gain", _modifierText),
            }.Size(0, PillHeight).At(Anchor.Bottom),
        }.Fill(),
    }.Size(Width, 230);

    /// <param name="size">Share of its full size, where many stand side by side.</param>
    public void Setup(Specie? specie, float size = 1)
    {
        // Compared before _specie is overwritten; IsKnown and the check in the picture's callback
        // rely on the new value from here on.
        var isOther = specie != _specie;
        _specie = specie;
        SceneObject.SetActive(specie != null);
        if (specie == null)
            return;
        SceneObject.Name = specie.GetName();
        SetupRarity(specie, size);
        SetupPreview(specie);
        _modifierText.Text = IsKnown ? GainOf(specie) : "";
        _reqLevel.Text = IsKnown ? "" : LevelFor(specie);
        _level.SetActive(_reqLevel.Text.Length > 0);
        Reveal(isOther);
    }

    /// <summary>What it adds to which income.</summary>
    internal static string GainOf(Specie specie) => specie.CurrencyTypeModifier == CurrencyType.Unknown
        ? ""
        : $"+{StringFormatter.FormatToPercents(specie.Modifier)} {IconStringGetter.GetCurrencyIcon(specie.CurrencyTypeModifier)}";

    internal static SpecieSlotSetup LookOf(Rarity rarity) => _speciesSlotSetups.FirstOrDefault(setup => setup.Rarity == rarity) ?? _speciesSlotSetups[0];

    /// <summary>
    /// No research for it, or one whose level is 0, gives an empty text, and Setup then hides the
    /// pill.
    /// </summary>
    private static string LevelFor(Specie specie) =>
        GameManager.Researches.GetByUnlockedSPecieId(specie.Id)?.Requirements.Level is > 0 and var level
            ? GameManager.Language.Get("I_REQ_LEVEL_SPECIE_SLOT", level) : "";

    private void SetupRarity(Specie specie, float size)
    {
        _setup = LookOf(specie.Rarity);
        _pill.Style = Pill with { Border = _setup.Color };
        // 13 units for each step of rarity, from which DrawDiamonds gets their number: a value of
        // 2 gives a width of 26, with centres at 6.5 and 19.5.
        _diamonds.SceneObject.Size((int)_setup.Rarity * 13, 0);
        _figure.Size(_setup.Width * size, _setup.Height * size);
        // Both read _setup only while they paint, so a change of rarity needs a new painting.
        _diamonds.Redraw();
        _light.Redraw();
    }

    private void SetupPreview(Specie specie)
    {
        if (!IsKnown || specie.GraphicId <= 0)
        {
            _preview.Id = "";
            return;
        }

        Resources.LoadResearchSprite(specie.GraphicId, picture =>
        {
            // The picture may come after the slot was destroyed or given to another creature; a
            // late one must not land on the wrong creature.
            if (!IsDestroyed && _specie == specie)
                _preview.Id = picture ?? "";
        }, this);
    }

    private void Reveal(bool isOther)
    {
        _isNew = IsKnown && !WasDisplayed;
        // The same creature set up again while it is visible, or still fading in, is left alone:
        // setting the alphas here would cut that fade short.
        if (!isOther && IsKnown && _lockCanvasGroup.Alpha > 0)
            return;
        // A new creature stays behind the egg here, so that OnUpdate has something to swap.
        this.Fade(_lockCanvasGroup, IsKnown && !_isNew, time: 0);
        this.Fade(_missing, !IsKnown || _isNew, time: 0);
    }

    /// <summary>Whom the player has not met yet appears before his eyes, once.</summary>
    protected override void OnUpdate()
    {
        // The middle of the slot must lie above the menu and at least 160 units below the top bar,
        // otherwise the creature would hatch where it is hardly seen.
        if (!_isNew || _specie == null || Box.WorldCenter.Y < Look.MenuHeight || Box.WorldCenter.Y > Screen.Size.Y - Look.TopBarHeight - 160)
            return;
        // The flag keeps the next frame from playing it again; the id recorded below does the same
        // for a later Setup.
        _isNew = false;
        this.Fade(_lockCanvasGroup, true, _fadeAnimationTime);
        this.Fade(_missing, false, _fadeAnimationTime);
        _hop.Play(0.25f);
        AudioManagerBehaviour.PlaySpecieUnlock();
        Settings.DisplayedSpecies = [.. Settings.DisplayedSpecies, _specie.Id];
    }

    private void OnClick()
    {
        if (_specie == null)
            return;
        _hop.Play(0.12f);
        _onTap?.Invoke(_specie);
    }

    private void DrawDiamonds(Painter painter, SKRect bounds)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = _setup.Color };
        for (var x = bounds.Left + 6.5f; x < bounds.Right; x += 13)
        {
            using var outline = new SKPathBuilder();
            outline.AddPoly([new(x, bounds.MidY - 7), new(x + 6, bounds.MidY), new(x, bounds.MidY + 7), new(x - 6, bounds.MidY)], true);
            using var diamond = outline.Detach();
            painter.Canvas.DrawPath(diamond, paint);
        }
    }

    private void DrawLight(Painter painter, SKRect bounds)
    {
        // Other rarities get no light. The colour is fixed, so the slots can share one key.
        if (_setup.Rarity == Rarity.Rare)
            painter.Cached("Rare creature's light", bounds, static (canvas, size) => DrawGlow(canvas, size, SKColor.Parse("#9FE8FF").WithAlpha(0x80)));
    }

    /// <summary>
    /// Runs from the full colour in the middle through half its alpha at half the radius to nothing
    /// at the edge: 0x80 becomes 0x40, then 0. The radius comes from the width, so a flat box would
    /// cut the circle.
    /// </summary>
    internal static void DrawGlow(SKCanvas canvas, SKSize size, SKColor color)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        using var glow = new SKPaint { Shader = SKShader.CreateRadialGradient(middle, size.Width / 2,
            [color, color.WithAlpha((byte)(color.Alpha / 2)), color.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp) };
        canvas.DrawRect(SKRect.Create(size), glow);
    }

    private static void DrawShadow(SKCanvas canvas, SKSize size)
    {
        using var shadow = new SKPaint { IsAntialias = true, Color = new SKColor(0, 0, 0, 0x60), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4) };
        // Smaller than its box, to leave the blur room to run out: 124 by 22 gives radii of 50 and
        // 5.
        canvas.DrawOval(size.Width / 2, size.Height / 2, (size.Width / 2) - 12, (size.Height / 2) - 6, shadow);
    }

    private static void DrawEgg(SKCanvas canvas, SKSize size)
    {
        using var outline = new SKPathBuilder();
        // The 2 units at the top and the sides leave room for the rim, whose stroke reaches 1 unit
        // beyond the outline.
        outline.MoveTo(size.Width / 2, 2);
        outline.CubicTo(new SKPoint(size.Width * 0.84f, 2), new SKPoint(size.Width - 2, size.Height * 0.44f), new SKPoint(size.Width - 2, size.Height * 0.62f));
        // The control points lie below the box, yet the curve stays inside: halfway it reaches
        // 0.25 * 0.62 + 0.75 * 1.12 = 0.995 of the height.
        outline.CubicTo(new SKPoint(size.Width - 2, size.Height * 1.12f), new SKPoint(2, size.Height * 1.12f), new SKPoint(2, size.Height * 0.62f));
        outline.CubicTo(new SKPoint(2, size.Height * 0.44f), new SKPoint(size.Width * 0.16f, 2), new SKPoint(size.Width / 2, 2));
        outline.Close();
        using var egg = outline.Detach();
        using var shell = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(new SKPoint(size.Width * 0.36f, size.Height * 0.28f), size.Height * 0.85f,
                [SKColor.Parse("#6A5F96"), SKColor.Parse("#453B6E"), SKColor.Parse("#2A2250")], [0, 0.45f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(egg, shell);
        using var rim = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2, Color = SKColor.Parse("#8F83BF").WithAlpha(0x90) };
        canvas.DrawPath(egg, rim);
    }
}

/// <summary>How much room a creature gets, and in which light it stands.</summary>
internal sealed record SpecieSlotSetup(Rarity Rarity, float Width, float Height, SKColor Color);
