/*
 * Checks the board's rules without a screen: chains, effects, blockers, falling and dealing anew.
 * The Board helper turns drawn rows into a board with fixed seeds, and Dots picks cells from it by
 * column and row, which are then handed to Merge or SpecialEffectUsed. The last test leaves the
 * small boards and lets DotsPlayer play the game's own levels, to hold their difficulty within
 * bounds.
 */
using OrrisKit.MiniGames.Dots;
using Tarvello.MiniGames;

namespace Tarvello.Tests;

/// <summary>The puzzle's rules on small boards, drawn as authors draw them.</summary>
public sealed class DotsRulesTests : IDisposable
{
    private static readonly DotEffectType[] All = [DotEffectType.Bomb, DotEffectType.HorizontalRocket, DotEffectType.VerticalRocket, DotEffectType.Scissors];

    private readonly ModelGame _game = new();

    /// <summary>
    /// The catalogue is static state that boards share. xUnit makes a new instance for each test
    /// case, so it is set before each one.
    /// </summary>
    public DotsRulesTests() => ConnectDots.BoardObjectsConfig = Cells.Catalogue;

    public void Dispose() => _game.Dispose();

    [Theory]
    // A corner of five is a bomb, a straight line is a rocket across its way, at the second dot.
    [InlineData("00 10 20 21 22", "20", 3001, 5)]
    [InlineData("00 10 20 30", "10", 3003, 4)]
    [InlineData("00 01 02 03", "01", 3002, 4)]
    [InlineData("00 10 20", "", 0, 3)]
    // A square takes along all of its colour, and then the columns count.
    [InlineData("00 10 11 01", "01", 3002, 16)]
    [InlineData("30 20 10 11 21", "01", 3002, 16)]
    public void AChainIsTakenAndLeavesAnEffect(string chain, string place, int code, int collected)
    {
        var board = Board(All, "1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1");
        var dots = Dots(board, chain);
        Assert.True(board.Merge(dots));
        Assert.Equal(collected, board.CollectedAmount(1));
        Assert.Equal(1, board.DoneMoves);
        var effects = board.GameBoard.SelectMany(static column => column).OfType<Dot>().Where(static dot => dot.IsSpecialEffect).ToList();
        Assert.Equal(place.Length > 0 ? 1 : 0, effects.Count);
        // Only the column is compared. The row in the place is not, as an effect may fall once the
        // dots under it are gone: the one from "00 01 02 03" is made above a cell that is emptied
        // too.
        if (place.Length > 0)
            Assert.Equal((code, place[0] - '0'), (effects[0].ColorId, effects[0].X));
    }

    [Fact]
    public void ALockedEffectIsNotMade()
    {
        // Only the rocket that the column would give is unlocked, so an effect on the board would
        // mean that the later dots had been counted.
        var board = Board([DotEffectType.HorizontalRocket], "1 1 1 1", "1 2 2 2", "1 2 2 2", "1 2 2 2");
        // The first four lie in a row, whose rocket is locked; that the next four stand in a column no longer counts.
        Assert.True(board.Merge(Dots(board, "33 23 13 03 02 01 00")));
        Assert.DoesNotContain(board.GameBoard.SelectMany(static column => column), static dot => dot is { IsSpecialEffect: true });
    }

    [Theory]
    [InlineData("00")]
    [InlineData("00 10")]
    [InlineData("11 12")]
    public void WhatIsNoChainChangesNothing(string chain)
    {
        // The cases are a single dot, two neighbours of different numbers, and two equal
        // neighbours whose number 4 is not among the level's dots. A refused chain must cost no
        // move and mark no dot.
        var board = Board(All, "4 4 1", "1 4 2", "1 2 3");
        Assert.False(board.Merge(Dots(board, chain)));
        Assert.Equal((0, 0), (board.DoneMoves, board.CollectedAmount(1)));
        Assert.DoesNotContain(board.GameBoard.SelectMany(static column => column), static dot => dot!.IsDestroyed);
    }

    [Fact]
    public void HitsCrackIceAndOpenClams()
    {
        var board = Board(All, "2 3 2", "1 clam 3/1", "1 1 2/2");
        var covered = board.GetDot(2, 0)!;
        // Two of the three lie beside the clam, one beside the ice.
        Assert.True(board.Merge(Dots(board, "01 00 10")));
        Assert.Equal((1, 1, 1), (board.Objectives[0].HPLeft, board.GetBlocker(2, 0)!.HPLeft, board.GetBlocker(2, 1)!.HPLeft));
        // The hit goes to the ice, and the dot beneath stays the same object in the same place.
        Assert.Same(covered, board.GetDot(2, 0));
        Assert.False(board.IsRequirementMet());
        // Placing an effect is free and setting it off is a move, so the count goes from 1 to 2
        // only at the end. The rocket sweeps row 1, where both the clam and the last ice lie.
        board.PlaceSpecialDot(board.GetDot(0, 1)!, DotEffectType.HorizontalRocket);
        Assert.Equal(1, board.DoneMoves);
        Assert.NotNull(board.SpecialEffectUsed(board.GetDot(0, 1)));
        Assert.True(board.IsRequirementMet());
        Assert.False(board.IsDotBlocker(2, 1));
        Assert.Equal(2, board.DoneMoves);
    }

