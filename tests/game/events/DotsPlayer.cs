/*
 * Plays a whole round of the puzzle greedily, so that a test can tell how often a level is won.
 * Play loops until the requirement is met or nothing more can be done, and in each pass Move takes
 * the one step that looks best now. Extend walks through the chains from a dot, Worth puts a value
 * on them, and the board itself holds the state of the round.
 */
using OrrisKit.MiniGames.Dots;

namespace Tarvello.Tests;

/// <summary>Plays the puzzle as somebody does who looks at the board, but never thinks ahead.</summary>
internal static class DotsPlayer
{
    private const int LongestLook = 9;

    private static readonly (int X, int Y)[] Sides = [(-1, 0), (1, 0), (0, 1), (0, -1)];

    /// <returns>The moves that were left at the end; below 0 when the level was lost.</returns>
    public static int Play(Board board)
    {
        var hasRocket = board.IsUnlocked(DotEffectType.VerticalRocket);
        while (!board.IsRequirementMet())
        {
            board.TrySwapIfMoveNotAvailable();
            // The requirement is asked for first, so a round won with its last move returns 0 and
            // not -1.
            if (board.MovesLeft == 0)
                return -1;
            // One of each effect may be put onto the board in a round. An egg is what one is needed for.
            if (hasRocket && board.DoneMoves > 4 && FindDotBelowEgg(board) is { } place)
            {
                hasRocket = false;
                board.PlaceSpecialDot(place, DotEffectType.VerticalRocket);
            }

            if (!Move(board))
                return -1;
        }

        return board.MovesLeft;
    }

    private static Dot? FindDotBelowEgg(Board board)
    {
        // MaxBy gives null when no egg is left to fall. Otherwise the cells under the highest egg
        // are searched from row 0 upwards.
        var egg = board.Objectives.Where(static egg => egg.IsFalling && !egg.IsCollected).MaxBy(static egg => egg.Y);
        return egg == null ? null : Enumerable.Range(0, egg.Y).Select(y => board.GetDot(egg.X, y)).FirstOrDefault(static dot => dot is { IsNormalDot: true, IsBlocker: false });
    }

    private static bool Move(Board board)
    {
        var (best, most) = (new List<Dot>(), 0.0);
        foreach (var dot in board.GameBoard.Take(board.Width).SelectMany(column => column.Take(board.Height)).OfType<Dot>().Where(static dot => !dot.IsBlocker))
        {
            if (dot.IsSpecialEffect)
                Weigh([dot], 4 + (EggsAbove(board, dot) * 6));
            else if (dot.IsNormalDot)
                Extend(board, [dot], chain => Weigh(chain, 0));
        }

        return best switch
        {
            [] => false,
            [{ IsSpecialEffect: true } effect] => board.SpecialEffectUsed(effect) != null,
            _ => board.Merge(best),
        };

        void Weigh(List<Dot> chain, double value)
        {
            // A lone ordinary dot keeps its 0, which does not beat the starting 0.0, so it is
            // never chosen.
            if (chain.Count > 1)
                value = Worth(board, board.IsFourDotSquareDone(chain) ? board.GetAllDotsByColor(chain[0].ColorId) : chain);
            // Extend goes on changing the same list, so the best chain has to be copied. Of equal
            // values the first one found stays.
            if (value > most)
                (best, most) = ([.. chain], value);
        }
    }

    /// <summary>
    /// Tries each way on from the last dot and takes the dot off again afterwards, so the caller
    /// gets its list back unchanged. The limit keeps the branching search finite in practice on
    /// boards of one colour.
    /// </summary>
    private static void Extend(Board board, List<Dot> chain, Action<List<Dot>> weigh)
    {
        weigh(chain);
        if (chain.Count == LongestLook)
            return;
        foreach (var (right, up) in Sides)
        {
            if (board.GetDot(chain[^1].X + right, chain[^1].Y + up) is not { } next || next.ColorId != chain[0].ColorId || next.IsBlocker || chain.Contains(next))
                continue;
            chain.Add(next);
            Extend(board, chain, weigh);
            chain.RemoveAt(chain.Count - 1);
        }
    }

    private static double Worth(Board board, List<Dot> merged)
    {
        var wanted = board.Data.BoardRequirements.Find(requirement => requirement.DotId == merged[0].ColorId);
        var missing = wanted == null ? 0 : wanted.Amount - board.CollectedAmount(wanted.DotId);
        // With 2 still missing, 3 merged dots give 2 + 0.6 = 2.6; when nothing is missing, 0.6
        // remains.
        var value = Math.Clamp(missing, 0, merged.Count) + (merged.Count * 0.2);
        foreach (var dot in merged)
        {
            value += Sides.Count(side => board.IsStaticObjective(dot.X + side.X, dot.Y + side.Y)) * 1.5;
            value += Sides.Count(side => board.IsDotBlocker(dot.X + side.X, dot.Y + side.Y)) * 0.6;
            value += EggsAbove(board, dot) * 2.5;
            // What lies low lets more fall, and so brings new neighbours together.
            value += (board.Height - dot.Y) * 0.02;
        }

        return value;
    }

    private static int EggsAbove(Board board, Dot dot) => board.Objectives.Count(egg => egg.IsFalling && !egg.IsCollected && egg.X == dot.X && egg.Y > dot.Y);
}
