using Engine;

namespace Tarvello.Engine.Tests;

public sealed class WebLinksTests
{
    [Theory]
    [InlineData("https://example.org/terms?lang=pl#top", "https://example.org/terms?lang=pl#top")]
    [InlineData("HTTP://Example.org", "http://example.org/")]
    [InlineData("mailto:help@example.org?subject=My%20save", "mailto:help@example.org?subject=My%20save")]
    [InlineData("https://example.org/a b\";rm -rf ~", "https://example.org/a%20b%22;rm%20-rf%20~")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/usr/bin/true", null)]
    [InlineData("--help", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("steam://run/1", null)]
    [InlineData("example.org", null)]
    [InlineData("https://", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void OnlyWebAndMailAddressesAreOpened(string? address, string? opened)
    {
        var opener = WebLinks.Opener;
        string? handed = null;
        // The assignment yields the address, so this reports success for it. A refused address
        // must not get here, which leaves handed null.
        WebLinks.Opener = checkedAddress => (handed = checkedAddress) is not null;
        try
        {
            Assert.Equal(opened is not null, WebLinks.Open(address));
            Assert.Equal(opened, handed);
        }
        finally
        {
            WebLinks.Opener = opener;
        }
    }
}
