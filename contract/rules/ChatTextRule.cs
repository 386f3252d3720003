using System.Globalization;
using System.Text;

namespace Tarvello.Contract;

/// <summary>What is left of a chat line when others see it: one line, nothing invisible, and no towers of accents that paint over their neighbours.</summary>
public static class ChatTextRule
{
    /// <summary>On one letter. No living script needs more.</summary>
    private const int MostAccents = 3;

    /// <summary>Empty when nothing in it can be seen.</summary>
    public static string Clean(string text)
    {
        var runes = text.EnumerateRunes().ToArray();
        var (clean, accents) = (new StringBuilder(text.Length), 0);
        for (var i = 0; i < runes.Length; i++)
        {
            accents = Rune.GetUnicodeCategory(runes[i]) == UnicodeCategory.NonSpacingMark ? accents + 1 : 0;
            if (Rune.IsWhiteSpace(runes[i]))
                clean.Append(' ');
            else if (accents <= MostAccents && NicknameRule.IsAllowed(runes, i))
                clean.Append(runes[i].ToString());
        }
        return clean.ToString().Trim();
    }
}
