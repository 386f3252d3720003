namespace TarvelLogic;

/// <summary>The shops that sell for the game's own currencies and things, and restock by themselves.</summary>
public sealed class GameShops(GameShopConfigurations? config, bool dontWarnAboutMissingData)
    : DataObject<GameShopConfigurations>(config, dontWarnAboutMissingData)
{
    private const double HalfADay = 43200;

    private readonly Dictionary<GameShopType, GameShop?> _cachedShops = [];
    private readonly Listening _listening = new();
    private List<GameShop>? _shops;

    public List<GameShop> Shops => _shops ??= Data?.GameShops.ConvertAll(static model => new GameShop(model)) ?? [];

    public GameShop? GetShopOfType(GameShopType type)
    {
        if (_cachedShops.TryGetValue(type, out var shop))
            return shop;
        if (Shops.Find(shop => shop.ShopType == type) is not { } found)
        {
            Log.Error($"Didn't found shop by type: {type}");
            return null;
        }

        return _cachedShops[type] = found;
    }

    public void Loop()
    {
        if (!GameManager.IsPlaying)
            return;
        RefreshShopsIfNeeded();
        RefreshGemsRefreshBuyCount();
    }

    public void RefreshShopsIfNeeded()
    {
        foreach (var shop in Shops)
        {
            shop.FollowClock();
            if (shop.IsRefreshRequired)
                shop.RefreshInternal();
        }
    }

    /// <summary>With each day, restocking for gems is cheap again.</summary>
    public void RefreshGemsRefreshBuyCount()
    {
        var player = GameManager.Player;
        var today = Timer.DayTimestamp() + 1;
        // The server's clock moves the day by moments, and a clock that was set back makes nobody wait, nor does it bring a new day.
        if (Math.Abs(today - player.LastShopsRefreshPriceReset) < HalfADay)
            return;
        if (today > player.LastShopsRefreshPriceReset)
            player.ShopsGemsRefreshCount = null;
        player.LastShopsRefreshPriceReset = today;
        EventManager.OnShopRefreshPricesReset.Invoke();
    }

    protected override void OnDataRefreshed()
    {
        _listening.End();
        _listening.Add(EventManager.Loop, Loop);
        _shops = null;
        _cachedShops.Clear();
        base.OnDataRefreshed();
    }
}
