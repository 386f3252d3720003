/*
 * Shows how many gems the piggy bank holds and sells the breaking of it. Setup fetches the package
 * and its store entry into the two fields, then has the amount and the button drawn; it runs again
 * when the bank is broken. SetupButton also runs alone, after a purchase has ended or popups have
 * changed, and then relies on the fields the last Setup left.
 */
namespace Tarvello;

/// <summary>The bank into which a share of all spent gems goes. Who breaks it has them back.</summary>
public sealed class PiggyBankSlotBehaviour : Component
{
    internal readonly ButtonLoader _buyButton;
    internal readonly Label _amountOfGems = new("", Look.Heading with { Size = 33, SmallestSize = 18 });

    private ShopProduct? _product;
    private StoreProduct? _storeProduct;

    internal PiggyBankSlotBehaviour() => _buyButton = new ButtonLoader("", ButtonColor.Green, OnClickBuyButton);

    internal static SceneObject CreateCaption(TextAlign align) =>
        Look.Translated("PIGGY_BANK_FILLS", Look.Body with { Size = 19, Align = align, MaxLines = 2, Color = Look.Lilac }, "Caption");

    public void Setup()
    {
        _product = GameManager.Shop.GetPiggyBankProduct();
        _storeProduct = GameMaster.PurchaseProcessing.Store.Find(_product?.ShopProductId);
        SetupCurrentAmount();
        SetupButton();
    }

    public void SetupCurrentAmount() => _amountOfGems.Text = $"{GameManager.Player.GetPiggyBankValue()} {IconStringGetter.GetIcon(TextIcon.Premium)}";

    public void SetupButton()
    {
        var isFilled = GameManager.Player.GetPiggyBankValue() > 0;
        // Can be pressed only if the package may be bought and at least one gem is in the bank.
        _buyButton.ShowPrice(_storeProduct, _product?.IsAbleToBeBought() == true && isFilled);
        // Why it can't be broken: there is nothing in it yet.
        if (_storeProduct != null && !isFilled)
            _buyButton.UpdateText(GameManager.Language.Get("PIGGY_BANK_EMPTY"), true);
    }

    public void OnClickBuyButton()
    {
        if (_product == null)
        {
            Log.Error("Product is null");
            return;
        }

        // Off before the purchase begins, so that a second tap can't begin another. SetupButton
        // runs again once purchase processing has finished.
        _buyButton.IsEnabled = false;
        if (_product.IsAbleToBeBought())
            GameManager.Player.BreakPiggyBank(null);
        else
            Log.Error("Product is not able to be bogught");
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnPiggyBankBroken, Setup);
        // Whoever changed his mind can still break it.
        Listen(EventsManager.OnPurchaseProcessingFinished, SetupButton);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, SetupButton);
    }
}
