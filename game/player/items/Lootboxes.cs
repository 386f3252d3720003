namespace TarvelLogic;

/// <summary>Opens the packages whose content the server draws. What was won comes with the answer.</summary>
public sealed class Lootboxes
{
    /// <param name="onFinish">Called however the call ends.</param>
    public void OpenLootbox(int id, double amount, Action? onFinish)
    {
        InputBlocker.Block();
        new LootboxesOpenLootRequest(id, Math.Round(amount, MidpointRounding.ToEven), null)
            .Finally(() =>
            {
                InputBlocker.Unblock();
                onFinish?.Invoke();
                EventManager.InventoryStateChanged.Invoke();
            })
            .Send();
    }
}
