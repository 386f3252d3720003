/*
 * Plays out a round of the dots puzzle on screen: it lays out the board, lets cells burst and
 * fall, and tells listeners about progress and the result. Create builds the scene objects and has
 * to run before SetupBoard, which starts a round. After that RefreshBehaviours carries each change
 * through: Changed goes out, the result is decided, destroyed cells leave, new ones come in, and a
 * board without moves ends as lost. OnUpdate meanwhile joins cells that a quick pointer skipped,
 * and runs the timers for blinking and hints. IsOver and _refreshing are shared by these paths.
 */
using System.Collections;
using System.Numerics;
using OrrisKit.MiniGames.Dots;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>The board of the first cells: how they come, go, fall and burst.</summary>
internal sealed class CellBoard(BoardShow show) : BoardBehaviour
{
    private const float SecondsToGo = 0.09f;
    private const float SecondsOfBlast = 0.26f;
    private const float SecondsToFall = 0.42f;
    private const float BlastPerCell = 0.035f;
    private const float SecondsToHint = 7;
    private const float Nearest = 1.2f;

    /// <summary>
    /// At scale 1 this holds 7 columns and 8 rows of cells: 7 * 94 = 658 and 8 * 94 = 752.
    /// </summary>
    private static readonly Vector2 Room = new(660, 752);

    private readonly BoardFrame _frame = new();
    private readonly Dictionary<SKColor, Particles> _sparks = [];
    private readonly SceneObject _sparksParent = new SceneObject("Sparks").Fill();
    /// <summary>
    /// One event object serves for all cells that CatchUp enters, so nothing is allocated while a
    /// chain is drawn.
    /// </summary>
    private readonly PointerEvent _passing = new();

    /// <summary>New cells come from behind its upper edge.</summary>
    private readonly SceneObject _window = new("Window", new Mask());
    private Vector2 _pointer;
    private float _untilBlink = 3;
    /// <summary>
    /// Seconds without a held pointer or a running refresh. Hint sets it back to half, SetupBoard
    /// to zero.
    /// </summary>
    private float _idle;

    /// <summary>Something was collected, or a move was made.</summary>
    public event Action? Changed;

    /// <summary>The round is won or lost.</summary>
    public event Action<bool>? Finished;

    /// <summary>Where collected cells fly to; none when nobody wants them.</summary>
    public Func<Dot, Vector2?> GoalOf { get; set; } = static _ => null;

    public Board? Board => _board;

    /// <summary>Nothing more can be done in this round.</summary>
    public bool IsOver { get; private set; }

    /// <summary>All that lie on the board now, with their colours.</summary>
    public List<(Vector2 Place, int Colour)> Places =>
        [.. _allDots.Where(static dot => dot.Dot is { IsNormalDot: true }).Select(static dot => (dot.Box.WorldPosition, dot.Dot!.ColorId))];

    public SceneObject Create()
    {
        // The line, the tiles' parent and the rest are fields of the base class.
        // AdjustParentPosition relies on _bgParent being there, so Create must come before the
        // first SetupBoard.
        _line = new ChainLine();
        _bgParent = new SceneObject("Tiles");
        // Whatever is put under the pool's parent stays hidden because the parent itself is
        // inactive.
        _poolParent.SetActive(false);
        _window.Add(_parent.Size(0, 0).At(Anchor.Center));
        return new SceneObject("Board", this)
        {
            new SceneObject("Frame", _frame), _bgParent.Size(0, 0).At(Anchor.Center), new SceneObject("Line", _line).Fill(), _window, _sparksParent, _poolParent,
        };
    }

    public override void SetupBoard(Board board)
    {
        base.SetupBoard(board);
        (IsOver, _refreshing, _idle) = (false, false, 0);
        // RefreshBehaviours measures delays from this list. A blast left over from the last round
        // would hold back cells of the new one.
        _destroyedSpecialEffects = [];
        SelectedSpecialEffectType = DotEffectType.Unknown;
        // The last board may have had another shape.
        foreach (var action in UnloadActions().Concat(LoadActions()))
            RoutineInvoker.Run(action);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // The event comes for a square that closes and for one that is opened again; the chord
        // belongs to the first only.
        Listen(OnSquareStateChanged, static () =>
        {
            if (IsSquareSelected)
                CellSounds.PlayChord();
        });
        Listen(OnDotDestroyed, Burst);
        Listen(OnShuffleStarted, static () =>
        {
            // Whoever was held has moved.
            Selected = null;
            AlertManager.Show("DOTS_SHUFFLED");
        });
    }

