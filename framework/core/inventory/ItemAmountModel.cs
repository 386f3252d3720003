/*
 * Pairs an item id with an amount; when an Inventory is filled from a list, the last pair for an
 * id wins.
 */
namespace OrrisKit.InventoryModule;

public class ItemAmountModel
{
    public int Id { get; set; }

    public double Amount { get; set; }
}
