/*
 * Checks that the framework's text keys exist in English and that each English text is a valid
 * format string.
 */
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
        Assert.True(!broken.Any(), $"Literal braces are written twice in content/texts/en.json, and values are counted from {{0}} on: {string.Join(", ", broken)}");
    }

    private static bool CanBeFilledIn(string text)
    {
        try
        {
            // A text may do without one of the values that it is given.
            var values = CompositeFormat.Parse(text).MinimumArgumentCount;
            // One unused value is tolerated: "{0} {2}" needs 3 and names 2, so 3 <= 1 + 2 passes,
            // while "{2}" alone fails with 3 > 1 + 1. The brace is left open to match "{0:N0}"
            // too.
            return values <= 1 + Enumerable.Range(0, values).Count(value => text.Contains("{" + value, StringComparison.Ordinal));
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
