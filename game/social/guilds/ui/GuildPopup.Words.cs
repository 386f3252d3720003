using SkiaSharp;

namespace Tarvello;

/// <summary>What the guild says about itself: as much as there is room for, and all of it at a tap.</summary>
public sealed partial class GuildPopup
{
    /// <summary>Of what the guild says about itself. A tap shows the rest.</summary>
    private const int MostLines = 2;

    private static readonly TextStyle Words = GuildPieces.Words with { Size = 20, Align = TextAlign.Center, Color = SKColors.White, Outline = 4, SmallestSize = 0 };
    private static readonly TextStyle ManyWords = Words with { Size = 18 };

    internal readonly Label _tfGuildDescription = new("", Words);

    private readonly SceneObject _words;
    private readonly SceneObject _allWords;
    private readonly Label _allWordsText = new("", GuildPieces.Words with { Size = 21, Align = TextAlign.Center, Color = SKColors.White });

    private void WriteWords()
    {
        var words = _allWordsText.Text;
        var isOneLine = TextLayout.Get(words, Words).Width <= WordsWidth;
        _tfGuildDescription.Style = isOneLine ? Words : ManyWords;
        var isWhole = isOneLine || Fits(words);
        _words.Get<Button>()!.IsInteractable = !isWhole;
        // As much as there is room for.
        var (length, tooLong) = (0, words.Length);
        while (!isWhole && tooLong - length > 1)
        {
            var middle = (length + tooLong) / 2;
            if (Fits(Shortened(middle)))
                length = middle;
            else
                tooLong = middle;
        }

        _tfGuildDescription.Text = isWhole ? words : Shortened(length);

        static bool Fits(string text) => TextLayout.Get(text, ManyWords, WordsWidth).LineCount <= MostLines;

        string Shortened(int letters) => words[..letters].TrimEnd() + "…";
    }

    private void ShowAllWords() => _allWords.SetActive(!_allWords.IsActiveSelf);
}
