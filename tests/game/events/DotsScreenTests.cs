/*
 * Drives the puzzle's popup with reported pointer, button and key input, and compares what is seen
 * with the board behind it. Begin and Deal put a drawn board into the open puzzle; Press, Over,
 * Release and Tap then act on cells by column and row and let frames pass, since input only takes
 * effect when the game runs on. Coordinates count from the bottom left, so in three rows the first
 * one drawn is row 2.
 */
using System.Numerics;
using OrrisKit.MiniGames.Dots;
using Tarvello.MiniGames;

namespace Tarvello.Tests;

/// <summary>The puzzle under a finger, a quick one and one on a gamepad.</summary>
public sealed class DotsScreenTests : IDisposable
{
    private const double FrameSeconds = 1 / 60.0;

    private readonly ScreensGame _game = new();
    private readonly CellPuzzle _puzzle;

    public DotsScreenTests()
    {
        _game.Show(PopAbleType.Dots);
        _puzzle = _game.Find("Dots").Get<CellPuzzlePopupBehaviour>()!.Puzzle!;
    }

    /// <summary>
    /// Looked up at each use, because the tests begin new rounds and must not go on reading the
    /// board of an old one.
    /// </summary>
    private Board Board => Cells.Board!;

    private CellBoard Cells => _puzzle.SceneObject.GetInChildren<CellBoard>().First();

    public void Dispose()
    {
        // Input is static, so a button still held by a failed test would reach into the next one.
        // The wait lets the game see the release.
        Input.ReportButton(false);
        _game.Wait(0.1);
        _game.Dispose();
    }

    [Fact]
    public void AChainFollowsTheFinger()
    {
        Begin("1 1 2 1", "2 1 1 1", "2 3 2 3");
        Press(0, 2);
        Assert.Single(BoardBehaviour.Selected!);
        // Nothing between two frames is missed, and nothing is joined across a corner.
        Over(1, 2);
        Over(1, 1);
        Over(3, 1);
        Assert.Equal([(0, 2), (1, 2), (1, 1), (2, 1), (3, 1)], Chain());
        // Going back to the dot before the last takes the last one off: five become four. From
        // there the dot at column 3, row 2 lies across a corner and is not joined.
        Over(2, 1);
        Assert.Equal(4, Chain().Count);
        Over(3, 2);
        Assert.Equal(4, Chain().Count);
        Release();
        Assert.Null(BoardBehaviour.Selected);
        Assert.Equal((4, 1), (Board.CollectedAmount(1), Board.DoneMoves));
        _game.Wait(1);
        // Nobody loses by one tap, or one key, what he has done so far.
        foreach (var leave in new Action[] { () => _game.Click("Dots/Ground/Close"), GameMaster.PopupManager.GetCurrentPopup<PopableObject>()!.GoBack })
        {
            leave();
            _game.Wait(0.3);
            Assert.True(_game.IsShown("Question"));
            _game.Click("Question/Window/Answers/No");
            Assert.True(_game.IsShown("Dots"));
        }

        // Each visible dot has one object, in its place.
        var dots = Cells.SceneObject.GetInChildren<CellDot>(includeInactive: false).ToList();
        // Four columns by three rows make 12. A dot left over from the merge, or one missing after
        // the refill, would change the count.
        Assert.Equal(12, dots.Count);
        Assert.All(dots, static dot => Assert.Equal(dot.GetPosition(dot.Dot!.X, dot.Dot.Y), dot.Box.LocalPosition));
        Assert.All(dots, dot => Assert.Same(Board.GetDot(dot.Dot!.X, dot.Dot.Y), dot.Dot));
    }

    [Fact]
    public void ASquareIsSeenAndTakesAll()
    {
        Begin("1 1 2 1", "1 1 3 2", "2 3 2 3");
        Press(0, 2);
        Over(1, 2);
        Over(1, 1);
        Assert.False(BoardBehaviour.IsSquareSelected);
        Over(0, 1);
        Assert.True(BoardBehaviour.IsSquareSelected);
        Release();
        Assert.False(BoardBehaviour.IsSquareSelected);
        // Four dots of the square and the lone one at column 3, row 2 make 5.
        Assert.Equal(5, Board.CollectedAmount(1));
    }

    [Fact]
    public void AnEffectGoesOffAtTheSecondTap()
    {
        Begin("1 2 3 1", "across 3 1 2", "2 3 2 3");
        Tap(0, 1);
        // A tap elsewhere takes back the first one, so the third tap counts as a first again and
        // only the fourth sets the effect off.
        Tap(3, 0);
        Tap(0, 1);
        Assert.Equal(0, Board.DoneMoves);
        Tap(0, 1);
        Assert.Equal(1, Board.DoneMoves);
        _game.Wait(1);
        Assert.Equal(12, Cells.SceneObject.GetInChildren<CellDot>(includeInactive: false).Count());
    }

    [Fact]
    public void AnEffectIsPutWhereThePlayerWantsItOnceARound()
    {
        Begin("1 2 3 1", "1 3/1 1 2", "2 3 2 3");
        _game.Click("Effects/Bomb");
        // This dot lies under ice and cannot be replaced. The choice stays open, and the player
        // may tap another cell.
        Tap(1, 1);
        Assert.True(Cells.IsSelectingPlaceForSpecialEffect);
        Tap(2, 1);
        Assert.False(Cells.IsSelectingPlaceForSpecialEffect);
        // The bomb is there and no move has been spent on it.
        Assert.Equal((3001, 0), (Board.GetColorId(2, 1), Board.DoneMoves));
        _game.Click("Effects/Bomb");
        Assert.False(Cells.IsSelectingPlaceForSpecialEffect);
        Assert.Contains("DOTS_EFFECT_USED", _game.Model.Alerts);
    }

