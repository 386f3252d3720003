using SkiaSharp;

namespace Tarvello;

/// <summary>The things of a package, side by side, each with its amount. A tap explains it.</summary>
/// <param name="isBonus">They come on top, so they stand in gold.</param>
internal sealed class GoodsRow(float size, bool isBonus = false) : Component
{
    private static readonly PanelStyle Gold = Look.IconHollow with { Border = Look.Gold, BorderWidth = 3 };

    public SceneObject In(string name, Align align = Align.Start) => new SceneObject(name, this, new Row { Spacing = size * 0.11f, Align = align }).Size(0, size);

    public void SetupReward(Reward? reward)
    {
        SceneObject.DestroyChildren();
        var items = reward?.GetItems().OfType<Item>().ToArray() ?? [];
        if (isBonus && items.Length > 0)
            SceneObject.Add(Look.Text("+", Look.Title with { Color = Look.Gold, Size = size * 0.34f }, "Plus").Size(size * 0.2f, size));
        foreach (var item in items)
            SceneObject.Add(Thing(item));
    }

    private SceneObject Thing(Item item)
    {
        var thing = new SceneObject(item.GetName(), new Panel(isBonus ? Gold : Look.IconHollow), new Button(() => item.ShowPopup()))
        {
            Look.Icon(item.Graphic, size * 0.66f).At(Anchor.Center, 0, size * 0.06f),
        }.Size(size, size);
        thing.Add(Look.Badge(StringFormat.FormatCurrency(item.Amount), Look.GreenBadge, "Amount", Math.Max(15, size * 0.2f)).At(Anchor.Bottom, 0, -size * 0.06f));
        return thing;
    }
}
