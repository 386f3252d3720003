using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>One line that shows a hint after another.</summary>
public sealed class TipsBehaviour : Component
{
    private const float FadeTime = 0.2f;

    internal Label _tipTxt = null!;
    internal CanvasGroup _txtCnvGroup = null!;

    /// <summary>Translation keys, at least one.</summary>
    internal IReadOnlyList<string> _tipsTags = [];

    internal double _timeForSingleTip = 3;

    private Tween? _tween;
    private float _currentTime = float.MaxValue;

    public static SceneObject Create(string name, TextStyle style, IReadOnlyList<string> tags)
    {
        var tips = new TipsBehaviour { _tipTxt = new Label("", style), _txtCnvGroup = new CanvasGroup(), _tipsTags = tags, _timeForSingleTip = 5 };
        return new SceneObject(name, tips._tipTxt, tips._txtCnvGroup, tips);
    }

    public void ShowNext()
    {
        _tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        var tip = Translations.Instance?.Get(_tipsTags[Luck.Dice.Next(_tipsTags.Count)]) ?? "";
        _tween = _txtCnvGroup.TweenAlpha(this, _txtCnvGroup.Alpha, 0, FadeTime, () =>
        {
            _tipTxt.Text = tip;
            _tween = _txtCnvGroup.TweenAlpha(this, _txtCnvGroup.Alpha, 1, FadeTime);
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
