namespace TarvelLogic;

/// <summary>The products that the store sells.</summary>
public sealed class Shop
{
    public ShopRemoteData? RemoteData { get; set; }

    public void Initialize(GameSave save) { }

    public void Update(List<ShopProduct>? products) { }

    public bool IsAnyFeaturedProductAvailable() => false;

    public void Buy(string productId, int offerId, OfferType type) { }
}

public sealed class ShopProduct
{
    public int Id { get; set; }
}

/// <summary>Products that the server adds.</summary>
public sealed class ShopRemoteData;
