/*
 * Calls the three links of the privacy screen, catches their addresses instead of opening them,
 * and fetches the pages over the network, so it needs a connection to pass.
 */
using Engine;

namespace Tarvello.Tests;

public sealed class LegalPagesTests
{
    [Fact]
    public void ThePrivacyScreenSLinksLeadToPagesThatExist()
    {
        using var game = new PlayedGame().Play();
        var opened = new List<string>();
        WebLinks.Opener = address =>
        {
            opened.Add(address);
            return true;
        };
        var privacy = OrrisKit.GameMaster.Privacy!;
        privacy.OpenPrivacyPolicyURLRemote();
        privacy.OpenTermsOfServiceURLRemote();
        privacy.OpenDoNotSellMyDataLink();

        using var browser = new HttpClient();
        // Fails if a link opened nothing or two of them lead to the same address.
        Assert.Equal(3, opened.Distinct().Count());
        foreach (var address in opened)
        {
            using var answer = browser.Send(new HttpRequestMessage(HttpMethod.Get, address));
            using var page = new StreamReader(answer.Content.ReadAsStream());
            Assert.Contains("<h1>", page.ReadToEnd());
        }
    }
}
