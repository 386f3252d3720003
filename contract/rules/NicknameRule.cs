using System.Globalization;
using System.Text;

namespace Tarvello.Contract;

/// <summary>
/// What a player may be called. Others tell him by his name, so whatever can't be seen is refused: it would only serve to
/// look like somebody else, or like nobody.
/// </summary>
public static class NicknameRule
{
    public const int Shortest = 3;
    public const int Longest = 12;

    /// <summary>Nor may a guild's name have them.</summary>
    internal const string Forbidden = "_!#$%^&*()<>-+={}:;'\",./?|[]";

    /// <summary>Letters, symbols and signs that are drawn as nothing, although their kind says otherwise.</summary>
    private const string Blank = "\u034f\u115f\u1160\u17b4\u17b5\u2800\u3164\uffa0\ufffc\ufffd";

    /// <summary>The text key of what is wrong with the name; null when it is fine.</summary>
    public static string? Check(string name) => Check(name, out _);

    /// <param name="argument">What the text names: the length that is allowed, or the character that is not.</param>
    public static string? Check(string name, out string argument)
    {
        var runes = name.EnumerateRunes().ToArray();
        argument = Shortest.ToString(CultureInfo.InvariantCulture);
        if (runes.Count(rune => rune.Value == ' ' || IsVisible(rune)) < Shortest)
            return "ALERT_NICK_TOO_SHORT";
        argument = Longest.ToString(CultureInfo.InvariantCulture);
        if (runes.Length > Longest)
            return "ALERT_NICK_TOO_LONG";
        argument = " ";
        if (name.Contains(' '))
            return "ALERT_NICK_CONTAINS_SPACE_CHAR";
        for (var i = 0; i < runes.Length; i++)
        {
            var isAllowed = IsVisible(runes[i]) ? !Forbidden.Contains(runes[i].ToString()) : IsNeeded(runes, i);
            if (isAllowed)
                continue;
            argument = IsVisible(runes[i]) ? runes[i].ToString() : $"U+{runes[i].Value:X4}";
            return "ALERT_NICK_CONTAINS_NONALPHANUMERIC_CHAR";
        }
        return null;
    }

    /// <summary>It can be seen, or what can be seen needs it.</summary>
    internal static bool IsAllowed(Rune[] runes, int place) => IsVisible(runes[place]) || IsNeeded(runes, place);

    private static bool IsVisible(Rune rune) =>
        !(rune.IsBmp && Blank.Contains((char)rune.Value)) && Rune.GetUnicodeCategory(rune) is not (
            UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned or UnicodeCategory.Surrogate or
            UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark);

    /// <summary>Accents above letters, and the joiners and variants that some scripts and many emoji are made with.</summary>
    private static bool IsNeeded(Rune[] runes, int place)
    {
        if (place == 0)
            return false;
        var (before, rune) = (runes[place - 1], runes[place]);
        if (rune.Value is 0x200C or 0x200D)
            return place + 1 < runes.Length && IsJoinable(before) && IsJoinable(runes[place + 1]);
        if (rune.Value is >= 0xFE00 and <= 0xFE0F)
            return Rune.GetUnicodeCategory(before) == UnicodeCategory.OtherSymbol;
        return Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark &&
            rune.Value is < 0xE0000 and not (0x034F or 0x17B4 or 0x17B5 or (>= 0x180B and <= 0x180F));
    }

    /// <summary>Emoji, and the scripts from Arabic to Sinhala.</summary>
    private static bool IsJoinable(Rune rune) =>
        rune.Value is >= 0x0600 and <= 0x0DFF or 0xFE0F || Rune.GetUnicodeCategory(rune) is UnicodeCategory.OtherSymbol or UnicodeCategory.ModifierSymbol;
}
