/*
 * Sets off effects and puts new ones on the board. SpecialEffectUsed starts UseEffect, which asks
 * Covered for the cells in reach, strikes them and then calls itself for the effects among them.
 * Dots are only marked and hit meanwhile; MoveDown follows once at the end, so the whole reaction
 * sees the board as it stood.
 */
namespace OrrisKit.MiniGames.Dots;

/// <summary>Bombs, rockets and scissors.</summary>
public sealed partial class Board
{
    /// <summary>The player sets off an effect, which may set off others.</summary>
    /// <returns>All that went off; none when this dot is no effect.</returns>
    public List<Dot>? SpecialEffectUsed(Dot? dot)
    {
        if (dot is not { IsDestroyed: false, IsSpecialEffect: true })
            return null;
        var used = new List<Dot>();
        UseEffect(dot, used);
        // The whole reaction costs one move, however many effects went off.
        DoneMoves++;
        MoveDown();
        return used;
    }

    /// <summary>The player puts an effect onto a cell of his choice, which costs no move. Scissors only cut away what lies there.</summary>
    public void PlaceSpecialDot(DotBehaviour dotBehaviour, DotEffectType type) => PlaceSpecialDot(dotBehaviour.Dot!, type);

    internal void PlaceSpecialDot(Dot dot, DotEffectType type)
    {
        dot.IsDestroyed = true;
        // The new effect takes the dot's place in the grid. With scissors the destroyed dot stays
        // there until MoveDown fills the gap.
        if (type != DotEffectType.Scissors)
            CreateEffect(type, dot, [dot]);
        MoveDown();
        BoardBehaviour.OnSpecialEffectPlaced.Invoke(type);
    }

    private void UseEffect(Dot dot, List<Dot> used)
    {
        if (dot.EffectModel is not { } model)
            return;
        // Marked before anything is struck: an effect covers its own cell, and two effects can
        // reach each other, so this mark ends the recursion.
        dot.IsDestroyed = true;
        used.Add(dot);
        var chained = new List<Dot>();
        foreach (var covered in Covered(dot, model))
        {
            // A cover takes the hit and shields what lies below it, even an effect.
            if (GetBlocker(covered.X, covered.Y) is { IsBlocked: true } blocker)
                blocker.TakenHp++;
            else if (covered.IsSpecialEffect)
                chained.Add(covered);
            else if (!covered.IsObjective)
                Destroy(covered);
            else if (_objectives.Find(objective => objective.Dot == covered) is { IsCollected: false } objective)
                Hit(objective, 1);
        }

        // The filter runs while the loop goes on, so an effect that an earlier one has already set
        // off is skipped.
        foreach (var next in chained.Where(static next => !next.IsDestroyed))
            UseEffect(next, used);
    }

    private void Destroy(Dot dot)
    {
        dot.IsDestroyed = true;
        Collect(dot.ColorId, 1);
    }

    private List<Dot> Covered(Dot dot, BoardSpecialEffectModel model)
    {
        Func<Dot, bool>? isReached = model.EffectType switch
        {
            DotEffectType.Bomb => other => Distance(dot, other) <= model.Radius,
            DotEffectType.HorizontalRocket => other => other.Y == dot.Y,
            DotEffectType.VerticalRocket => other => other.X == dot.X,
            _ => null,
        };
        if (isReached == null)
        {
            Log.Error($"Didn't find registered action for effect: {model.EffectType}");
            return [];
        }

        return [.. Visible().Where(other => isReached(other) && !other.IsBoardDefinition && !other.IsFallingObjective)];
    }
}
