using System.Text;

namespace OrrisKit.Tests;

public class TextsTests
{
    [Fact]
    public void EveryKeyHasAnEnglishText() => TextKeys.CheckCode("framework");

    [Fact]
    public void EveryTextCanBeFilledIn()
    {
        var broken = TextKeys.English().Where(text => !CanBeFilledIn(text.Value)).Select(text => text.Key);
        Assert.True(!broken.Any(), $"Literal braces are written twice in content/texts/en.json: {string.Join(", ", broken)}");
    }

    private static bool CanBeFilledIn(string text)
    {
        try
        {
            CompositeFormat.Parse(text);
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
