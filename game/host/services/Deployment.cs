namespace Tarvello;

/// <summary>What belongs to whoever publishes the game: addresses and the keys of services. None of it stands in the code.</summary>
public sealed class Deployment
{
    public static Deployment Current => field ??= GameContent.Record<Deployment>("deployment");

    public string SupportAddress { get; set; } = "";

    public string CompanyName { get; set; } = "";

    /// <summary>An empty page address stands for the page that the game's own server shows.</summary>
    public string PrivacyPolicyPage { get; set; } = "";

    public string TermsOfServicePage { get; set; } = "";

    public string DoNotSellMyDataPage { get; set; } = "";

    /// <summary>Where the game can be reviewed. While it is empty nobody is asked to.</summary>
    public string StorePage { get; set; } = "";

    public string AdSdkKey { get; set; } = "";

    public string RewardedAdUnit { get; set; } = "";

    public string BannerAdUnit { get; set; } = "";

    public string AttributionAppToken { get; set; } = "";

    /// <summary>The events that attribution hears of, with the names that it gives them.</summary>
    public Dictionary<string, string> AttributionEventTokens { get; set; } = [];
}
