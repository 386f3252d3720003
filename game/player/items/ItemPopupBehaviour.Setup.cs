namespace Tarvello;

public sealed partial class ItemPopupBehaviour
{
    /// <param name="Item">The one to show.</param>
    /// <param name="IsCalledFromInventory">The player holds it, so it can be used here.</param>
    public sealed record SetupConfig(Item Item, bool IsCalledFromInventory)
    {
        /// <summary>Its amount is what something takes.</summary>
        public bool IsNeeded { get; init; }
    }
}
