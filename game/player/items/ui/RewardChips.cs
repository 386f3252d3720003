using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>What an eon brings, item by item with its amount.</summary>
/// <param name="columns">For a place that is too narrow for one row.</param>
/// <param name="ground">What each item lies on; the dark hollow with its golden edge when there is none.</param>
internal sealed class RewardChips(float size, int columns = 0, PanelStyle? ground = null) : Component
{
    private const float BetweenTwo = 0.16f;

    public SceneObject In(string name) => new(name, this, columns == 0
        ? new Row { Spacing = size * 0.16f, Align = Align.Center }
        : new Grid { CellSize = new Vector2(size), Spacing = new Vector2(size * 0.16f), Columns = columns, Align = Align.Center });

    /// <param name="isRevealed">They pop up one after the other.</param>
    public void SetupReward(Reward? reward, bool isRevealed)
    {
        SceneObject.DestroyChildren();
        foreach (var (index, item) in (reward?.GetItems().OfType<Item>() ?? []).Index())
        {
            var chip = Chip(item);
            SceneObject.Add(chip);
            if (isRevealed)
                PopUp(chip, index);
        }
    }

    private SceneObject Chip(Item item)
    {
        var chip = new SceneObject(item.GetName(), new Panel(ground ?? Look.IconHollow with { Border = Look.Gold, BorderWidth = 2 })) { Look.Icon(item.Graphic, size * 0.68f).At(Anchor.Center) }.Size(size, size);
        if (item.Amount > 1)
        {
            chip.Add(Look.Badge("x" + StringFormat.FormatCurrency(item.Amount), Look.GreenBadge, "Amount", size * 0.24f).At(Anchor.BottomRight, size * 0.1f, -size * 0.1f));
        }

        return chip;
    }

    private void PopUp(SceneObject chip, int index)
    {
        chip.Box.Pivot = new Vector2(0.5f);
        chip.Box.Scale = Vector2.Zero;
        new TweenScale(chip, Vector2.Zero, Vector2.One)
        {
            Creator = this, Time = 0.35f, Delay = index * BetweenTwo, TimeToValueCurve = Curves.Spring, OnFinished = () => chip.Box.Scale = Vector2.One,
        }.Play();
    }
}
