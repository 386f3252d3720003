/*
 * Draws one cell of the inventory's shelves. Create builds its parts once, and ScrollCellIndex
 * then gives the cell an Entry, which may differ each time, and switches icon, light and lamp to
 * suit it. OnUpdate calls ShowTimeLeft, which replaces the icon's tag by a countdown when the
 * inventory reports another number of seconds than _secondsLeft remembers.
 */
using SkiaSharp;

namespace Tarvello;

/// <summary>A place on a shelf of the inventory. A lamp hangs below the board above it; what the player has not seen yet stands before turning rays, and larger.</summary>
internal sealed class InventoryPlace : Component, IListCell
{
    public const float Height = 145;

    private const float BoardHeight = 18;

    private static readonly PanelStyle Back = new() { Fill = SKColor.Parse("#1D1252"), FillBottom = SKColor.Parse("#4A339C") };
    private static readonly PanelStyle Board = new() { Fill = SKColor.Parse("#A084F0"), FillBottom = SKColor.Parse("#6046BC") };

    private readonly SceneObject _icon = ItemIcon.Create();
    private readonly SceneObject _light;
    private readonly SceneObject _lamp = new("Lamp", Lamp.Light());
    private int _secondsLeft;

    private InventoryPlace() => _light = new SceneObject("Light", new Mask())
    {
        new SceneObject("Glow", new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFC06A").WithAlpha(0xC0))) { CatchesPointer = false })
            .Size(168, 168).At(Anchor.Center, 0, -6),
        new Rays(SKColor.Parse("#FFE9B0").WithAlpha(0xE0), 16, secondsPerTurn: 20).Create().Size(190, 190).At(Anchor.Center, 0, -6),
    };

    public static SceneObject Create()
    {
        var place = new InventoryPlace();
        place._icon.Get<ItemIcon>()!.OnClick = static item => item.ShowPopup(fromInventory: true);
        return new SceneObject("Place", new Panel(Back) { CatchesPointer = false }, place)
        {
            // It ends 12 above the bottom while the board is 18 high, so the lamp reaches 6 behind
            // the board and leaves no gap.
            place._lamp.Fill(14, 0, 14, BoardHeight - 6),
            place._light.Fill(0, 0, 0, BoardHeight),
            new SceneObject("Board", new Panel(Board) { CatchesPointer = false }).FillBottom(BoardHeight),
            place._icon,
        };
    }

    public void ScrollCellIndex(int index, object data)
    {
        var (item, isNew) = (Entry)data;
        SceneObject.Name = item?.GetName() ?? "Empty";
        _icon.SetActive(item != null);
        // In a cell of 145 a new item gets 133 of the height (145 - 4 - 8), and a known one 119
        // (145 - 18 - 8).
        _icon.Fill(isNew ? 10 : 20, isNew ? 4 : 18, isNew ? 10 : 20, 8);
        _icon.Get<ItemIcon>()!.SetItem(item);
        _light.SetActive(isNew);
        _lamp.SetActive(item != null && !isNew);
        // SetItem has just put the amount in the tag. If the seconds of the former item stayed
        // here and happened to match, ShowTimeLeft would return and leave the amount standing.
        _secondsLeft = 0;
        ShowTimeLeft();
    }

    protected override void OnUpdate() => ShowTimeLeft();

    /// <summary>Bots work from the moment that one has them: their tag counts down.</summary>
    private void ShowTimeLeft()
    {
        var icon = _icon.Get<ItemIcon>()!;
        // Zero seconds equal the reset value, so an item that doesn't run keeps its amount in the
        // tag. The "is var" part matches whatever comes and only names the result.
        if (icon.Item is not { } item || GameManager.Player.GetInventory().SecondsLeft(item.Id) is var seconds && seconds == _secondsLeft)
            return;
        _secondsLeft = seconds;
        icon.SetItem(item, IconStringGetter.GetIcon(TextIcon.Clock) + StringFormat.TimeLeft(seconds));
    }

    /// <param name="Item">None is a free place.</param>
    internal readonly record struct Entry(Item? Item, bool IsNew);
}