    protected override void OnUpdate()
    {
        // Cells between the last and the present pointer place are entered first, before the base
        // class handles this frame.
        CatchUp();
        base.OnUpdate();
        _idle = Input.IsPointerDown || _refreshing ? 0 : _idle + Time.Delta;
        if (_idle > SecondsToHint)
            Hint();
        _untilBlink -= Time.Delta;
        if (_untilBlink > 0 || _allDots.Count == 0)
            return;
        // The next blink comes 3 to 7 seconds from now. The cell is picked from all on the board,
        // and CellDot.Blink itself turns down one that is laughing or leaving.
        _untilBlink = 3 + (4 * Luck.Dice.NextSingle());
        (_allDots[Luck.Dice.Next(_allDots.Count)] as CellDot)?.Blink();
    }

    protected override IEnumerator AdjustParentPosition()
    {
        // The scale is the smaller of both ratios, held between 1 and 1.2. 6 by 7 cells measure
        // 564 by 658, which gives min(1.17, 1.14) = 1.14; 5 by 5 would give 1.4 and gets 1.2. A
        // board larger than Room stays at 1. The cells' parent is then moved by half the board
        // less half a cell, because the step vectors of cells and tiles are negative: with 7
        // columns it lies at x = 282, and six steps of -94 lead to -282.
        var (width, height) = (_board!.Width * CellDot.Pitch, _board.Height * CellDot.Pitch);
        // A small board comes nearer.
        Box.Scale = new Vector2(Math.Clamp(Math.Min(Room.X / width, Room.Y / height), 1, Nearest));
        // Cells are counted from the upper right one.
        _parent.Box.Position = _bgParent!.Box.Position = new Vector2(width - CellDot.Pitch, height - CellDot.Pitch) / 2;
        _window.Size(width + (2 * BoardFrame.Margin), height + 4).At(Anchor.Center);
        _frame.SceneObject.Size(width + (2 * BoardFrame.Margin), height + (2 * BoardFrame.Margin)).At(Anchor.Center);
        _frame.Show(_board);
        yield break;
    }

    protected override IEnumerator RefreshBehaviours()
    {
        var board = _board!;
        // Listeners hear of the change before anything moves, so the counters are already right
        // while cells burst. The result is decided just as early, which keeps a further move from
        // being drawn during the animations.
        Changed?.Invoke();
        Decide(board);
        var gone = _allDots.Where(static dot => dot.Dot is { IsDestroyed: true }).OfType<CellDot>().ToList();
        var isBlast = _destroyedSpecialEffects.Count > 0;
        foreach (var dot in gone)
        {
            // The delay grows with the distance to the nearest effect, counted in rings, where a
            // diagonal step is as long as a straight one. An effect at (3, 3) reaches a cell at
            // (5, 4) after max(2, 1) = 2 rings, or 0.07 seconds. Patience has to be set before
            // Refresh, since AnimateDestroy reads it.
            dot.Patience = isBlast ? BlastPerCell * _destroyedSpecialEffects.Min(effect => Math.Max(Math.Abs(effect.X - dot.Dot!.X), Math.Abs(effect.Y - dot.Dot.Y))) : 0;
            dot.Refresh();
        }

        if (gone.Count > 0)
        {
            if (!isBlast)
                CellSounds.PlayMerge();
            // Without a blast this is shorter than the 0.2 seconds that a cell takes to go, so the
            // next ones start to fall while the last ones still shrink.
            yield return Wait.Seconds(isBlast ? SecondsOfBlast : SecondsToGo);
        }

        // SetupBoard may have brought another board during the wait. This routine then belongs to
        // the old one and must not fill the new one.
        if (board != _board || IsDestroyed)
            yield break;
        Fill(board);
        // Copied into a list first, so that a refresh that changes _allDots can't break the loop.
        // Cells still on their way out are among them, as IsRequireRefresh holds for destroyed
        // ones, but CellDot.Refresh passes over them.
        foreach (var dot in _allDots.Where(static dot => dot.IsRequireRefresh).ToList())
        {
            if (dot.IsBlockerHpChanged)
                RoutineInvoker.Run(dot.AnimateBlocker()!);
            dot.Refresh();
        }

        yield return Wait.Seconds(SecondsToFall);
        if (board == _board && !IsOver && !IsDestroyed)
        {
            yield return CheckForPossibleMoves();
            // What can't be helped ends here, and can be tried again.
            if (board == _board && !IsOver && board.IsMoveUnavaileble())
                End(false);
        }
    }

