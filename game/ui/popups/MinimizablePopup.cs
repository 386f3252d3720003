using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello.Project.Scripts.UI;

/// <summary>A screen whose panel can be folded down to let the player see and tap the world.</summary>
public abstract class MinimizablePopup : PopableObject
{
    internal Box? _wrapperRect;

    /// <summary>How far the panel's upper edge lies from the edge that it hangs on, upwards positive.</summary>
    internal float _minimizedHeight;
    internal float _normalHeight;

    /// <summary>Shown while the panel is folded.</summary>
    internal SceneObject? _upArrowObj;

    internal SceneObject? _downArrowObj;

    private Tween? _minimizeTween;
    private bool _isMinimized;
    private bool _isAbleToUse = true;

    /// <summary>Folded, or about to be: the world can be seen.</summary>
    internal bool IsFolded => _isMinimized != (_minimizeTween != null);

    /// <summary>In a wide window a drawer takes the whole column, for it covers no world there.</summary>
    internal void SetHeight(float height)
    {
        if (Screen.FreeWidth < Screen.Size.X)
            height = Screen.Size.Y - Look.TopBarHeight;
        if (height == _normalHeight)
            return;
        _normalHeight = height;
        if (!_isMinimized && _minimizeTween == null)
            SetTop(height);
    }

    /// <summary>Leaves so little of the world that it has to move for shore and sea to be seen.</summary>
    internal bool CoversSea => !IsFolded && _normalHeight > Screen.Size.Y * 0.45f;

    public void OnClickMinimize()
    {
        if (!_isAbleToUse)
            return;
        if (_isMinimized)
            TweenBackToNormal();
        else
            TweenMinimize();
    }

    public void TweenMinimize() => Fold(_normalHeight, _minimizedHeight);

    public void TweenBackToNormal() => Fold(_minimizedHeight, _normalHeight);

    protected override void OnEnable()
    {
        base.OnEnable();
        _isAbleToUse = true;
        ShowArrows();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_minimizeTween == null)
            return;
        // A fold that was cut off must not leave the panel half-way.
        _minimizeTween.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _minimizeTween = null;
        SetTop(_isMinimized ? _minimizedHeight : _normalHeight);
    }

    private void Fold(float from, float to)
    {
        _minimizeTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        if (_wrapperRect == null)
        {
            Log.Error("wrapper rect is not setup!");
            return;
        }

        _isAbleToUse = false;
        _minimizeTween = new TweenFloat(SetTop, from, to) { Creator = this, Time = TIME_TO_SHOW_HIDE, AnimationCurve = Curves.EaseOut, OnFinished = EndFold };
        _minimizeTween.Play();
    }

    private void EndFold()
    {
        _minimizeTween = null;
        _isAbleToUse = true;
        _isMinimized = !_isMinimized;
        ShowArrows();
    }

    private void SetTop(float top) => _wrapperRect!.OffsetMax = new Vector2(_wrapperRect.OffsetMax.X, top);

    private void ShowArrows()
    {
        _downArrowObj.ChangeActive(!_isMinimized);
        _upArrowObj.ChangeActive(_isMinimized);
    }
}
