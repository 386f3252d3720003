using Engine;

namespace OrrisKit;

/// <summary>Opens a web page that may know who the player is. A button calls <see cref="OnClick"/>.</summary>
public sealed class UrlComponentBehaviour : Component
{
    private const string Token = "token";

    internal string Url = "";

    /// <summary>Whoever has the token can act as the player, so only the game's own pages get it.</summary>
    internal bool AppendAuthToken;

    internal bool AppendUserId;

    public void OnClick() => PlatformServices.Current.Browser.OpenPage(GetFormattedUrl(Url));

    public string GetFormattedUrl(string address) =>
        WebAddress.WithQuery(address, GetHtmlParameters().Where(parameter => parameter.Key != Token || WebAddress.IsOwn(address)));

    /// <summary>Nothing while nobody is signed in.</summary>
    public IReadOnlyDictionary<string, string> GetHtmlParameters()
    {
        var parameters = new OrderedDictionary<string, string>();
        if (GameMaster.Firebase.Auth is not { IsLoggedIn: true } auth)
            return parameters;
        if (AppendAuthToken && auth.Token is { Length: > 0 } token)
            parameters.Add(Token, token);
        if (AppendUserId && auth.User?.UserId is { Length: > 0 } userId)
            parameters.Add("userId", userId);
        return parameters;
    }
}
