/*
 * Draws and animates one thing on the board, be it a cell, an objective, a rock or an effect.
 * Create puts together a touch area, a body with a CellFace and a cover of ice; the base class
 * then calls the overrides as the cell is set up, selected, refreshed or destroyed. The face's
 * mood follows the chain that all cells share through BoardBehaviour. Once AnimateDestroy has set
 * _isLeaving, refreshes, blinks and trembling stop until OnSetup clears it.
 */
using System.Numerics;
using OrrisKit.MiniGames.Dots;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>One cell of the puzzle, or what else lies in its place.</summary>
internal sealed class CellDot : DotBehaviour, IPointerClick, IDrawnAlong
{
    /// <summary>From one cell's middle to the next one's.</summary>
    public const float Pitch = 94;

    /// <summary>Smaller than its place, so that a finger may cut a corner.</summary>
    private const float Touchable = 82;

    private const float SecondsToAppear = 0.18f;
    private const float SecondsToGo = 0.2f;
    private const float SecondsToBlink = 0.14f;

    private readonly CellFace _face;
    /// <summary>
    /// True from the start of AnimateDestroy until the next OnSetup, including the time spent
    /// waiting for Patience.
    /// </summary>
    private bool _isLeaving;

    private CellDot(string kind, SKColor light) => (_face, LineColor) = (new CellFace(kind, light) { CatchesPointer = false }, Cells.OnTiles(light));

    public override SKColor LineColor { get; }

    /// <summary>
    /// A destroyed cell keeps asking for a refresh for as long as it is on the board; Refresh has
    /// to turn down the repeats.
    /// </summary>
    public override bool IsRequireRefresh => HasMoved || Dot is { IsDestroyed: true } || IsBlockerHpChanged;

    /// <summary>How long it waits before it goes, so that a blast spreads.</summary>
    public float Patience { get; set; }

    protected override Vector2 SingleYMoveVector => new(0, -Pitch);

    protected override Vector2 SingleXMoveVector => new(-Pitch, 0);

    private CellBoard Board => (CellBoard)Owner;

    public static SceneObject Create(string kind, SKColor light)
    {
        var dot = new CellDot(kind, light) { _positionTweenCurve = Curves.EaseIn, TimePerGridSlot = 0.13f, _dotBlocker = new DotBlockerBehaviour() };
        dot._collider = new HitArea();
        // It is squashed from above.
        dot._distortionParent = new SceneObject("Body", dot._face).Size(Pitch, Pitch).At(Anchor.Center).PivotAt(0.5f, 0);
        return new SceneObject("dot", dot._collider, dot) { dot._distortionParent, IceCover.Create(dot._dotBlocker) }.Size(Touchable, Touchable);
    }

    /// <summary>A press has done all that there is to do. That it can be clicked lets the gamepad find it.</summary>
    public void OnPointerClick(PointerEvent pointer)
    {
    }

    public void Blink()
    {
        // Only an awake face blinks. A laughing one would lose its laugh when the blink ends.
        if (_face.Mood != CellFace.Awake || _isLeaving)
            return;
        _face.Mood = CellFace.Blinking;
        Start(new Tween(), SecondsToBlink, () =>
        {
            // In the 0.14 seconds of the blink the cell may have been selected. The mood is set
            // back only if it is still the blink's own.
            if (_face.Mood == CellFace.Blinking)
                _face.Mood = CellFace.Awake;
        });
    }

