using System.Text.RegularExpressions;

namespace Tarvello.Tests;

/// <summary>What a translation lacks, beside the English texts.</summary>
internal static partial class TranslationFaults
{
    /// <summary>The cloud over a speaker's head holds no more.</summary>
    private const int LongestLine = 80;

    /// <param name="isFinished">Others may lack texts, but none that they have may be wrong.</param>
    public static IEnumerable<string> Find(IReadOnlyDictionary<string, string> english, IReadOnlyDictionary<string, string> texts, bool isFinished)
    {
        foreach (var key in isFinished ? english.Keys.Except(texts.Keys) : [])
            yield return key + " is missing";
        foreach (var (key, text) in texts)
        {
            if (!english.TryGetValue(key, out var original))
                yield return key + " is no text of the game";
            else if (string.IsNullOrWhiteSpace(text) != string.IsNullOrWhiteSpace(original))
                yield return key + " is empty";
            else if (Marks(original) is var wanted && Marks(text) is var found && wanted != found)
                yield return $"{key} has the marks \"{found}\" in place of \"{wanted}\"";
            else if (Spoken().IsMatch(key) && text.Length > LongestLine)
                yield return $"{key} is spoken, and has {text.Length} characters in place of {LongestLine} at most";
        }
    }

    /// <summary>Values, tags and icons. Their order is the language's own.</summary>
    private static string Marks(string text) => string.Join(' ', Mark().Matches(text).Select(static mark => mark.Value).Order(StringComparer.Ordinal));

    [GeneratedRegex("""\{[^}]*\}|<[^>]*>""")]
    private static partial Regex Mark();

    [GeneratedRegex("^(STORY|FIRST_WORDS|NPC_OFFER)_|^EVENT_.*_CLOUD$")]
    private static partial Regex Spoken();
}
