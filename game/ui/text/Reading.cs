namespace Tarvello;

/// <summary>How long words have to stand there, so that everybody gets to their end.</summary>
internal static class Reading
{
    private const float LettersPerSecond = 10;

    public static float SecondsFor(string? text, TextStyle style) => TextLayout.Get(text ?? "", style).PlainText.Length / LettersPerSecond;
}
