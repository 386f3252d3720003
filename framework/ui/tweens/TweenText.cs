using OrrisKit.Tweens;

namespace CaskmereHoldings;

/// <summary>Writes a text letter by letter.</summary>
public sealed class TweenText(string textToShow, Action<string> onTextChanged) : Tween
{
    private int _currentCharacterIndex;

    protected override void DoProgress(float progress)
    {
        var count = (int)(Limit(progress) * textToShow.Length);
        if (count <= _currentCharacterIndex)
            return;
        _currentCharacterIndex = count;
        onTextChanged(textToShow[..count]);
    }
}
