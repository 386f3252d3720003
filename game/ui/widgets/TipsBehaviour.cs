/*
 * Shows randomly drawn, translated tips in one label. OnUpdate counts the time and calls ShowNext,
 * which fades the old text out, swaps it and fades the new one in through the canvas group beside
 * the label. Create puts label, group and behaviour on one object.
 */
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>One line that shows a hint after another.</summary>
public sealed class TipsBehaviour : Component
{
    private const float FadeTime = 0.2f;

    internal readonly Label _tipTxt;
    internal readonly CanvasGroup _txtCnvGroup = new();

    /// <summary>Translation keys, at least one.</summary>
    internal readonly IReadOnlyList<string> _tipsTags;

    internal double _timeForSingleTip = 5;

    /// <summary>
    /// Starts far above the interval, so the first update shows a tip without waiting.
    /// </summary>
    private float _currentTime = float.MaxValue;

    private TipsBehaviour(TextStyle style, IReadOnlyList<string> tags)
    {
        _tipTxt = new Label("", style);
        _tipsTags = tags;
    }

    public static SceneObject Create(string name, TextStyle style, IReadOnlyList<string> tags)
    {
        var tips = new TipsBehaviour(style, tags);
        return new SceneObject(name, tips._tipTxt, tips._txtCnvGroup, tips);
    }

    public void ShowNext()
    {
        var tip = Translations.Instance?.Get(_tipsTags[Luck.Dice.Next(_tipsTags.Count)]) ?? "";
        // The text changes only in the callback, after the fade-out, so the swap isn't seen.
        this.Fade(_txtCnvGroup, false, FadeTime, () =>
        {
            _tipTxt.Text = tip;
            this.Fade(_txtCnvGroup, true, FadeTime);
        });
    }

    protected override void OnCreate()
    {
        _txtCnvGroup.Alpha = 0;
        _tipTxt.Text = "";
    }

    protected override void OnUpdate()
    {
        if (_currentTime >= _timeForSingleTip)
        {
            _currentTime = 0;
            ShowNext();
        }

        _currentTime += Time.Delta;
    }
}
