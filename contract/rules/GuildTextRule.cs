using System.Globalization;
using System.Text;

namespace Tarvello.Contract;

/// <summary>What a guild may be called and say of itself. Each check returns the text key of what is wrong; null when it is fine.</summary>
public static class GuildTextRule
{
    public const int ShortestName = 3;
    public const int LongestName = 25;
    public const int ShortestDescription = 4;
    public const int LongestDescription = 299;

    /// <param name="argument">What the text names: the length that is allowed, or the character that is not.</param>
    public static string? CheckName(string? name, out string argument)
    {
        argument = Text(ShortestName);
        if (name == null || LengthOf(name) < ShortestName || string.IsNullOrWhiteSpace(name))
            return "ALERT_GUILD_TOO_SHORT";
        argument = Text(LongestName);
        if (LengthOf(name) > LongestName)
            return "ALERT_GUILD_TOO_LONG";
        // The first one in this order is the one that the player hears of.
        foreach (var letter in NicknameRule.Forbidden)
        {
            if (!name.Contains(letter))
                continue;
            argument = letter.ToString();
            return "ALERT_GUILD_NAME_CONTAINS_NONALPHANUMERIC_CHAR";
        }
        return FindUnseen(name, out argument) ? "ALERT_GUILD_NAME_CONTAINS_NONALPHANUMERIC_CHAR" : null;
    }

    /// <summary>One line, whatever was typed or pasted: many would push the guild's page away.</summary>
    public static string InOneLine(string? description) => string.Join(' ', (description ?? "").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));

    /// <param name="argument">The length that the text names.</param>
    public static string? CheckDescription(string? description, out string argument)
    {
        argument = Text(ShortestDescription - 1);
        if (description == null || LengthOf(description) < ShortestDescription)
            return "ALERT_GUILD_DESC_TOO_SHORT";
        argument = Text(LongestDescription + 1);
        return LengthOf(description) > LongestDescription ? "ALERT_GUILD_DESC_TOO_LONG" : null;
    }

    /// <summary>A tag stands before names in the chat, where markup is read: it must not bring any of its own.</summary>
    /// <param name="argument">What the text names: the length that is allowed, or the character that is not.</param>
    public static string? CheckTag(string? tag, int longest, out string argument)
    {
        argument = Text(longest);
        if (string.IsNullOrWhiteSpace(tag) || LengthOf(tag) > longest)
            return "ALERT_MAX_GUILD_TAG_CHAR";
        if (tag.IndexOfAny(['<', '>']) is >= 0 and var place)
        {
            argument = tag[place].ToString();
            return "ALERT_GUILD_NAME_CONTAINS_NONALPHANUMERIC_CHAR";
        }
        return FindUnseen(tag, out argument) ? "ALERT_GUILD_NAME_CONTAINS_NONALPHANUMERIC_CHAR" : null;
    }

    /// <summary>What nobody can see would only serve to look like another guild.</summary>
    private static bool FindUnseen(string text, out string name)
    {
        var runes = text.EnumerateRunes().ToArray();
        name = "";
        for (var i = 0; i < runes.Length && name == ""; i++)
        {
            if (runes[i].Value != ' ' && !NicknameRule.IsAllowed(runes, i))
                name = $"U+{runes[i].Value:X4}";
        }
        return name != "";
    }

    /// <summary>In signs as a nickname's: an emoji is no longer than a letter.</summary>
    private static int LengthOf(string text) => text.EnumerateRunes().Count();

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
