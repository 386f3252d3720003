namespace Tarvello;

/// <summary>The things of a package, side by side on their stands, each with its amount. A tap explains it.</summary>
/// <param name="isBonus">They come on top, so they stand on gold.</param>
internal sealed class GoodsRow(float size, bool isBonus = false) : Component
{
    /// <summary>Where more of them stand, the rest has another place.</summary>
    public (int Most, GoodsRow Others)? Beyond { get; init; }

    public SceneObject In(string name, Align align = Align.Start) => new SceneObject(name, this, new Row { Spacing = size * 0.08f, Align = align }).Size(0, size);

    public void SetupReward(Reward? reward)
    {
        var items = reward?.GetItems().OfType<Item>().ToArray() ?? [];
        Show(items[..Math.Min(items.Length, Beyond?.Most ?? int.MaxValue)]);
        Beyond?.Others.Show(items[Math.Min(items.Length, Beyond.Value.Most)..]);
    }

    private void Show(Item[] items)
    {
        SceneObject.DestroyChildren();
        if (isBonus && items.Length > 0)
            SceneObject.Add(Look.Text("+", Look.Title with { Color = Look.Gold, Size = size * 0.36f, Outline = 3 }, "Plus").Size(size * 0.18f, size));
        foreach (var item in items)
            SceneObject.Add(ItemIcon.Create(item, size, isBonus));
    }
}
