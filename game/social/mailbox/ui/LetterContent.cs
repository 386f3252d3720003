using SkiaSharp;

namespace Tarvello;

/// <summary>What lies in a letter, side by side. Letters that scroll past use the same places again.</summary>
internal sealed class LetterContent(float size) : Component
{
    private const int Most = 5;

    private static readonly PanelStyle Ground = new() { Fill = SKColor.Parse("#EBCFA0"), Corners = 14 };

    private readonly List<(SceneObject Place, Picture Thing, Label Amount, SceneObject Badge)> _places = [];

    public SceneObject In(string name) => new SceneObject(name, this, new Row { Spacing = size * 0.2f }).Size(0, size);

    public void Setup(Reward? reward)
    {
        var items = reward?.GetItems().OfType<Item>().Take(Most).ToArray() ?? [];
        while (_places.Count < items.Length)
            AddPlace();
        foreach (var (index, (place, thing, amount, badge)) in _places.Index())
        {
            place.SetActive(index < items.Length);
            if (index >= items.Length)
                continue;
            place.Name = items[index].GetName();
            thing.Id = items[index].Graphic;
            amount.Text = StringFormat.FormatCurrency(items[index].Amount);
            badge.SetActive(items[index].Amount > 1);
        }
    }

    private void AddPlace()
    {
        var thing = new Picture { CatchesPointer = false };
        var badge = Look.Badge("", Look.GreenBadge, "Amount", 15).At(Anchor.BottomRight, 6, -6);
        var place = new SceneObject("Thing", new Panel(Ground) { CatchesPointer = false }) { new SceneObject("Picture", thing).Size(size * 0.72f, size * 0.72f).At(Anchor.Center), badge }.Size(size, size);
        _places.Add((place, thing, badge.GetInChildren<Label>(true).First(), badge));
        SceneObject.Add(place);
    }
}
