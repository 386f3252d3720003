namespace Tarvello;

/// <summary>How attribution knows the game and its events.</summary>
public static class AndroidAdjustConfiguration
{
    public static string token => Deployment.Current.AttributionAppToken;

    public static IReadOnlyDictionary<string, string> events => Deployment.Current.AttributionEventTokens;
}
