/*
 * Shows the items of a reward as icons, in a row or, if columns is given, in a grid. In makes the
 * object that carries this component and has to come first, since SetupReward hangs its chips on
 * that object. With isRevealed, PopUp lets each chip grow in its turn.
 */
using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>What one gets, each thing on its stand.</summary>
/// <param name="columns">For a place that is too narrow for one row.</param>
internal sealed class RewardChips(float size, int columns = 0) : Component
{
    private const float BetweenTwo = 0.16f;

    /// <summary>
    /// What was built last. Wording belongs to the key, so the same reward is built anew once
    /// Wording.Now differs.
    /// </summary>
    private (Reward? Reward, Wording Wording) _shown;

    public SceneObject In(string name) => new(name, this, columns == 0
        ? new Row { Spacing = size * 0.2f, Align = Align.Center }
        : new Grid { CellSize = new Vector2(size), Spacing = new Vector2(size * 0.2f), Columns = columns, Align = Align.Center });

    /// <param name="isRevealed">They pop up one after the other.</param>
    public void SetupReward(Reward? reward, bool isRevealed)
    {
        var shown = (reward, Wording.Now);
        // A reveal is never skipped, so its animation plays again even for the same reward.
        if (shown == _shown && !isRevealed)
            return;
        _shown = shown;
        SceneObject.DestroyChildren();
        // A null reward leaves the place empty. Index counts after OfType has dropped nulls, so
        // the delays have no holes.
        foreach (var (index, item) in (reward?.GetItems().OfType<Item>() ?? []).Index())
        {
            var chip = ItemIcon.Create(item, size);
            SceneObject.Add(chip);
            if (isRevealed)
                PopUp(chip, index);
        }
    }

    private void PopUp(SceneObject chip, int index)
    {
        chip.Box.Pivot = new Vector2(0.5f);
        // Needed at once, because the tween waits for its delay and a later chip would stand there
        // in full size until then.
        chip.Box.Scale = Vector2.Zero;
        new TweenScale(chip, Vector2.Zero, Vector2.One)
        {
            // The third chip has index 2: it starts after 0.32 seconds and is done at 0.67.
            // OnFinished leaves the scale at exactly one.
            Creator = this, Time = 0.35f, Delay = index * BetweenTwo, TimeToValueCurve = Curves.Spring, OnFinished = () => chip.Box.Scale = Vector2.One,
        }.Play();
    }
}
