/*
 * Checks which addresses are opened, and with which account details, when a link is clicked. Each
 * row clicks before the services start, then signs a player in and clicks again, with a fake
 * browser noting the pages. The token goes to the hosts listed in OwnWebHosts, over https or to
 * localhost, while the user id has a switch of its own and may go to other hosts.
 */
namespace OrrisKit.Tests;

public sealed class LinkTests
{
    [Theory]
    [InlineData("https://own.example/help", true, true, "https://own.example/help?token=token%20of%20ann%26co&userId=ann%26co&")]
    [InlineData("https://own.example/help?page=2", false, true, "https://own.example/help?page=2&userId=ann%26co&")]
    [InlineData("https://own.example/help#shop", false, true, "https://own.example/help?userId=ann%26co&#shop")]
    [InlineData("http://localhost/help", true, false, "http://localhost/help?token=token%20of%20ann%26co&")]
    [InlineData("http://own.example/help", true, false, "http://own.example/help")]
    [InlineData("https://other.example/help", true, true, "https://other.example/help?userId=ann%26co&")]
    [InlineData("https://own.example/help", false, false, "https://own.example/help")]
    public void OnlyTheGamesOwnPagesGetTheKeyToThePlayersAccount(string address, bool token, bool userId, string opened)
    {
        var pages = new List<string>();
        // The ampersand in the name shows that values are escaped: it arrives as %26 and does not
        // start a new parameter.
        var accounts = new FakeAccounts { Passwords = { ["ann&co"] = "secret" } };
        ServicesGame.Start(new PlatformServices { Cloud = new TestCloud(() => new CloudApplication { Accounts = accounts }), Browser = new Browser(pages) });
        // Written in capitals because hosts have to match whatever their case.
        GameMaster.OrriskitConfig = new OrriskitConfig { OwnWebHosts = ["OWN.example", "localhost"] };
        var link = new UrlComponentBehaviour { Url = address, AppendAuthToken = token, AppendUserId = userId };
        // Nobody is signed in yet, so the plain address opens, even if the row asks for a token.
        link.OnClick();
        ServicesGame.StartServices();
        _ = accounts.SignInWithPasswordAsync("ann&co", "secret");
        // Needed after signing in, so that there is a token to append; the short run lets it
        // arrive.
        GameMaster.Firebase.Auth.RefreshToken(retry: false, forceRefreshToken: false);
        ServicesGame.Run(0.2);
        link.OnClick();
        // The button has no switches and opens its address unchanged, also with a player signed
        // in.
        new UrlButtonBehaviour { _url = address }.OnClick();
        Assert.Equal([address, opened, address], pages);
        // No page is more its own than one of its own server.
        Assert.Equal(token, link.GetFormattedUrl("pages/help").Contains("token=", StringComparison.Ordinal));
    }

    private sealed class Browser(List<string> pages) : IWebBrowser
    {
        public void Open(Uri page) => pages.Add(page.AbsoluteUri);
    }
}