    protected override void GameFinished(bool result) => Finished?.Invoke(result);

    /// <summary>After the last move nothing more can be drawn.</summary>
    private void Decide(Board board)
    {
        // The goals are looked at before the moves, so meeting them with the very last move is a
        // win. IsOver keeps Finished from being raised twice for one round.
        var isWon = board.IsRequirementMet();
        if (IsOver || (!isWon && board.MovesLeft > 0))
            return;
        End(isWon);
    }

    private void End(bool isWon)
    {
        // Setting _refreshing as well holds the idle clock at zero, so no hint appears on a
        // finished board. SetupBoard clears both.
        IsOver = _refreshing = true;
        GameFinished(isWon);
    }

    private void Fill(Board board)
    {
        // Destroyed cells may still be in _allDots while they shrink. They don't count as shown,
        // so a board of which only such cells are left is treated as new.
        var shown = _allDots.Where(static dot => dot.Dot is { IsDestroyed: false }).Select(static dot => dot.Id).ToHashSet();
        var isNew = shown.Count == 0;
        for (var x = 0; x < board.Width; x++)
        {
            // New cells of a column get starting places one after another, beginning one past the
            // highest filled y. In a full column of 8 the first comes from 8 and the next from 9,
            // so two never start from the same place. Effects and blocked cells appear where they
            // lie and use up no number.
            var above = Enumerable.Range(0, board.Height).LastOrDefault(y => board.GetDot(x, y) is { IsEmpty: false }) + 1;
            for (var y = 0; y < board.Height; y++)
            {
                // SpawnBehaviour makes the cell, so it stands last in the condition: for an empty
                // place or an id that is already shown it must not be reached.
                if (board.GetDot(x, y) is not { IsEmpty: false } dot || shown.Contains(dot.Id) || SpawnBehaviour(dot) is not CellDot made)
                    continue;
                // A new board comes down row by row.
                made.TimePerGridSlot = isNew ? 0.13f + (0.014f * y) : 0.13f;
                if (dot.IsSpecialEffect || dot.IsBlocked)
                    made.Appear();
                else
                    made.ComeFrom(x, above++);
            }
        }
    }

    /// <summary>Who draws quickly is over several cells in one frame; none of them may be missed.</summary>
    private void CatchUp()
    {
        // The place is kept even when no chain is being drawn. Otherwise the first step of a new
        // chain would be traced from wherever the pointer was long ago.
        var (from, to) = (_pointer, Input.PointerPosition);
        _pointer = to;
        if (Selected is not { Count: > 0 } || from == to || FindAt(to) is { } end && end == DotBehaviour.CurrentlySelected)
            return;
        // Takes at least five samples per cell width. A jump of 188 units gives 188 / 94 * 5 + 1 =
        // 11 steps of about 17 units, far less than the 82 units of a cell that can be touched.
        var steps = (int)(Vector2.Distance(from, to) / CellDot.Pitch * 5) + 1;
        for (var step = 1; step <= steps; step++)
        {
            // The cell selected last is left out, as several samples fall on the same one and it
            // would be entered again and again.
            if (FindAt(Vector2.Lerp(from, to, (float)step / steps)) is { } passed && passed != DotBehaviour.CurrentlySelected)
                passed.OnPointerEnter(_passing);
        }
    }