    /// <summary>
    /// The absolute value of a full sine wave makes two hops in half a second. The body rises from
    /// -47 to -33, at a quarter and at three quarters of the time.
    /// </summary>
    public void Hop() => Start(new TweenFloat(way => _distortionParent.Box.Position = new Vector2(0, (-Pitch / 2) + (14 * MathF.Abs(MathF.Sin(way * MathF.Tau)))), 0, 1), 0.5f,
        () => _distortionParent.Box.Position = new Vector2(0, -Pitch / 2));

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (!Board.IsOver)
            base.OnPointerDown(pointer);
    }

    public override void Refresh()
    {
        // Without this, the destroyed cell's next refresh would run the base class again in the
        // middle of its leaving.
        if (!_isLeaving)
            base.Refresh();
    }

    /// <summary>It was not there before, and comes from nowhere.</summary>
    public void Appear()
    {
        // Hidden at once, so that the cell isn't seen in full size before the tween sets its first
        // value.
        Box.Scale = Vector2.Zero;
        AnimateShowUp();
    }

    protected override void OnSetup()
    {
        (_isLeaving, Patience) = (false, 0);
        // Undoes what AnimateDestroy switched off. Things that belong to the board's ground, such
        // as rocks, never take the pointer.
        _collider!.CatchesPointer = Dot is not { IsBoardDefinition: true };
        _dotBlocker!.SceneObject.SetActive(IsBlockerDot);
        // The body is placed by the middle of its lower edge. Half a pitch, 47 units, below the
        // centre therefore puts it right in the middle of the cell.
        _distortionParent.Box.Position = new Vector2(0, -Pitch / 2);
        Cheer(false);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(BoardBehaviour.OnSquareStateChanged, RefreshMood);
        Listen(BoardBehaviour.OnSelectionFinishedEvent, RefreshMood);
        Listen(BoardBehaviour.OnDotDeselected, _ => RefreshMood());
    }

    /// <summary>
    /// Swings 5 degrees to each side, four times a second. Only the fraction of the second is used;
    /// as four whole swings fit into it, there is no jump when it starts over.
    /// </summary>
    protected override void OnUpdate()
    {
        // An effect that was tapped once trembles until it is tapped again.
        if (IsSpecialEffect && !_isLeaving)
            _distortionParent.Box.Rotation = WaitingEffect?.Id == Id ? 5 * MathF.Sin((float)(Time.Now % 1 * Math.Tau * 4)) : 0;
    }

    protected override void AnimateShowUp() =>
        Start(new TweenFloat(size => Box.Scale = new Vector2(size), 0.06f, 1) { AnimationCurve = Curves.EaseOut }, SecondsToAppear, () => Box.Scale = Vector2.One);

    /// <summary>It swells and is gone, or is drawn into what the merge has made.</summary>
    protected override void AnimateDestroy(Action<DotBehaviour> onFinish)
    {
        // The touch area is switched off together with this flag, so a cell that waits for its
        // turn in a blast can't be picked any more.
        _isLeaving = true;
        IsSpecialEffectDestroyAnimationFired = IsSpecialEffect;
        _collider!.CatchesPointer = false;
        SceneObject.MakeLastSibling();
        Cheer(true);
        var (from, to) = (Box.LocalPosition, Dot!.CreatedEffect is { } made ? GetPosition(made.X, made.Y) : Box.LocalPosition);
        Start(new TweenFloat(way =>
        {
            // The way is squared, so the cell starts slowly towards a merged effect. Its size
            // grows to 1 + 0.4 * 0.55 = 1.22 at 40 percent of the time and then falls evenly to 0.
            Box.LocalPosition = Vector2.Lerp(from, to, way * way);
            Box.Scale = new Vector2(way < 0.4f ? 1 + (way * 0.55f) : 1.22f * (1 - ((way - 0.4f) / 0.6f)));
        }, 0, 1), SecondsToGo, () => onFinish(this), Patience);
        // Raised 0.05 seconds into the 0.2 that leaving takes. CellBoard.Burst reads Dot and the
        // place on screen, so it has to come before onFinish. Both wait for the same Patience.
        Start(new Tween(), 0.05f, () => BoardBehaviour.OnDotDestroyed.Invoke(this), Patience);
    }

    protected override void OnSelected()
    {
        Cheer(true);
        // The length of the chain chooses the pitch, so every further cell sounds higher. Without
        // a chain the first note is played.
        CellSounds.PlayNote(BoardBehaviour.Selected?.Count ?? 1);
        Start(new TweenFloat(way => _distortionParent.Box.Scale = new Vector2(1 + (0.2f * MathF.Sin(way * MathF.PI))), 0, 1),
            0.16f, () => _distortionParent.Box.Scale = Vector2.One);
    }

    protected override void OnDeselected() => RefreshMood();

    protected override void OnUnableToSelect()
    {
        if (_dotBlocker is { IsBlocked: true } ice)
            ice.Bump(static () => { }, null);
    }

    private void RefreshMood()
    {
        // A cell laughs when it is in the chain, or when a square is closed and it has the colour
        // of the chain's first cell, since a square takes all of that colour. Blocked cells and
        // anything that isn't a normal cell stay awake.
        var chain = BoardBehaviour.Selected;
        Cheer(Dot is { IsNormalDot: true } && !IsBlockerDot && chain != null
            && (chain.Contains(this) || (BoardBehaviour.IsSquareSelected && chain[0].Dot?.ColorId == Dot.ColorId)));
    }

    private void Cheer(bool isHappy) => _face.Mood = isHappy ? CellFace.Laughing : CellFace.Awake;
}
