/*
 * Keeps texts by key in one dictionary for the whole process, in memory only, so they are gone
 * when it ends.
 */
namespace OrrisKit;

/// <summary>Stands in until the engine keeps preferences on disk.</summary>
internal static class Preferences
{
    private static readonly Dictionary<string, string> Texts = [];

    /// <summary>
    /// Gives null for a missing key, where the indexer would throw.
    /// </summary>
    public static string? Get(string key) => Texts.GetValueOrDefault(key);

    public static void Set(string key, string text) => Texts[key] = text;

    public static bool Has(string key) => Texts.ContainsKey(key);

    public static void Delete(string key) => Texts.Remove(key);

    public static void DeleteAll() => Texts.Clear();
}
