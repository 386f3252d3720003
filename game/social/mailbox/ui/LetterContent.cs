/*
 * Shows up to five items of a reward as a row of icons, made as needed and kept for the next
 * letter.
 */
namespace Tarvello;

/// <summary>What lies in a letter, side by side. Letters that scroll past use the same places again.</summary>
internal sealed class LetterContent(float size) : Component
{
    private const int Most = 5;

    private readonly List<SceneObject> _places = [];

    public SceneObject In(string name) => new SceneObject(name, this, new Row { Spacing = size * 0.24f }).Size(0, size);

    public void Setup(Reward? reward)
    {
        var items = reward?.GetItems().OfType<Item>().Take(Most).ToArray() ?? [];
        while (_places.Count < items.Length)
        {
            _places.Add(ItemIcon.Create().Size(size, size));
            SceneObject.Add(_places[^1]);
        }

        // Places past the last item are hidden, not removed: after three items, a letter with one
        // keeps the first place and hides two. No reward hides them all.
        foreach (var (index, place) in _places.Index())
        {
            place.SetActive(index < items.Length);
            if (index >= items.Length)
                continue;
            place.Name = items[index].GetName();
            place.Get<ItemIcon>()!.SetItem(items[index]);
        }
    }
}
