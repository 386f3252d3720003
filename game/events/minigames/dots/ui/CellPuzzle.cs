/*
 * Runs the levels of the puzzle: it joins the board with the level's name, moves, goals, hints,
 * helper buttons and the page at the end. The constructor connects the parts, Create lays them out
 * once, and Begin starts a level, as often as needed. From then on the board drives it: Changed
 * updates moves and goals, and Finished saves a win and shows the end page after a short look at
 * the board. OnUpdate chooses the hint by itself.
 */
using System.Globalization;
using System.Numerics;
using OrrisKit.MiniGames.Dots;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>The puzzle of the first cells: join what is alike, and in the end they are somebody.</summary>
internal sealed class CellPuzzle : Component
{
    /// <summary>
    /// Time to see the last cells go before the end page covers the round.
    /// </summary>
    private const double SecondsToLook = 0.75;

    /// <summary>The hint and the helpers keep their size.</summary>
    private const float BelowBoard = 236;

    private static readonly PanelStyle Plaque = new()
    {
        Fill = SKColor.Parse("#FFD36E"), FillBottom = SKColor.Parse("#F79A2C"), Corners = 20, LowerEdge = SKColor.Parse("#B2601A"), LowerEdgeHeight = 6,
    };
    private static readonly PanelStyle HeadStyle = Look.TopBar with { Fill = SKColor.Parse("#32217A"), FillBottom = SKColor.Parse("#1E1250"), Corners = 26 };

    /// <summary>What is new in a level, where something is. Whoever plays without a pointer has to know how he draws, too.</summary>
    private static readonly Dictionary<int, string> Hints = new()
    {
        [2] = "DOTS_HINT_SQUARE", [4] = "DOTS_HINT_ROCKET", [6] = "DOTS_HINT_EGG", [9] = "DOTS_HINT_ICE", [12] = "DOTS_HINT_CLAM",
    };

    private readonly Label _level = new("", Look.Title);
    private readonly Label _moves = new("", Look.Title with { Size = 66, Color = SKColor.Parse("#2A1436"), Outline = 0, Shadow = 0 });
    private readonly Label _hint = new("", Look.Body with { Align = TextAlign.Center, Outline = 3, MaxLines = 1, SmallestSize = 14 });
    private readonly GoalCards _goals = new();
    private readonly BoardShow _show = new();
    private readonly CellBoard _board;
    private readonly EffectButtons _effects;
    private readonly RoundEnd _end;
    private readonly SceneObject _round = new SceneObject("Round").Fill();
    private int _number;
    /// <summary>
    /// The tag shown now. Null means that none was chosen since Begin, while an empty text means
    /// that there is nothing to say.
    /// </summary>
    private string? _hintTag;

    public CellPuzzle()
    {
        // Tells the board where a collected cell flies: normal cells to the card with their
        // colour's picture, objectives to the card of their objective. Effects are no goal, so
        // they fly nowhere.
        _board = new CellBoard(_show)
        {
            GoalOf = dot =>
                dot.IsNormalDot ? _goals.PlaceOf(Cells.PictureOf(dot.ColorId))
                : dot.IsSpecialEffect ? null
                : _goals.PlaceOf(Cells.PictureOfObjective(BoardModel.GridIdToObjectiveId(dot.ColorId))),
        };
        _board.Changed += Refresh;
        _board.Finished += OnFinished;
        _effects = new EffectButtons(_board);
        // OnFinished has already raised CurrentLevel after a win, so the same call serves both
        // results. With 3 levels done, winning level 4 makes it 4 and level 5 begins; after a loss
        // it is still 3 and level 4 is dealt again.
        _end = new RoundEnd(_round, () => Begin(SavedData.CurrentLevel + 1));
    }

    /// <summary>Whoever leaves now begins the level anew.</summary>
    public bool IsUnderWay => _board is { IsOver: false, Board.DoneMoves: > 0 };

