/*
 * Shows a board about one creature and takes it away once there was time to read it. Show fills
 * the name and the text, either from the creature itself or, while it is locked, with the way to
 * find it, then sets _end and fades the board in. OnUpdate compares _end with the unscaled clock
 * and calls Hide, as a tap on the board does.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The board that tells about one creature, or how to find one that is missing. It goes by itself.</summary>
public sealed class SpeciePopup : Component
{
    private const double ShortestLook = 6;

    private static readonly PanelStyle Board = Look.Notice with { Fill = SKColor.Parse("#33226F"), FillBottom = SKColor.Parse("#24175A"), Corners = 20,
        BorderWidth = 2 };

    internal readonly Label _name = new("", Look.Heading with { Size = 22, SmallestSize = 14 });
    internal readonly Label _description = new("", Look.Body with { Size = 19, SmallestSize = 12, Place = TextPlace.Top, MaxLines = 3 });

    private readonly CanvasGroup _group = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly Panel _board = new(Board);
    /// <summary>
    /// Unscaled time at which the board goes; infinity means that nothing waits to be hidden.
    /// </summary>
    private double _end = double.PositiveInfinity;

    public SceneObject Create() => new SceneObject("About", _group, _board, new Button(Hide) { PressedScale = 1 }, this)
    {
        new SceneObject("Name", _name).FillTop(28, 8, 18, 18),
        new SceneObject("Text", _description).Fill(18, 38, 18, 8),
    };

    public void Show(Specie specie)
    {
        var isFound = specie.IsUnlocked();
        _board.Style = Board with { Border = SpecieSlotBehaviour.LookOf(specie.Rarity).Color };
        _name.Text = isFound ? $"{specie.GetName()}  {SpecieSlotBehaviour.GainOf(specie)}" : GameManager.Language.Get("SPECIE_MISSING");
        _description.Text = isFound ? specie.GetDescription() : WayTo(specie);
        // Six seconds at least, otherwise one more than both texts take to read: 3 and 4 seconds
        // give 8.
        _end = Time.UnscaledNow + Math.Max(ShortestLook, 1 + Reading.SecondsFor(_name.Text, _name.Style) + Reading.SecondsFor(_description.Text, _description.Style));
        this.Fade(_group, true);
    }

    public void Hide() => Hide(isAtOnce: false);

    public void Hide(bool isAtOnce)
    {
        // Otherwise OnUpdate would start the fade again in each frame after the end.
        _end = double.PositiveInfinity;
        this.Fade(_group, false, isAtOnce ? 0 : Motions.Short);
    }

    protected override void OnUpdate()
    {
        if (Time.UnscaledNow >= _end)
            Hide();
    }

    private static string WayTo(Specie specie) => GameManager.Researches.GetByUnlockedSPecieId(specie.Id) is { } research
        ? Look.Conditions(new Requirements { RequiredResearches = [research.Id] }) : "";
}
