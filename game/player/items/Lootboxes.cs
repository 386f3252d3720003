namespace TarvelLogic;

/// <summary>Opens the packages whose content the server draws. What was won comes with the answer.</summary>
public sealed class Lootboxes
{
    /// <param name="onFinish">Called however the call ends.</param>
    public async void OpenLootbox(int id, double amount, Action? onFinish)
    {
        using (InputBlocker.While())
            await new LootboxesOpenLootRequest(id, Math.Round(amount, MidpointRounding.ToEven)).AskAsync();
        onFinish?.Invoke();
        EventManager.InventoryStateChanged.Invoke();
    }
}
