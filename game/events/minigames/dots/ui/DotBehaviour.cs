/*
 * Ties one dot of the board to its picture and turns touches into chain and effect actions. Setup
 * must come first, because positions are reckoned from the board that it stores; Refresh then
 * compares the dot's state with what is shown and snaps it, drops it or plays its destruction. The
 * fields _lastX and _lastY hold the shown cell, and a difference from the dot's own cell is what
 * starts a fall. Position, shake and distortion run as separate tweens, and each is stopped before
 * its successor starts.
 */
using System.Collections;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace OrrisKit.MiniGames.Dots;

/// <summary>What is seen of one dot: it takes touches, falls, lands and shakes.</summary>
public abstract class DotBehaviour : Component, IPointerDown, IPointerEnter
{
    /// <summary>Between two orthogonal neighbours and two diagonal ones.</summary>
    private const float Reach = 1.1f;

    private const float AlmostNothing = 0.05f;

    /// <summary>What is squashed when the dot lands.</summary>
    internal SceneObject _distortionParent = new("Body");

    internal DotBlockerBehaviour? _dotBlocker;
    internal AnimationCurve? _positionTweenCurve;

    /// <summary>Where the dot takes touches.</summary>
    internal Graphic? _collider;

    private Board _board = null!;
    private BoardBehaviour _boardBeh = null!;
    private Action<DotBehaviour> _destroy = null!;
    private int _lastX;
    private int _lastY;
    private Tween? _position;
    private Tween? _shake;
    private Tween? _distortion;

    /// <summary>The last dot of the chain.</summary>
    public static DotBehaviour? CurrentlySelected => BoardBehaviour.Selected is { Count: > 0 } chain ? chain[^1] : null;

    public Dot? Dot { get; private set; }

    public int Id => Dot?.Id ?? 0;

    public bool IsSpecialEffect => Dot is { IsSpecialEffect: true };

    /// <summary>Its cell is no longer the one that it is shown in.</summary>
    public bool HasMoved => Dot != null && (Dot.X != _lastX || Dot.Y != _lastY);

    public bool IsBlockerDot => Dot is { IsBlocker: true };

    public bool IsBlockerHpChanged => _dotBlocker is { IsBlockerStateChanged: true };

    /// <summary>
    /// While this is set, Refresh leaves a visible dot alone, so its destruction is not started a
    /// second time. Setup clears it when the behaviour gets a dot.
    /// </summary>
    public bool IsSpecialEffectDestroyAnimationFired { get; protected set; }

    /// <summary>Effects go off at the second tap, so that a slip costs nothing.</summary>
    internal static Dot? WaitingEffect { get; set; }

    internal float ShakeDistortionOffset { get; set; } = 3;

    internal float SingleShakeTime { get; set; } = 0.1f;

    internal float TimePerGridSlot { get; set; } = 0.2f;

    /// <summary>The colour of a chain that begins here.</summary>
    public abstract SKColor LineColor { get; }

    public abstract bool IsRequireRefresh { get; }

    protected BoardBehaviour Owner => _boardBeh;

    /// <summary>
    /// A tween that has run out stays in _position, so its state must be asked as well as its
    /// presence.
    /// </summary>
    protected bool IsFalling => _position is { } tween && !tween.IsFinished() && !tween.IsWaitingToBeDestroyed();

    protected abstract Vector2 SingleYMoveVector { get; }

    protected abstract Vector2 SingleXMoveVector { get; }

