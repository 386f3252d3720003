/*
 * Builds the store's catalogue from the shared content folder when it is first read and then keeps
 * it, unless one was given at initialisation.
 */
using Tarvello.Contract;

public sealed partial class ScriptableObjectConfigsManager
{
    public StoreCatalogue Store { get => field ??= new StoreCatalogue(new SharedContent(SharedContent.FindFolder())); init; }
}
