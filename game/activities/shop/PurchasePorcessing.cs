namespace Tarvello;

/// <summary>Buys in the store, one purchase at a time, and hands over what was bought: once, whatever happens on the way.</summary>
public sealed class PurchasePorcessing
{
    private bool _isProcessingPayment;

    /// <summary>A real one may take its place.</summary>
    public IStore Store { get; set; } = new LocalStore();

    /// <summary>A purchase was begun, and the player has not heard or not answered yet what became of it.</summary>
    public bool IsProcessingPayment => _isProcessingPayment;

    internal void Buy(string productId, int offerId, string payload, OfferType type)
    {
        if (_isProcessingPayment)
        {
            Log.Warning("A purchase is already being processed");
            return;
        }

        if (Store.FirstNotice is not { } notice || GameMaster.Settings.IsStoreNoticeAccepted)
        {
            Begin(productId, offerId, payload, type);
            return;
        }

        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isAgreed =>
        {
            if (!isAgreed || _isProcessingPayment)
                return;
            GameMaster.Settings.IsStoreNoticeAccepted = true;
            Begin(productId, offerId, payload, type);
        }, notice) { HeaderText = "STORE_FIRST_HEADER", YesButtonText = "STORE_FIRST_YES", NoButtonText = "STORE_FIRST_NO" });
    }

    public void OnInappPurchaseProcessingFinished(PurchasedProduct product)
    {
        EventsManager.OnPurchaseProcessingFinished.Invoke();
        if (product.Result == PurchaseStatus.Unknown)
        {
            ShowTryAgainPopup(product);
            return;
        }

        try
        {
            if (product.Result == PurchaseStatus.Validated)
                HandOver(product);
        }
        finally
        {
            _isProcessingPayment = false;
        }
    }

    public void ShowTryAgainPopup(PurchasedProduct product)
    {
        var isAnswered = false;
        var question = new ConfirmPopup.SetupConfig(isRetry =>
        {
            isAnswered = true;
            if (isRetry)
            {
                _isProcessingPayment = false;
                Store.Retry();
            }
            else
            {
                ContactSupport(product.ProdId, product.InternalOfferId);
            }
        }, "IAP_VERIFICATION_RETRY_LATER_INFO")
        {
            HeaderText = "CONFIRM", YesButtonText = "RETRY", NoButtonText = "SUPPORT", ShowCloseButton = true, CreatePicture = StorePlanet.CreateWaiting,
        };
        // Whatever closes the question, the back key too: otherwise nothing could be bought any more.
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, question, onHidden: () =>
        {
            if (!isAnswered)
                OnTryAgainCloseButton();
        });
    }

    public void OnTryAgainCloseButton()
    {
        _isProcessingPayment = false;
    }

    public void ContactSupport(string productId, int internalOfferId)
    {
        OnTryAgainCloseButton();
        GameManager.Backend.Support.ContactSupport("Purchase Processing", "productId : " + productId, $"productInternalOfferId : {internalOfferId}");
    }

    private void Begin(string productId, int offerId, string payload, OfferType type)
    {
        _isProcessingPayment = true;
        EventsManager.OnPurchaseProcessingStarted.Invoke();
        Store.Buy(productId, offerId, payload, type);
    }

    /// <summary>The goods and the purchase's number reach the disk in one save. Until they do, the store keeps the purchase and tells of it again.</summary>
    private void HandOver(PurchasedProduct product)
    {
        if (!GameManager.Player.TryNotePurchase(product.Id))
        {
            if (GameMaster.Settings.IsInSave(product.Id))
                Store.Finish(product.Id);
            return;
        }

        try
        {
            Preferences.Current.Together(() =>
            {
                GameManager.Shop.OfferBought(product);
                GameManager.SaveImmediate();
            });
            Store.Finish(product.Id);
        }
        catch (IOException exception)
        {
            Log.Error($"What was bought is not saved yet: {exception.Message}");
        }
    }
}
