using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json;

namespace OrrisKit.Tests;

/// <summary>What the code and the data ask for by key must have an English text.</summary>
public partial class TextsTests
{
    /// <summary>Upper-case words in the code that name something else than a text. A star at the end stands for anything.</summary>
    private static readonly string[] NotTexts = ["POST", "NOTE_*", "TAG_*"];

    private static readonly string Content = ContentFolder.Path;
    private static readonly string Project = Path.GetDirectoryName(Content)!;

    [Fact]
    public void EveryKeyHasAnEnglishText()
    {
        var texts = English();
        var missing =
            from use in KeysIn("framework", "*.cs", KeyInCode()).Concat(KeysIn("game", "*.cs", KeyInCode())).Concat(KeysIn("content/data", "*.json", KeyInData()))
            where !texts.ContainsKey(use.Key) && !NotTexts.Any(name => name.EndsWith('*') ? use.Key.StartsWith(name[..^1]) : use.Key == name)
            group use.File by use.Key into uses
            orderby uses.Key
            select $"{uses.Key} ({uses.First()})";
        var list = string.Join("\n", missing);
        Assert.True(list == "", $"Write these texts into content/texts/en.json (or, what is no text, into {nameof(NotTexts)} of this test):\n{list}");
    }

    [Fact]
    public void EveryTextCanBeFilledIn()
    {
        var broken = English().Where(text => !CanBeFilledIn(text.Value)).Select(text => text.Key);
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

    private static Dictionary<string, string> English() =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(ContentFolder.File("texts/en.json")))!;

    private static IEnumerable<(string Key, string File)> KeysIn(string folder, string files, Regex key)
    {
        var path = Path.Combine(Project, folder);
        return Directory.Exists(path)
            ? from file in Directory.EnumerateFiles(path, files, SearchOption.AllDirectories)
              where !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}")
              from Match match in key.Matches(File.ReadAllText(file))
              select (match.Groups[1].Value, Path.GetRelativePath(Project, file))
            : [];
    }

    [GeneratedRegex("\"([A-Z][A-Z0-9]*(?:_[A-Z0-9]+)+|[A-Z]{4,})\"")]
    private static partial Regex KeyInCode();

    [GeneratedRegex("""(?:Tag|Key)"\s*:\s*"([A-Z][A-Z0-9_]+)""")]
    private static partial Regex KeyInData();
}
