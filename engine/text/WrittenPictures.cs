using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// Shows emojis that somebody wrote, in a message or a name, as pictures of the same hand as all others. Few machines have letters for
/// them all.
/// </summary>
public static class WrittenPictures
{
    private const char FirstSymbol = '\u2190';

    /// <summary>Whether this letter is shown as a picture wherever it is written.</summary>
    public static bool Has(string letter) => letter.Length > 0 && Find(letter) != null;

    internal static IReadOnlyList<MarkupPiece> In(IReadOnlyList<MarkupPiece> pieces) =>
        pieces.Any(static piece => piece.Text.Any(IsSymbol)) ? [.. pieces.SelectMany(Split)] : pieces;

    private static bool IsSymbol(char letter) => letter >= FirstSymbol;

    private static IEnumerable<MarkupPiece> Split(MarkupPiece piece)
    {
        if (piece.Picture != null)
        {
            yield return piece;
            yield break;
        }

        var plain = new StringBuilder();
        var letters = StringInfo.GetTextElementEnumerator(piece.Text);
        while (letters.MoveNext())
        {
            var letter = letters.GetTextElement();
            if (Find(letter) is not { } name)
            {
                plain.Append(letter);
                continue;
            }

            if (plain.Length > 0)
                yield return piece with { Text = plain.ToString() };
            plain.Clear();
            yield return piece with { Text = letter, Picture = new InlinePicture(InlinePicture.WrittenSheet, name) };
        }

        if (plain.Length > 0)
            yield return piece with { Text = plain.ToString() };
    }

    private static string? Find(string letter)
    {
        if (!IsSymbol(letter[0]) || Rune.GetUnicodeCategory(letter.EnumerateRunes().First()) != UnicodeCategory.OtherSymbol)
            return null;
        var name = string.Join('-', letter.EnumerateRunes().Select(static rune => rune.Value.ToString("x4", CultureInfo.InvariantCulture)));
        return PictureStore.Current.Has(name) ? name : null;
    }
}
