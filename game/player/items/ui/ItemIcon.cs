namespace Tarvello;

/// <summary>The picture of an item with its amount.</summary>
public sealed class ItemIcon : Component
{
    public Box IconRect => Box;
}
