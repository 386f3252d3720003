namespace Tarvello;

/// <summary>An item on a card, with what there is of it at the corner. It can be tapped, and carried where the screen allows it.</summary>
internal sealed class ItemTile : Component
{
    private readonly Panel _card = new(Look.Card);
    private readonly StandingPicture _picture = new() { CatchesPointer = false };
    private readonly Label _amount = new("", Look.BadgeText with { Size = 18 }) { FitsWidth = true };
    private readonly Draggable _draggable = new();
    private readonly Bounce _hop = new();
    private readonly SceneObject _badge;

    private ItemTile() => _badge = new SceneObject("Amount",
        new Panel(Look.GreenBadge with { Corners = 13 }) { CatchesPointer = false }, new Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch })
    {
        new SceneObject("Text", _amount),
    };

    public Item? Item { get; private set; }

    public Action<Item>? OnClick { get; set; }

    public static SceneObject Create()
    {
        var tile = new ItemTile();
        return new SceneObject("Item", tile._card, new Button(tile.Click), tile._draggable, tile)
        {
            new SceneObject("Thing", tile._picture, tile._hop).Fill(16, 12, 16, 20),
            tile._badge.Size(0, 26).At(Anchor.BottomRight, 4, -4),
        };
    }

    /// <param name="isCarried">The player can also take it to its place.</param>
    public void SetItem(Item item, bool isCarried = false)
    {
        Item = item;
        SceneObject.Name = item.GetName();
        _picture.Id = item.Graphic;
        _amount.Text = StringFormat.FormatCurrency(item.Amount);
        _badge.SetActive(item.Amount > 0);
        _draggable.Cargo = isCarried ? item : null;
    }

    private void Click()
    {
        if (Item == null)
            return;
        _hop.Play(0.12f);
        OnClick?.Invoke(Item);
    }
}
