/*
 * Turns a chain into collected colour, hits on its neighbours and perhaps a new effect. Merge
 * first gathers the hits around the dots in two lists, because it may still meet a wrong colour
 * and give up. Only then does it count the colour, apply the hits, mark the dots as destroyed,
 * place an effect and let the board fall.
 */
namespace OrrisKit.MiniGames.Dots;

/// <summary>Chains, and what they make.</summary>
public sealed partial class Board
{
    private const int DotsOfSquare = 4;
    private const int DotsOfRocket = 4;
    private const int DotsOfBomb = 5;

    private readonly List<ObjectiveActionResult> _hitObjectives = [];
    private readonly List<ObjectiveActionResult> _hitBlockers = [];

    public bool IsFourDotSquareDone(IReadOnlyList<Dot> dots) => GetSquare(dots) != null;

    /// <summary>The first four dots in a row whose last one lies beside their first one.</summary>
    public List<Dot>? GetSquare(IReadOnlyList<Dot> dots)
    {
        for (var i = 0; i + DotsOfSquare <= dots.Count; i++)
        {
            var last = dots[i + DotsOfSquare - 1];
            // GetId gives 0 outside the board, and no dot has that id, so an edge can't close a
            // square. With (3,4), (4,4), (4,3), (3,3) the cell above the last dot holds the first
            // one, which closes it.
            if (Array.Exists(Sides, side => GetId(last.X + side.X, last.Y + side.Y) == dots[i].Id))
                return [.. dots.Skip(i).Take(DotsOfSquare)];
        }

        return null;
    }

    /// <summary>Takes a chain off the board. One that closes a square takes all of its colour along.</summary>
    /// <returns>False when it is no chain; nothing has changed then.</returns>
    public bool Merge(IReadOnlyList<Dot> mergedDots)
    {
        _hitObjectives.Clear();
        _hitBlockers.Clear();
        if (mergedDots.Count < 2 || !Data.Dots.Contains(mergedDots[0].ColorId))
            return false;
        var code = mergedDots[0].ColorId;
        // From here on the chain is the whole colour in column order, and CreateEffect looks for
        // its shapes in that list.
        if (IsFourDotSquareDone(mergedDots))
            mergedDots = GetAllDotsByColor(code);
        foreach (var dot in mergedDots)
        {
            if (dot.ColorId != code)
                return false;
            HitAround(dot);
        }

        Collect(code, mergedDots.Count);
        ApplyHits();
        foreach (var dot in mergedDots)
            dot.IsDestroyed = true;
        // The effect must stand in the grid before MoveDown runs, which would otherwise refill the
        // cell with a random dot.
        CreateEffect(mergedDots);
        MoveDown();
        DoneMoves++;
        return true;
    }

    private static void Hit(List<ObjectiveActionResult> hits, int x, int y)
    {
        // A new entry already counts one hit, so an objective between two merged dots ends with 2.
        if (hits.Find(hit => hit.X == x && hit.Y == y) is { } known)
            known.Actions++;
        else
            hits.Add(new ObjectiveActionResult(x, y));
    }

    /// <summary>
    /// The larger of both offsets, so a diagonal step counts as one: (1,1) and (3,2) are 2 apart.
    /// </summary>
    private static int Distance(Dot one, Dot other) => Math.Max(Math.Abs(one.X - other.X), Math.Abs(one.Y - other.Y));

    private void HitAround(Dot dot)
    {
        foreach (var (right, up) in Sides)
        {
            var (x, y) = (dot.X + right, dot.Y + up);
            if (IsStaticObjective(x, y))
                Hit(_hitObjectives, x, y);
            if (IsDotBlocker(x, y))
                Hit(_hitBlockers, x, y);
        }
    }

    private void ApplyHits()
    {
        foreach (var hit in _hitObjectives)
        {
            // Collected objectives stay in the list with their last position and must be passed
            // over.
            if (_objectives.Find(objective => !objective.IsCollected && objective.X == hit.X && objective.Y == hit.Y) is { } objective)
                Hit(objective, hit.Actions);
        }

        foreach (var hit in _hitBlockers)
            GetBlocker(hit.X, hit.Y)!.TakenHp += hit.Actions;
    }

    private static void Hit(Objective objective, int actions)
    {
        objective.Actions += actions;
        // With 2 lives the first hit leaves 1 and the second collects it; the mark then lets
        // MoveDown refill the cell.
        if (objective.IsCollected)
            objective.Dot.IsDestroyed = true;
    }

    private void CreateEffect(IReadOnlyList<Dot> merged)
    {
        // The bomb is tried first, since a long chain may hold both a corner and a straight run.
        if (IsUnlocked(DotEffectType.Bomb) && FindCorner(merged) is { } corner)
        {
            CreateEffect(DotEffectType.Bomb, corner[2], corner);
            return;
        }

        for (var i = 0; i + DotsOfRocket <= merged.Count; i++)
        {
            var window = merged.Skip(i).Take(DotsOfRocket).ToList();
            var isRow = window.TrueForAll(dot => dot.Y == window[0].Y);
            if (!isRow && !window.TrueForAll(dot => dot.X == window[0].X))
                continue;
            // A run along a row makes the rocket that clears a column, and the other way round.
            // The first straight run decides, even when its rocket is still locked.
            var type = isRow ? DotEffectType.VerticalRocket : DotEffectType.HorizontalRocket;
            if (IsUnlocked(type))
                CreateEffect(type, window[1], window);
            return;
        }
    }

    /// <summary>Five dots that turn at the third.</summary>
    private static List<Dot>? FindCorner(IReadOnlyList<Dot> merged)
    {
        for (var i = 0; i + DotsOfBomb <= merged.Count; i++)
        {
            var (from, corner, to) = (merged[i], merged[i + 2], merged[i + 4]);
            // With (1,1), (2,1), (3,1), (3,2), (3,3) the legs meet at (3,1) in a right angle, and
            // each spans 2.
            var turns = (from.Y == corner.Y && corner.X == to.X) || (from.X == corner.X && corner.Y == to.Y);
            if (turns && Distance(from, corner) == 2 && Distance(corner, to) == 2)
                return [.. merged.Skip(i).Take(DotsOfBomb)];
        }

        return null;
    }

    private void CreateEffect(DotEffectType type, Dot place, List<Dot> sources)
    {
        if (ConnectDots.BoardObjectsConfig.GetSpecialEffectByType(type) is not { } model)
            return;
        // The offset moves the code into the range of effects: model 1 becomes 3001, from which
        // EffectModel finds the model again.
        var effect = NewDot(place.X, place.Y, BoardModel.SPECIAL_EFFECTS_OFFSET + model.Id);
        foreach (var source in sources)
            source.CreatedEffect = effect;
        _grid[place.X][place.Y] = effect;
    }
}
