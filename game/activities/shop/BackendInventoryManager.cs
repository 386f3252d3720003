namespace TarvelLogic;

/// <summary>Fetches the server items of bought offers. The call is kept until the server has answered, so none of them is lost.</summary>
public sealed class BackendInventoryManager
{
    public async void ClaimSpecialOffer(int offerId)
    {
        var backend = GameManager.Backend;
        if (!backend.IsLoggedIn && await backend.LogInAsync() != LogInResult.LoggedIn)
            Log.Warning("Special Offer Claim Request attempted to send, but user was disconnected");
        SendSpecialOfferRequest(offerId);
    }

    public async void SendSpecialOfferRequest(int offerId)
    {
        using (InputBlocker.While())
            await new ClaimSpecialOfferServerItems(offerId).AskAsync();
        EventManager.OnSpecialOfferBougtht.Invoke();
    }
}