    public SceneObject Create()
    {
        _round.Add(Sea.ByDay());
        _round.Add(Head());
        // The page makes its place smaller, and the board itself comes nearer when it has few cells.
        var board = new SceneObject("Place") { _board.Create().Size(720, 800).At(Anchor.Center) }.Size(720, 800).At(Anchor.Top, 0, -234);
        _round.Add(board);
        _round.Add(new HeroRoom(board, null, BelowBoard));
        _round.Add(new SceneObject("Hint", _hint).FillBottom(34, 210, 24, 24));
        _round.Add(_effects.Create().FillBottom(121, 86));
        _round.Add(new SceneObject("Show", _show).Fill());
        return new SceneObject("Puzzle", this) { _round, _end.Create() }.Fill();
    }

    /// <param name="board">None deals the level anew.</param>
    public void Begin(int number, Board? board = null)
    {
        (_number, _hintTag) = (number, null);
        _level.Text = GameManager.Language.Get("DOTS_LEVEL", number);
        _end.SceneObject.SetActive(false);
        _round.SetActive(true);
        _effects.Begin(number);
        // A board that is handed in is used as it is, and only without one is the level dealt.
        _board.SetupBoard(board ?? CellRound.Begin(number));
    }

    private SceneObject Head() => new SceneObject("Head", new Panel(HeadStyle))
    {
        new SceneObject("Moves", new Panel(Plaque))
        {
            new SceneObject("Amount", _moves).FillTop(80, 34),
            Look.Translated("DOTS_MOVES", Look.Body with { Align = TextAlign.Center, Color = SKColor.Parse("#3A1C30"), MaxLines = 1 }).FillTop(30, 106, 6, 6),
        }.Size(118, 186).At(Anchor.TopLeft, 16, -14),
        new SceneObject("Level", _level).FillTop(46, 10, 146, 80),
        _goals.Create(12).Fill(146, 86, 10, 14),
    }.FillTop(214, 14, 8, 8);

    protected override void OnUpdate()
    {
        // The first that applies wins: choosing a place for an effect, then what is new in this
        // level, then how to draw.
        var tag = _board.IsSelectingPlaceForSpecialEffect ? "DOTS_HINT_PLACE" : Hints.GetValueOrDefault(_number) ?? HowToDraw();
        // This runs every frame, but the text is looked up and set only when the tag changes. An
        // empty tag passes through here as well, so that it clears the hint before.
        if (tag == _hintTag)
            return;
        _hintTag = tag;
        _hint.Text = tag.Length == 0 ? "" : GameManager.Language.Get(tag);
    }

    /// <summary>
    /// Gamepad and keys come first, in any level without a hint of its own. The hint for the
    /// pointer is for level 1 only.
    /// </summary>
    private string HowToDraw() => PadFocus.IsPlaying ? Gamepad.IsConnected ? "DOTS_HINT_GAMEPAD" : "DOTS_HINT_KEYS" : _number == 1 ? "DOTS_HINT_CHAIN" : "";

    private void Refresh()
    {
        // There is a board whenever Changed is raised, as RefreshBehaviours works on one. This
        // happens before the cells burst, so the numbers run ahead of the animation.
        var board = _board.Board!;
        _moves.Text = board.MovesLeft.ToString(CultureInfo.InvariantCulture);
        _goals.Show(CellRound.GoalsOf(board));
    }

    /// <summary>What is won is won at once, whatever happens to the game while it is shown.</summary>
    private void OnFinished(bool isWon)
    {
        // The higher number stays, so winning an earlier level can't take progress away.
        if (isWon)
            SavedData.CurrentLevel = Math.Max(SavedData.CurrentLevel, _number);
        // Both are held now because Begin may replace them during the 0.75 seconds before the end
        // page is shown.
        var (number, board) = (_number, _board.Board!);
        RoutineInvoker.RunAfterSeconds(SecondsToLook, () =>
        {
            // The result is dropped if the puzzle no longer runs or another board was set up
            // meanwhile. Otherwise the end page of the old round would cover the new one.
            if (!IsRunning || _board.Board != board)
                return;
            if (isWon)
                _end.ShowWon(number, _board.Places);
            else
                _end.ShowLost(number, CellRound.GoalsOf(board), _board.Places);
        });
    }
}