    [Fact]
    public void AWonLevelIsKeptAtOnceAndALostOneIsPlayedAgain()
    {
        Assert.Equal(0, SavedData.CurrentLevel);
        // One move brings at most a few of the 5 wanted, here 2, so the round is lost with its
        // only move. The later round wants 2 and is won by the same chain.
        _puzzle.Begin(1, Deal(moves: 1, wanted: 5, "1 1 2 1", "2 3 3 2", "2 3 2 3"));
        _game.Wait(1);
        Press(0, 2);
        Over(1, 2);
        Release();
        Assert.Equal(0, SavedData.CurrentLevel);
        _game.Wait(3);
        Assert.True(_game.IsShown("End/Lost"));
        _game.Click("End/Next");
        // They need a moment to wake up.
        _game.Wait(0.5);
        Assert.False(_game.IsShown("End"));

        _puzzle.Begin(1, Deal(moves: 1, wanted: 2, "1 1 2 1", "2 3 3 2", "2 3 2 3"));
        _game.Wait(1);
        Press(0, 2);
        Over(1, 2);
        Release();
        // Read right after the release, before the end screen is awaited: the progress must not
        // depend on the player staying for it.
        Assert.Equal(1, SavedData.CurrentLevel);
        _game.Wait(3);
        Assert.True(_game.IsShown("End/Won"));
        _game.Click("End/Next");
        Assert.Equal("Level 2", _game.Text("Head/Level"));
        Assert.Equal(2, Board.Data.Id);
    }

    /// <summary>With the keys, which do what a gamepad does.</summary>
    [Fact]
    public void AChainIsDrawnWithTheKeys()
    {
        PadFocus.Install();
        Begin("1 1 2 1", "2 3 1 3", "2 3 2 3");
        // Focus may start anywhere, so the loop steers left and up towards the top left cell, and
        // gives up after 20 tries; the next line then reports where it got stuck.
        for (var tries = 0; tries < 20 && PadFocus.Chosen?.Name != "dot_0_2"; tries++)
            Type(tries % 3 == 0 ? Key.Left : Key.Up);
        Assert.Equal("dot_0_2", PadFocus.Chosen?.Name);
        // The held key stands for the held button: the arrow adds a dot, and letting go merges the
        // chain.
        Input.ReportKey(Key.Space, true);
        _game.Wait(0.1);
        Type(Key.Right);
        Assert.Equal([(0, 2), (1, 2)], Chain());
        Input.ReportKey(Key.Space, false);
        _game.Wait(0.1);
        Assert.Equal(2, Board.CollectedAmount(1));
    }

    /// <summary>The board's outline in words: what lies at its edges and around its inner corners.</summary>
    [Fact]
    public void TilesKnowTheirPlaceInTheOutline()
    {
        Begin("1 2 -", "2 1 3", "- 2 1");
        // Positions are divided by the pitch and count from the top right cell, so (-2, 0) is the
        // top left cell and (-1, -1) the middle one. The empty corner at (0, 0) still has a tile.
        var tiles = Cells.SceneObject.GetInChildren<CellTile>().ToDictionary(static tile => tile.Box.LocalPosition / CellDot.Pitch, static tile => tile.Type);
        Assert.Equal(BoardBackgroundSlotComponent.Fill | BoardBackgroundSlotComponent.Top | BoardBackgroundSlotComponent.Left | BoardBackgroundSlotComponent.TopLeftCorner, tiles[new Vector2(-2, 0)]);
        Assert.Equal(BoardBackgroundSlotComponent.Empty, tiles[Vector2.Zero]);
        Assert.Equal(
            BoardBackgroundSlotComponent.Fill | BoardBackgroundSlotComponent.Top | BoardBackgroundSlotComponent.RightBottom | BoardBackgroundSlotComponent.TopRightCorner,
            tiles[new Vector2(-1, 0)]);
        Assert.Equal(BoardBackgroundSlotComponent.Fill, tiles[new Vector2(-1, -1)]);
    }

    private void Type(Key key)
    {
        Input.ReportKey(key, true);
        _game.Wait(0.1);
        Input.ReportKey(key, false);
        _game.Wait(0.1);
    }

    private static Board Deal(int moves, int wanted, params string[] rows) =>
        new(new DotsLevel { Dots = [1, 2, 3], Moves = moves, Collect = new() { [1] = wanted }, Rows = [.. rows] }.Deal(1, new Random(1)),
            CellRound.Effects.ToDictionary(static effect => effect, static _ => true), seed: 1);

    private void Begin(params string[] rows)
    {
        // Nine moves and 99 wanted dots keep the round from ending while a test is under way.
        _puzzle.Begin(20, Deal(9, 99, rows));
        _game.Wait(1);
    }

    private List<(int, int)> Chain() => [.. BoardBehaviour.Selected!.Select(static dot => (dot.Dot!.X, dot.Dot.Y))];

    private Vector2 PlaceOf(int x, int y) => _game.Find($"dot_{x}_{y}").Box.WorldPosition;

    private void Press(int x, int y)
    {
        // The pointer arrives a frame before the button goes down, so the press begins on the cell
        // meant.
        Over(x, y);
        Input.ReportButton(true);
        _game.Wait(FrameSeconds);
    }

    private void Over(int x, int y)
    {
        Input.ReportPointer(PlaceOf(x, y));
        _game.Wait(FrameSeconds);
    }

    private void Release()
    {
        Input.ReportButton(false);
        _game.Wait(FrameSeconds);
    }

    private void Tap(int x, int y)
    {
        Press(x, y);
        Release();
        _game.Wait(0.1);
    }
}
