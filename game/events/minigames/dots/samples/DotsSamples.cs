/*
 * Builds scenes of the puzzle's popup and plays a short chain in three of them. Show sets the
 * progress and the seed, opens the popup and hands its CellPuzzle to a callback, if there is one.
 * That callback is Play, which begins a round on a drawn board and then sends the input of a
 * player step by step.
 */
using OrrisKit.MiniGames.Dots;

namespace Tarvello.MiniGames;

/// <summary>The puzzle before, in the middle, won and lost. Who looks at it can play on.</summary>
internal static class DotsSamples
{
    private const int Typical = 14;

    /// <summary>
    /// Four dots of colour 1 in Drawn, by column and row from the bottom. The last lies below the
    /// first, so Merge takes all 7 uncovered dots of that colour.
    /// </summary>
    private static readonly (int X, int Y)[] Square = [(3, 4), (4, 4), (4, 3), (3, 3)];

    private static readonly DotsLevel Drawn = new()
    {
        Moves = 11, Dots = [1, 2, 3, 4, 5], Collect = new() { [1] = 24, [2] = 15 },
        Rows =
        [
            "- 5 2 3 4 2 -", "2 4 3 5 2 4 5", "3 5 4 1 3 5 1", "4 2 5 1 1 3 2/1", "5/1 3 2 1 1 2 4", "2/2 egg 4 3 5 across 3", "3/3 4 5 2 1 4 5", "- 5 3 4 2 5 -",
        ],
    };

    [Sample("dots", After = 3)]
    public static SceneObject Middle() => Show(Typical, static puzzle => Play(puzzle, Drawn, isFinished: false));

    [Sample("dots new", After = 2)]
    public static SceneObject New() => Show(1);

    [Sample("dots clams", After = 2)]
    public static SceneObject Clams() => Show(CellRound.Count);

    /// <summary>
    /// The 7 dots exceed the 4 wanted, and with a plain dot in place of the egg no objective is
    /// left to free.
    /// </summary>
    [Sample("dots won", After = 6.6)]
    public static SceneObject Won() => Show(Typical, static puzzle =>
        Play(puzzle, Drawn with { Collect = new() { [1] = 4 }, Rows = [.. Drawn.Rows.Select(static row => row.Replace("egg", "4", StringComparison.Ordinal))] }, isFinished: true));

    /// <summary>
    /// The only move collects 7 of colour 1 but none of colour 2, of which 15 are wanted.
    /// </summary>
    [Sample("dots lost", After = 6.6)]
    public static SceneObject Lost() => Show(Typical, static puzzle => Play(puzzle, Drawn with { Moves = 1, Collect = new() { [1] = 6, [2] = 15 } }, isFinished: true));

    private static SceneObject Show(int level, Action<CellPuzzle>? then = null) => SampleGame.Create(() =>
    {
        // CurrentLevel counts the levels won, so showing level 14 needs 13.
        SavedData.CurrentLevel = level - 1;
        Luck.Seed(level);
    }, screens =>
    {
        Screens.Make(Screens.Popups.First(static popup => popup.Type == PopAbleType.Dots), screens);
        GameMaster.PopupManager.Show(PopAbleType.Dots);
        then?.Invoke(screens.GetInChildren<CellPuzzle>().First());
    });

    /// <summary>Closes the pink square, and lets go of it or not.</summary>
    private static void Play(CellPuzzle puzzle, DotsLevel level, bool isFinished)
    {
        puzzle.Begin(Typical, new Board(level.Deal(Typical, Luck.Dice),
            CellRound.Effects.ToDictionary(static effect => effect, static effect => Typical >= CellRound.FirstLevelOf(effect)), seed: Typical));
        var board = puzzle.SceneObject.GetInChildren<CellBoard>().First();
        SampleGame.After(1.6, () =>
        {
            board.OnInputStateChanged(InputState.Dragging);
            Find(puzzle, 0).OnPointerDown(new PointerEvent());
        });
        for (var step = 1; step < Square.Length; step++)
        {
            // Each step needs its own copy: lambdas that run after the loop would share its final
            // value 4, which is past the end of Square.
            var next = step;
            SampleGame.After(1.6 + (0.1 * step), () => Find(puzzle, next).OnPointerEnter(new PointerEvent()));
        }

        // Without this the chain stays held, as in Middle.
        if (isFinished)
            SampleGame.After(2.4, () => board.OnInputStateChanged(InputState.Unknown));
    }

    /// <summary>
    /// Looked up by name when the step runs; the first cell is dot_3_4.
    /// </summary>
    private static DotBehaviour Find(CellPuzzle puzzle, int step) => puzzle.SceneObject.Find($"dot_{Square[step].X}_{Square[step].Y}")!.Get<DotBehaviour>()!;
}