    private DotBehaviour? FindAt(Vector2 place) => _allDots.Find(dot => dot.Dot is { IsDestroyed: false } && dot.Box.Contains(place));

    /// <summary>Two that fit together hop, for who has been looking for long.</summary>
    private void Hint()
    {
        // Starts at half the time, so that the next hint follows after 3.5 seconds instead of 7,
        // whether or not a pair is found now.
        _idle = SecondsToHint / 2;
        var free = _allDots.Where(static dot => dot.Dot is { IsNormalDot: true, IsDestroyed: false, IsBlocked: false }).ToList();
        foreach (var one in free)
        {
            // Neighbours are one step apart along x or y, added together: (2, 3) and (2, 4) give 1
            // and fit, while the diagonal (3, 4) gives 2 and doesn't.
            if (free.Find(other => other.Dot!.ColorId == one.Dot!.ColorId && Math.Abs(other.Dot.X - one.Dot.X) + Math.Abs(other.Dot.Y - one.Dot.Y) == 1) is not { } other)
                continue;
            ((CellDot)one).Hop();
            ((CellDot)other).Hop();
            return;
        }
    }

    /// <summary>Sparks of a cell that goes, and its way to whoever counts it.</summary>
    private void Burst(DotBehaviour dot)
    {
        if (dot.Dot is not { } gone)
            return;
        var place = dot.Box.WorldPosition;
        if (gone.IsSpecialEffect)
        {
            Blast(gone, place);
            return;
        }

        SparksOf(dot.LineColor).Emit(6, place);
        // Without a goal there are sparks only. Normal cells fly with a laughing face; for the
        // others the grid id is first turned into an objective id, which is what the pictures are
        // chosen by.
        if (GoalOf(gone) is { } goal)
            show.Fly(gone.IsNormalDot ? Cells.PictureOf(gone.ColorId, CellFace.Laughing) : Cells.PictureOfObjective(BoardModel.GridIdToObjectiveId(gone.ColorId)), place, goal);
    }

    private void Blast(Dot effect, Vector2 place)
    {
        CellSounds.PlayBlast();
        SparksOf(Look.Gold).Emit(14, place);
        if (effect.EffectModel?.EffectType == DotEffectType.Bomb)
        {
            // The show lies outside this board and doesn't share its scale, so the size is
            // multiplied here: 94 * 1.7 is about 160 units, and 192 on a board scaled by 1.2.
            show.Ring(place, CellDot.Pitch * 1.7f * Box.Scale.X);
            var home = Box.Position;
            // The shaking begins 7 units wide and fades to nothing within 0.3 seconds, as 1 - way
            // falls to zero.
            new TweenFloat(way => Box.Position = home + (new Vector2(MathF.Sin(way * 40), MathF.Cos(way * 33)) * 7 * (1 - way)), 0, 1)
            {
                Creator = this, Time = 0.3f, OnFinished = () => Box.Position = home,
            }.Play();
            return;
        }

        // Any effect that is neither a bomb nor a horizontal rocket is shown as a vertical one,
        // also one without a model.
        var isAcross = effect.EffectModel?.EffectType == DotEffectType.HorizontalRocket;
        var way = isAcross ? new Vector2(CellDot.Pitch * _board!.Width, 0) : new Vector2(0, CellDot.Pitch * _board!.Height);
        show.Rocket(Cells.PictureOf(isAcross ? DotEffectType.HorizontalRocket : DotEffectType.VerticalRocket), place, way * Box.Scale);
    }

    private Particles SparksOf(SKColor color)
    {
        // Each colour gets one particle source, made at its first burst and kept for later ones.
        // It doesn't emit by itself, only when Emit is called.
        if (_sparks.TryGetValue(color, out var known))
            return known;
        var sparks = _sparks[color] = new Particles(new ParticleLook
        {
            Colors = [color, SKColors.White], Speed = (90, 260), Size = (8, 18), Life = (0.3f, 0.6f), Gravity = 420, Drag = 1.2f,
        }) { IsEmitting = false, CatchesPointer = false };
        _sparksParent.Add(new SceneObject("Of a colour", sparks).Fill());
        return sparks;
    }
}