    /// <summary>
    /// The order of the cases matters: while a place for an effect is being chosen, a tap means
    /// placing and nothing else, and a blocked dot is refused before its kind is looked at.
    /// </summary>
    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (Dot == null)
            return;
        if (_boardBeh.IsSelectingPlaceForSpecialEffect)
        {
            if (IsBlockerDot || !Dot.IsNormalDot)
                OnUnableToSelect();
            else
                _boardBeh.PlaceSpecialEffect(this);
        }
        else if (IsBlockerDot)
        {
            OnUnableToSelect();
        }
        else if (!IsSpecialEffect)
        {
            // Beginning a chain calls off an effect that was waiting for its second tap.
            WaitingEffect = null;
            BoardBehaviour.OnDotSelected.Invoke(this);
            OnSelected();
        }
        else if (WaitingEffect?.Id == Id)
        {
            WaitingEffect = null;
            _boardBeh.SpeecialEffectUsed(Dot);
        }
        else
        {
            // A first tap, or a tap on a different effect, which takes the waiting place over. The
            // property is static, so the dots share one waiting effect.
            WaitingEffect = Dot;
        }
    }

    /// <summary>
    /// Extends or shortens a chain while the pointer moves. Without a chain, or with another colour
    /// than its last dot, entering does nothing.
    /// </summary>
    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        if (Dot == null || CurrentlySelected is not { Dot: { } last } || last.ColorId != Dot.ColorId)
            return;
        if (IsBlockerDot)
        {
            OnUnableToSelect();
        }
        else if (BoardBehaviour.Selected is { Count: >= 2 } chain && chain[^2].Id == Id)
        {
            // The pointer went back to the last dot but one, which takes the newest dot off the
            // chain. This must be tested before the distance, since that dot is a neighbour as
            // well.
            BoardBehaviour.DeselectLastDot.Invoke();
            OnDeselected();
        }
        else if (Vector2.Distance(new Vector2(last.X, last.Y), new Vector2(Dot.X, Dot.Y)) < Reach)
        {
            // The distance is in cells: from (2, 3) the dot at (3, 3) is 1 away and passes, while
            // (3, 4) is about 1.41 away and does not.
            BoardBehaviour.OnDotSelected.Invoke(this);
            OnSelected();
        }
    }

    public void Setup(BoardBehaviour boardBehaviour, Dot dot, Board board, Action<DotBehaviour> destroyMethod)
    {
        IsSpecialEffectDestroyAnimationFired = false;
        (_boardBeh, Dot, _board, _destroy) = (boardBehaviour, dot, board, destroyMethod);
        SetPosition();
        // A dot that waits above the board starts at scale 0; AnimatePosition recognises it by
        // that and lets it appear once it comes in.
        Box.Scale = new Vector2(dot.Y < board.Height ? 1 : 0);
        Log.Info(SceneObject.Name + " Setting up dot!");
        OnSetup();
        if (_dotBlocker is { SceneObject.IsActiveSelf: true })
            _dotBlocker.Setup(dot.X, dot.Y, board);
    }

    /// <summary>
    /// The first case that fits wins: an invisible dot is put into its cell without animation, a
    /// destroyed one plays its end, and the rest fall if their cell has changed.
    /// </summary>
    public virtual void Refresh()
    {
        if (Dot == null)
            return;
        if (!Dot.IsVisible)
            SetPosition();
        else if (IsSpecialEffectDestroyAnimationFired)
            return;
        else if (Dot.IsDestroyed)
            AnimateDestroy(_destroy);
        else
            AnimatePosition();
    }

    /// <summary>Puts the dot into its cell at once.</summary>
    public void SetPosition()
    {
        TakeCell();
        Box.LocalPosition = GetPosition(_lastX, _lastY);
    }

    /// <summary>
    /// Counts steps back from the last column and row, so cell (Width - 1, Height - 1) lies at
    /// zero. With a width of 6, x = 3 is two X steps away; a row at Height or above gives negative
    /// Y steps.
    /// </summary>
    public Vector2 GetPosition(int x, int y) => (SingleXMoveVector * (_board.Width - 1 - x)) + (SingleYMoveVector * (_board.Height - 1 - y));

    /// <summary>Lets the dot fall into its new cell.</summary>
    public void AnimatePosition()
    {
        if (!HasMoved)
            return;
        Stop(ref _position);
        Stop(ref _shake);
        // Must be measured before TakeCell overwrites the old cell. HasMoved guarantees at least
        // one whole cell here.
        var cells = (int)Vector2.Distance(new Vector2(_lastX, _lastY), new Vector2(Dot!.X, Dot.Y));
        TakeCell();
        if (_lastY < _board.Height && Box.Scale.X <= AlmostNothing)
        {
            Log.Info("Showing up " + SceneObject.Name);
            AnimateShowUp();
        }

        // Each further cell takes less time, as if the dot gained speed: at 0.2 s per slot, three
        // cells take 0.2 + 0.1 + 0.067, about 0.37 s.
        var seconds = 0f;
        for (var cell = 1; cell <= cells; cell++)
            seconds += TimePerGridSlot / cell;
        // Starts from where the dot is now and not from its old cell, so a fall that is
        // interrupted goes on without a jump.
        var (from, to) = (Box.LocalPosition, GetPosition(_lastX, _lastY));
        _position = Start(new TweenFloat(way => Box.LocalPosition = Vector2.Lerp(from, to, way), 0, 1) { AnimationCurve = _positionTweenCurve }, seconds, () => Box.LocalPosition = to);
        PlayDistortion(seconds);
    }

    /// <param name="time">Until the dot lands.</param>
    public void PlayDistortion(float time)
    {
        if (Dot is not { IsVisible: true } || Dot.Y < 0)
            return;
        // The steps are nested because Distort stops the running one; started side by side, only
        // the last would survive. The squash waits for 0.9 of the fall after the first 0.04 s: for
        // a fall of 0.37 s it begins at about 0.37 s, on landing.
        Distort(new Vector2(0.85f, 1), 0.04f, 0, () =>
            Distort(new Vector2(1.3f, 0.6f), 0.1f, 0.9f * time, () =>
                Distort(new Vector2(0.9f, 1.1f), 0.1f, 0, () =>
                    Distort(Vector2.One, 0.05f, 0, null))));
    }

    /// <summary>
    /// A falling dot is not shaken, since both tweens write the same position. Ending a shake puts
    /// the dot back into its cell, as it may be stopped while away from it.
    /// </summary>
    public void Shake(bool isShaking)
    {
        if (isShaking && !IsFalling)
        {
            ShakeOnce();
        }
        else if (!isShaking && _shake != null)
        {
            Stop(ref _shake);
            Box.LocalPosition = GetPosition(_lastX, _lastY);
        }
    }

    /// <summary>Runs until the cover shows what it has left.</summary>
    public IEnumerator? AnimateBlocker() => _dotBlocker?.AnimateHPChange();

    protected abstract void AnimateShowUp();

    /// <summary>Must end with the call, which gives the object back.</summary>
    protected abstract void AnimateDestroy(Action<DotBehaviour> onFinish);

    protected abstract void OnSelected();

    protected abstract void OnDeselected();

    protected virtual void OnSetup()
    {
    }

    protected virtual void OnUnableToSelect()
    {
    }

    /// <summary>
    /// When a square opens or closes, dots of the chain's colour shake and the others are told to
    /// stop.
    /// </summary>
    protected override void OnEnable() => Listen(BoardBehaviour.OnSquareStateChanged, () => Shake(BoardBehaviour.IsSquareSelected && CurrentlySelected?.Dot?.ColorId == Dot?.ColorId));

    /// <summary>
    /// The body's scale is reset because a distortion stopped halfway would otherwise leave the dot
    /// squashed when it is enabled again.
    /// </summary>
    protected override void OnDisable()
    {
        Stop(ref _position);
        Stop(ref _shake);
        Stop(ref _distortion);
        _distortionParent.Box.Scale = Vector2.One;
    }

    /// <summary>The dot comes from another cell, such as one above the board, and has not been seen yet.</summary>
    protected internal void ComeFrom(int x, int y)
    {
        (_lastX, _lastY) = (x, y);
        Box.LocalPosition = GetPosition(x, y);
        // With the scale at zero and the shown cell set apart from the dot's own, the next
        // AnimatePosition both shows the dot and lets it fall. The board must be known by then, so
        // Setup comes before this.
        Box.Scale = Vector2.Zero;
    }

    protected Tween Start(Tween tween, float seconds, Action? then = null, float delay = 0)
    {
        (tween.Creator, tween.Time, tween.Delay, tween.OnFinished) = (this, seconds, delay, then);
        tween.Play();
        return tween;
    }

    /// <summary>
    /// Suppresses the finishing call, which would otherwise start the next shake or the next step
    /// of a distortion. Clearing the field also makes IsFalling false.
    /// </summary>
    private static void Stop(ref Tween? tween)
    {
        tween?.StopAndDestroy(dontInvokeOnFinishDelegate: true);
        tween = null;
    }

    private void TakeCell()
    {
        (_lastX, _lastY) = (Dot!.X, Dot.Y);
        SceneObject.Name = $"dot_{_lastX}_{_lastY}";
    }

    private void Distort(Vector2 scale, float seconds, float delay, Action? then)
    {
        Stop(ref _distortion);
        var body = _distortionParent.Box;
        // Starts from the present scale, so a new distortion can take over from an unfinished one.
        // The last step has no successor and sets its exact target instead.
        _distortion = Start(new TweenScale(body, body.Scale, scale), seconds, then ?? (() => body.Scale = scale), delay);
    }

    /// <summary>
    /// One swing in a random direction, which calls itself again on finishing and so goes on until
    /// the tween is stopped. The blend rises and falls in a line: 0 at the start, 0.5 at a quarter,
    /// 1 halfway and 0 again at the end.
    /// </summary>
    private void ShakeOnce()
    {
        Stop(ref _shake);
        var home = GetPosition(_lastX, _lastY);
        var (sin, cos) = MathF.SinCos(Luck.Dice.NextSingle() * MathF.Tau);
        var away = home + (new Vector2(cos, sin) * ShakeDistortionOffset);
        // There and back.
        _shake = Start(new TweenFloat(way => Box.LocalPosition = Vector2.Lerp(home, away, 1 - Math.Abs((2 * way) - 1)), 0, 1), SingleShakeTime, ShakeOnce);
    }
}
