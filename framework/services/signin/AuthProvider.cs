/*
 * Lists the ways to sign in and gives each the text id by which credentials and account entries
 * are compared.
 */
namespace OrrisKit;

public enum AuthProvider
{
    Unknown = 0,
    Anonymous = 1,
    Google = 2,
    Facebook = 3,
    Email = 4,
    GameCenter = 5,
    PlayGames = 6,
}

/// <summary>
/// Unknown and Anonymous share the id "unknown", so that id can't tell them apart.
/// </summary>
public static class AuthProviders
{
    /// <summary>The name that the sign-in service gives a provider.</summary>
    public static string GetProviderId(AuthProvider provider) => provider switch
    {
        AuthProvider.Google => "google",
        AuthProvider.Facebook => "facebook",
        AuthProvider.Email => "password",
        AuthProvider.GameCenter => "gameCenter",
        AuthProvider.PlayGames => "playGames",
        _ => "unknown",
    };
}
