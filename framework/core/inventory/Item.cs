/*
 * Gives inventories their view of an item by reading id and expiry from its template record at
 * each access. Subclasses supply the name, the analytics flag and the scene object, and must
 * override whichever throwing members they use.
 */
using Engine;
using OrrisKit.DataModels;
using OrrisKit.Networking;

namespace OrrisKit.InventoryModule;

/// <summary>An item over its template record.</summary>
public abstract class Item(ItemModel? model, bool dontWarnAboutMissingData = false)
    : DataObject<ItemModel>(model, dontWarnAboutMissingData), IItem
{
    public virtual int Id => Data.Id;

    public virtual bool IsTimeValid => Data.IsTimeValid;

    public virtual double ValiditySeconds => Data.ValiditySeconds;

    public virtual string? InventoryOrigin { get; set; }

    /// <summary>
    /// Inventory.AddItem reads this when it is given an object, so items added that way need an
    /// override.
    /// </summary>
    public virtual double Amount => throw new NotImplementedException("Not implemented Amount method");

    public abstract string Name { get; }

    public abstract bool IgnoreAnalytics { get; set; }

    /// <summary>The scene object that shows the item.</summary>
    public abstract SceneObject? GraphicGo { get; }

    /// <summary>Id of the item's picture.</summary>
    public virtual string GetGraphic() => throw new NotImplementedException("Not implemented Graphic");
}
