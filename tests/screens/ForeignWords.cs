using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Tarvello.Tests;

/// <summary>Finds English that a translated screen still shows: words that stand in the English texts and in none of the language's own.</summary>
internal sealed partial class ForeignWords(string language)
{
    /// <summary>What players and the server say on the samples is English in every language. All of it stands in the samples' code.</summary>
    private static readonly string[] SaidByOthers =
    [
        .. Directory.EnumerateFiles(Path.GetDirectoryName(ContentFolder.Path)!, "*Samples.cs", SearchOption.AllDirectories)
            .SelectMany(static file => Quote().Matches(File.ReadAllText(file))).Select(static quote => string.Join(' ', Words(quote.Groups[1].Value)))
            .Where(static said => said.Length > 0).Distinct().OrderByDescending(static said => said.Length),
    ];

    private readonly HashSet<string> _english = [.. WordsOf("en").Except(WordsOf(language))];

    public IEnumerable<string> In(VisibleText text)
    {
        var words = string.Join(' ', Words(text.Layout.PlainText));
        if (!Find(words).Any() || SaidByOthers.Contains(words))
            return [];
        // A single word of theirs may be one of the game's, too. What is too long ends in its middle.
        var left = SaidByOthers.Where(static said => said.Contains(' ')).Aggregate(words, static (left, said) => left.Replace(said, "")).Trim();
        return (left.Contains(' ') || left != words) && SaidByOthers.Any(said => said.StartsWith(left, StringComparison.Ordinal))
            ? []
            : Find(left).Take(1).Select(static word => $"'{word}' is English");
    }

    private static IEnumerable<string> WordsOf(string language) =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(ContentFolder.File($"texts/{language}.json")))!.Values.SelectMany(Words);

    private static IEnumerable<string> Words(string text) => Word().Matches(Mark().Replace(text, " ")).Select(static word => word.Value.ToLowerInvariant());

    [GeneratedRegex(@"\p{L}{3,}")]
    private static partial Regex Word();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Mark();

    [GeneratedRegex(@"""((?:[^""\\\n]|\\.)+)""")]
    private static partial Regex Quote();

    private IEnumerable<string> Find(string words) => words.Split(' ').Where(_english.Contains);
}
