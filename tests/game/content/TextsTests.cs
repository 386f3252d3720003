/*
 * Checks that text keys used in code and data exist in English, and that translations agree with
 * the English texts. TranslationFaults.Find does the comparing, first on the real files and then
 * on a small made-up language with one text changed at a time.
 */
using Engine;
using Newtonsoft.Json;
using OrrisKit.Tests;

namespace Tarvello.Tests;

public class TextsTests
{
    [Fact]
    public void EveryKeyInTheCodeHasAnEnglishText() => TextKeys.CheckCode("game");

    [Fact]
    public void EveryKeyInTheDataHasAnEnglishText() => TextKeys.CheckData("content/data");

    [Fact]
    public void EveryFinishedLanguageHasAllTextsAndNoneIsWrong()
    {
        var english = TextKeys.English();
        var finished = File.ReadAllLines(ContentFolder.File("texts/finished.txt"));
        // The files are sorted because GetFiles promises no order. A language not listed in
        // finished.txt may lack texts, but its wrong ones are still reported.
        var faults =
            from file in Directory.GetFiles(ContentFolder.File("texts"), "*.json").Order()
            let texts = JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file))!
            from fault in TranslationFaults.Find(english, texts, finished.Contains(Path.GetFileNameWithoutExtension(file)))
            select $"{Path.GetFileName(file)}: {fault}";
        var list = string.Join('\n', faults);
        Assert.True(list == "", "Mend in content/texts:\n" + list);
    }

    /// <summary>
    /// "{1} von {0}" passes because marks are sorted before they are compared: both sides become
    /// "{0} {1}".
    /// </summary>
    [Theory]
    [InlineData("A", "{1} von {0}", "")]
    [InlineData("A", "{0}", "A has the marks \"{0}\" in place of \"{0} {1}\"")]
    [InlineData("B", "<color=#FFF>neu</color>", "B has the marks \"</color> <color=#FFF>\" in place of \"</color> <color={0}>\"")]
    [InlineData("C", "", "C is empty")]
    [InlineData("D", "Neu", "D is no text of the game")]
    [InlineData("STORY_1", "Ein Satz, der nicht in die Wolke passt, weil er länger ist, als eine Wolke breit und hoch ist.", "STORY_1 is spoken, and has 94 characters in place of 80 at most")]
    public void EachFaultOfATranslationIsNamed(string key, string text, string fault)
    {
        var english = new Dictionary<string, string> { ["A"] = "{0} of {1}", ["B"] = "<color={0}>new</color>", ["C"] = "New", ["STORY_1"] = "Hello." };
        // Starts as a copy of the English, so only the changed key can be at fault; D is added as
        // a new one.
        var texts = new Dictionary<string, string>(english) { [key] = text };
        Assert.Equal(fault, string.Join('\n', TranslationFaults.Find(english, texts, isFinished: false)));
        texts.Remove("A");
        Assert.Contains("A is missing", TranslationFaults.Find(english, texts, isFinished: true));
        Assert.DoesNotContain("A is missing", TranslationFaults.Find(english, texts, isFinished: false));
    }
}