    [Fact]
    public void EffectsSetOffEachOther()
    {
        var board = Board(All, "2 3 2 3", "1 bomb 3 2", "3 2 across 3", "2 up 2 3");
        // The bomb lies at column 1, row 2. The rocket at column 2, row 1 touches its corner,
        // while the one at column 1, row 0 is two rows away and outside the swept row 1.
        var used = board.SpecialEffectUsed(board.GetDot(1, 2));
        // The bomb reaches the rocket to its lower right, which reaches nothing else that goes off.
        Assert.Equal([3001, 3002], used!.Select(static effect => effect.ColorId));
        Assert.Contains(board.GameBoard.SelectMany(static column => column), static dot => dot!.ColorId == 3003);
        // An effect that has gone off gives null, and so does an ordinary dot.
        Assert.Null(board.SpecialEffectUsed(used![0]));
        Assert.Null(board.SpecialEffectUsed(board.GetDot(0, 0)));
    }

    [Fact]
    public void AnEggFallsUntilItIsFree()
    {
        var board = Board(All, "egg 2 3", "1 3 2", "1 2 3");
        // Both dots under the egg go, so it drops from row 2 to the bottom and is collected there.
        Assert.True(board.Merge(Dots(board, "00 01")));
        Assert.True(board.Objectives[0].IsCollected);
        Assert.True(board.IsRequirementMet());
        // It has made room for another dot.
        Assert.All(board.GameBoard.SelectMany(static column => column), static dot => Assert.True(dot is { IsNormalDot: true, IsDestroyed: false }));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void WhatFallsGoesPastARockOrWhereItIsLed(bool isLed, int column)
    {
        // The rock stands at column 0, row 1. The reposition leads from its cell to column 1, row
        // 0, so the dot from above ends there instead of in its own column.
        var level = new DotsLevel { Dots = [1, 2, 3], Moves = 9, Rows = ["3 2 3", "rock 1 2", "1 1 2"], Repositions = isLed ? [new() { X = 0, Y = 1, NextX = 1, NextY = 0 }] : [] };
        var board = new Board(level.Deal(1, new Random(1)), new Dictionary<DotEffectType, bool>(), seed: 1);
        var falling = board.GetDot(0, 2)!;
        Assert.True(board.Merge(Dots(board, "00 10 11")));
        Assert.Equal((column, 0), (falling.X, falling.Y));
        Assert.Equal(2002, board.GetColorId(0, 1));
    }

    [Fact]
    public void ABoardWithoutAMoveIsDealtAnew()
    {
        var board = Board(All, "1 2 1", "2 1 2", "1 2 1");
        Assert.True(board.IsMoveUnavaileble());
        Assert.True(board.TrySwapIfMoveNotAvailable());
        Assert.False(board.IsMoveUnavaileble());
        // False comes back both when a move exists already and when none can be made, as on the
        // next board. Whoever needs to know which must ask IsMoveUnavaileble.
        Assert.False(board.TrySwapIfMoveNotAvailable());

        // Here no dot has a neighbour, whatever its colour.
        var hopeless = Board(All, "1 - 1", "- 2 -", "1 - 1");
        var before = hopeless.GetDot(0, 0);
        Assert.False(hopeless.TrySwapIfMoveNotAvailable());
        Assert.Same(before, hopeless.GetDot(0, 0));
        Assert.False(before!.IsDestroyed);
    }

    /// <summary>Who never thinks ahead wins nearly always at first, and still more often than not at the end.</summary>
    [Fact]
    public void EveryLevelCanBeWon()
    {
        const int rounds = 40;
        var won = Enumerable.Range(1, CellRound.Count).Select(static level =>
            Enumerable.Range(0, rounds).Count(round => DotsPlayer.Play(CellRound.Begin(level, round)) >= 0) / (double)rounds).ToList();
        Assert.True(won.Count >= 20);
        // Of 40 rounds, 0.5 asks for 20 wins on each level and 0.85 for 34 on the first six.
        Assert.All(won, static share => Assert.InRange(share, 0.5, 1));
        Assert.All(won.Take(6), static share => Assert.InRange(share, 0.85, 1));
        Assert.True(won.TakeLast(6).Average() < won.Take(6).Average() - 0.1, string.Join(' ', won));
    }

    /// <summary>
    /// The first string is the top row, while row 0 of the board is the bottom one.
    /// </summary>
    private static Board Board(DotEffectType[] unlocked, params string[] rows)
    {
        var level = new DotsLevel { Dots = [1, 2, 3], Moves = 9, Rows = [.. rows] };
        return new Board(level.Deal(1, new Random(1)), unlocked.ToDictionary(static effect => effect, static _ => true), seed: 3);
    }

    /// <summary>
    /// One digit each for column and row, so "21" is column 2, row 1, and boards can be at most ten
    /// cells wide and high.
    /// </summary>
    private static List<Dot> Dots(Board board, string cells) => [.. cells.Split(' ').Select(cell => board.GetDot(cell[0] - '0', cell[1] - '0')!)];
}
