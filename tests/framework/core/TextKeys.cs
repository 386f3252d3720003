using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json;

namespace OrrisKit.Tests;

/// <summary>Finds the texts that files ask for by key and that English lacks. The game's tests use it too.</summary>
internal static partial class TextKeys
{
    /// <summary>Upper-case words in the code that name something else than a text. A star at the end stands for anything.</summary>
    private static readonly string[] NotTexts = ["TARVELLO_*", "XDG_*", "POST", "NOTE_*", "TAG_*", "XP_VIDEO_WATCHED"];

    /// <summary>Folders of built files, and of screens filled with sample data.</summary>
    private static readonly string[] Skipped = ["obj", "samples"];

    private static readonly string Project = Path.GetDirectoryName(ContentFolder.Path)!;

    public static Dictionary<string, string> English() =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(ContentFolder.File("texts/en.json")))!;

    /// <summary>Upper-case words in quotes, such as "CONFIRM_QUIT" or "SETTINGS". An example in a comment needs no text.</summary>
    public static void CheckCode(string folder) => Check(folder, "*.cs", KeyInCode());

    /// <summary>Values of fields such as "NameTag".</summary>
    public static void CheckData(string folder) => Check(folder, "*.json", KeyInData());

    private static void Check(string folder, string files, Regex key)
    {
        var path = Path.Combine(Project, folder);
        if (!Directory.Exists(path))
            return;
        var texts = English();
        var missing =
            from file in Directory.EnumerateFiles(path, files, SearchOption.AllDirectories)
            // Names of made-up players and guilds are nobody's text.
            where !file.Split(Path.DirectorySeparatorChar).Intersect(Skipped).Any() && !file.EndsWith("Samples.cs")
            from Match match in key.Matches(File.ReadAllText(file))
            let name = match.Groups[1].Value
            where !texts.ContainsKey(name) && !NotTexts.Any(other => other.EndsWith('*') ? name.StartsWith(other[..^1]) : name == other)
            group Path.GetRelativePath(Project, file) by name into uses
            orderby uses.Key
            select $"{uses.Key} ({uses.First()})";
        var list = string.Join("\n", missing);
        Assert.True(list == "", $"Write these texts into content/texts/en.json (or, what is no text, into {nameof(NotTexts)} of {nameof(TextKeys)}.cs):\n{list}");
    }

    [GeneratedRegex("(?<!///.*)\"([A-Z][A-Z0-9]*(?:_[A-Z0-9]+)+|[A-Z]{4,})\"")]
    private static partial Regex KeyInCode();

    [GeneratedRegex("""(?:Tag|Key)"\s*:\s*"([A-Z][A-Z0-9_]+)""")]
    private static partial Regex KeyInData();
}
