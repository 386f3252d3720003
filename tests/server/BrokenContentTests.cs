/*
 * Checks that Features.Check finds mistakes in content files, on a copy of the sample data that is
 * spoiled step by step. A key that nothing reads is only reported through OnUnknown, while a file
 * that can't be used ends in an exception.
 */
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

public sealed class BrokenContentTests
{
    /// <summary>Features read their files late, and players must not be the first to hear of a mistake.</summary>
    [Theory]
    [InlineData("items", """[{"Id":1,"Type":""")]
    [InlineData("guild_shop", """{"Offers":5}""")]
    [InlineData("guild_shop", """[{"Id":1},{"Id":1}]""", "GuildShops")]
    [InlineData("network_config", """{"GuildsUnlockLevelV2":"many"}""")]
    public void AServerNamesTheFileBeforeItStarts(string name, string text, string? said = null)
    {
        using var folder = new TemporaryFolder();
        var unknown = new List<string>();
        var content = new SharedContent(folder.Path) { OnUnknown = unknown.Add };
        Directory.CreateDirectory(Path.Combine(folder.Path, "data"));
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "sample", "data")))
            File.Copy(file, Path.Combine(folder.Path, "data", Path.GetFileName(file)));
        Features.Check(content);
        // The untouched copy has to pass first, or the later complaints would prove nothing.
        Assert.Empty(unknown);
        File.WriteAllText(content.FileOf("welcome_letter"), """{"Sender":"Us","Mesage":"Hello."}""");
        Features.Check(content);
        Assert.Contains("welcome_letter.json: nothing reads \"Mesage\"", Assert.Single(unknown));
        File.WriteAllText(content.FileOf(name), text);
        // The message has to name the file, unless the case gives other words to look for, as the
        // one with the doubled Id does.
        Assert.Contains(said ?? name + ".json", Assert.Throws<InvalidDataException>(() => Features.Check(content)).Message);
    }
}
