/*
 * Pairs an item template with an amount: Create finds the template by id through
 * GameManager.Items, the properties read from it, and Spend takes the whole amount out of the
 * player's inventory.
 */
namespace TarvelLogic;

/// <summary>An item template with an amount.</summary>
public sealed class Item(ItemModel model, double amount)
{
    public int Id => model.Id;

    public double Amount => amount;

    public string Name => model.NameTag;

    public ItemType Type => model.Type;

    public bool IsTimeValid => model.IsTimeValid;

    public double ValiditySeconds => model.ValiditySeconds;

    /// <summary>
    /// Null when no template has the id.
    /// </summary>
    public static Item? Create(double amount, int id) => GameManager.Items.Create(amount, id);

    public bool IsTrophie() => Type == ItemType.Trophy;

    public bool IsAvatar() => Type == ItemType.Avatar;

    public void Spend() => GameManager.Player.GetInventory().Spend(Id, Amount);
}
