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

    /// <summary>Above it shore and sea stay in sight.</summary>
    internal const float HighestTop = 330;

    private const float LeastDrag = 50;

    private float _wantedHeight;
    private Tween? _minimizeTween;
    private bool _isMinimized;
    private bool _isAbleToUse = true;

    /// <summary>Folded, or about to be: the world can be seen.</summary>
    internal bool IsFolded { get; private set; }

    /// <summary>In a wide window a drawer takes the whole column, for it covers no world there.</summary>
    internal void SetHeight(float height)
    {
        _wantedHeight = height;
        var room = RootCanvasBehaviour.GetSafeArea().Height;
        height = RootCanvasBehaviour.IsColumn ? room - Look.TopBarHeight : Math.Min(height, room - HighestTop);
        if (height == _normalHeight)
            return;
        _normalHeight = height;
        if (!_isMinimized && _minimizeTween == null)
            SetTop(height);
    }

    /// <summary>Of its upper edge, from the window's.</summary>
    internal float TopOnScreen => Screen.Size.Y - RootCanvasBehaviour.GetSafeArea().Top - _normalHeight;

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

    public void TweenMinimize() => Fold(true);

    public void TweenBackToNormal() => Fold(false);

    /// <summary>The panel's edge follows the finger that holds its handle.</summary>
    internal void Drag(float up)
    {
        if (_isAbleToUse && _wrapperRect != null)
            SetTop(Math.Clamp(_wrapperRect.OffsetMax.Y + up, _minimizedHeight, _normalHeight));
    }

    /// <summary>A clear move is enough, in either direction.</summary>
    internal void Release()
    {
        if (_isAbleToUse && _wrapperRect != null)
            Fold(_isMinimized ? _wrapperRect.OffsetMax.Y < _minimizedHeight + LeastDrag : _wrapperRect.OffsetMax.Y < _normalHeight - LeastDrag);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _isAbleToUse = true;
        ShowArrows();
        Listen(RootCanvasBehaviour.RoomChanged, Fit);
        Fit();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_minimizeTween == null)
            return;
        // A fold that was cut off must not leave the panel half-way.
        _minimizeTween.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        _minimizeTween = null;
        IsFolded = _isMinimized;
        SetTop(_isMinimized ? _minimizedHeight : _normalHeight);
    }

    private void Fit() => SetHeight(_wantedHeight == 0 ? _normalHeight : _wantedHeight);

    private void Fold(bool isFolded)
    {
        _minimizeTween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        if (_wrapperRect == null)
        {
            Log.Error("wrapper rect is not setup!");
            return;
        }

        _isAbleToUse = false;
        IsFolded = isFolded;
        _minimizeTween = new TweenFloat(SetTop, _wrapperRect.OffsetMax.Y, isFolded ? _minimizedHeight : _normalHeight)
        {
            Creator = this, Time = TIME_TO_SHOW_HIDE, AnimationCurve = Curves.EaseOut, OnFinished = EndFold,
        };
        _minimizeTween.Play();
    }

    private void EndFold()
    {
        _minimizeTween = null;
        _isAbleToUse = true;
        _isMinimized = IsFolded;
        ShowArrows();
    }

    private void SetTop(float top) => _wrapperRect!.OffsetMax = new Vector2(_wrapperRect.OffsetMax.X, top);

    private void ShowArrows()
    {
        _downArrowObj.ChangeActive(!_isMinimized);
        _upArrowObj.ChangeActive(_isMinimized);
    }
}

/// <summary>The line at a drawer's upper edge: a tap folds the drawer, a drag takes the edge along.</summary>
internal sealed class DrawerHandle(MinimizablePopup drawer) : Component, IDrag, IEndDrag
{
    public void OnDrag(PointerEvent pointer) => drawer.Drag(pointer.Delta.Y);

    public void OnEndDrag(PointerEvent pointer) => drawer.Release();
}
