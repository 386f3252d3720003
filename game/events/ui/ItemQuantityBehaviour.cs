/*
 * Shows an item's picture beside the amount the player owns. SetupItem names the item; Refresh
 * reads both anew then, on enabling, and when progress or the item list is refreshed.
 */
namespace Tarvello;

/// <summary>An item's picture and how much of it the player owns.</summary>
public sealed class ItemQuantityBehaviour : Component
{
    internal readonly Picture _icon = new("") { CatchesPointer = false };
    internal readonly Label _amount = new("", Look.Amount with { Size = 22 }) { FitsWidth = true };

    private int _itemId;

    public SceneObject Create(string name = "Owned") => new SceneObject(name,
        new Panel(Look.Hollow) { CatchesPointer = false }, this,
        new Row { Spacing = 9, Padding = new Padding(12, 0), Align = Align.Center, CrossAlign = Align.Center })
    {
        new SceneObject("Icon", _icon).Size(34, 34), new SceneObject("Amount", _amount).Size(0, 34),
    }.Size(150, 46);

    public void SetupItem(int itemId)
    {
        _itemId = itemId;
        Refresh();
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnEventsProgressesRefreshed, Refresh);
        Listen(EventManager.OnItemListRefresh, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        // Enabling may come before SetupItem, while the id is still 0. Then, or when the id yields
        // no item, picture and amount stay as they are.
        if (_itemId == 0 || Item.Create(1, _itemId) is not { } item)
            return;
        _icon.Id = item.Graphic;
        _amount.Text = StringFormat.FormatCurrency(item.GetOwnedAmount());
    }
}
