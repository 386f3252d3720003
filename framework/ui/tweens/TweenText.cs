/*
 * Turns tween progress into a growing prefix of the text and reports it only when another letter
 * appears.
 */
using System.Globalization;
using OrrisKit.Tweens;

namespace CaskmereHoldings;

/// <summary>Writes a text letter by letter, as the player counts them.</summary>
public sealed class TweenText(string textToShow, Action<string> onTextChanged) : Tween
{
    private readonly int[] _letters = StringInfo.ParseCombiningCharacters(textToShow);
    private int _currentCharacterIndex;

    protected override void DoProgress(float progress)
    {
        var count = (int)(Limit(progress) * _letters.Length);
        if (count <= _currentCharacterIndex)
            return;
        _currentCharacterIndex = count;
        // The cut falls where the first hidden letter starts: with starts 0, 2, 3 and count 1, two
        // chars show.
        onTextChanged(count < _letters.Length ? textToShow[.._letters[count]] : textToShow);
    }
}
