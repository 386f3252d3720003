namespace Tarvello;

/// <summary>How long words have to stand there, so that everybody gets to their end.</summary>
internal static class Reading
{
    private const float LettersPerSecond = 15;

    /// <summary>What stands between angle brackets is not read.</summary>
    public static float SecondsFor(string? text)
    {
        var (letters, isMarkup) = (0, false);
        foreach (var letter in text ?? "")
        {
            isMarkup |= letter == '<';
            if (!isMarkup)
                letters++;
            isMarkup &= letter != '>';
        }

        return letters / LettersPerSecond;
    }
}
