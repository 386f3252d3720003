namespace TarvelLogic;

/// <summary>The products that the store sells.</summary>
public sealed class Shop
{
    public ShopRemoteData? RemoteData { get; set; }

    public void Initialize(GameSave save) { }

    public void Update(List<ShopProduct>? products) { }

    public ShopProduct? GetPiggyBankProduct()
    {
        Log.Error("Didn't find piggy bank product");
        return null;
    }

    public bool IsAnyFeaturedProductAvailable() => false;

    public void Buy(string productId, int offerId, OfferType type) { }
}

public sealed class ShopProduct
{
    public int Id { get; set; }

    public void Buy(OfferType type) { }
}

/// <summary>Products that the server adds.</summary>
public sealed class ShopRemoteData;
