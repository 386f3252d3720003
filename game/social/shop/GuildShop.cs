/*
 * Keeps the offers of the guild shop, split into those for the leader and those for members,
 * together with the current guild's purchase counts. Both lists and the counts are made on first
 * use; new data drops the lists, and a change of guild, heard through OnGuildRefreshed, drops the
 * counts. TakePurchase stands apart and pays the price once a purchase is answered.
 */
namespace TarvelLogic;

/// <summary>Where guild coins go: things for each member, and some that the whole guild has.</summary>
public sealed class GuildShop : DataObject<GuildShopModel>
{
    private readonly Listening _listening = new();
    private List<GuildShopOffer>? _leaderProducts;
    private List<GuildShopOffer>? _memberProducts;
    private ShopProgressRealtime? _shopProgress;
    /// <summary>
    /// The guild that _shopProgress was made for; set only together with it.
    /// </summary>
    private string? _cachedGuildId;

    public GuildShop(GuildShopModel? model, bool dontWarnAboutMissingData)
        : base(model, dontWarnAboutMissingData) => _listening.Add(EventManager.OnGuildRefreshed, ForgetOldGuild);

    public GuildShopVideoRewards GuildShopVideoRewards { get; } = new();

    public List<GuildShopOffer> LeaderProducts => _leaderProducts ??= GetOffers(ShopOfferOrigin.GuildLeaderShop);

    public List<GuildShopOffer> MemberProducts => _memberProducts ??= GetOffers(ShopOfferOrigin.GuildMemberShop);

    /// <summary>What was bought this week. None without a guild.</summary>
    public ShopProgressRealtime? ShopProgress
    {
        get
        {
            // Counts that exist are returned even if the guild has changed meanwhile;
            // ForgetOldGuild is what replaces them.
            if (_shopProgress != null || !IsInTheGuild)
                return _shopProgress;
            _cachedGuildId = GuildId;
            return _shopProgress = new ShopProgressRealtime();
        }
    }

    public bool IsInTheGuild => !string.IsNullOrEmpty(GuildId);

    public string TimeTillLimitResetText
    {
        get
        {
            // Reading ShopProgress can create the counts, though it does not connect them. Without
            // a guild there are 0 seconds and the text is empty.
            var seconds = ShopProgress is { } progress ? Timer.GetSecondsLeft(progress.ResetTimestamp, true) : 0;
            return seconds <= 0 ? "" : GameManager.Language.Get("GUILD_SHOP_TIME_TILL_RESET", IconStringGetter.GetIcon(TextIcon.Clock), StringFormatter.TimeWithSymbols(seconds, rounded: true));
        }
    }

    private static string? GuildId => GameManager.Backend.Guilds.MyGuild?.GuildId;

    /// <summary>The price goes with the answer, also when the game was started anew before it came.</summary>
    internal static void TakePurchase(RequestResponse answer, OpenCall call)
    {
        var shop = GameManager.Backend.GuildShop;
        // Nothing is paid unless the call names a positive id that is still among the offers and
        // has a price.
        if (call.Whole("offerId") is > 0 and var id && shop.Data?.Offers.Find(offer => offer.Id == id)?.Price is { } price)
            GuildParty.Pay(price.TemplateId, price.Amount);
    }

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        (_leaderProducts, _memberProducts) = (null, null);
    }

    private List<GuildShopOffer> GetOffers(ShopOfferOrigin origin) => [.. (Data?.Offers ?? []).Where(offer => offer.Origin == origin).Select(static offer => new GuildShopOffer(offer))];

    private void ForgetOldGuild()
    {
        // A refresh within the same guild keeps the counts and their connection.
        if (_shopProgress is not { } old || GuildId == _cachedGuildId)
            return;
        // An open shop goes on with the new guild's counts.
        var isOpen = old.IsConnected;
        // Whether it was connected has to be read before this, as the new counts follow the old
        // state.
        old.Disconnect();
        _shopProgress = null;
        // The getter makes counts for the new guild, or gives null when the player has left
        // without joining another.
        if (isOpen)
            ShopProgress?.Connect();
        // Comes last, so that listeners who read ShopProgress no longer meet the old guild's
        // counts.
        EventManager.OnGuildShopRefreshed.Invoke();
    }
}
