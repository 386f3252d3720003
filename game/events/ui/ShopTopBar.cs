/*
 * Builds a row of item counters for the ids that a given function picks from the event's config.
 * Of returns a template, so a bar is made when that is called, and Setup fills the counters in the
 * order of the ids.
 */
namespace Tarvello;

/// <summary>Below the head: how much the player has of what the event takes.</summary>
public sealed class ShopTopBar : EventPopupComponent
{
    private readonly SceneObject _row = new SceneObject("Owned", new Row { Spacing = 12, FitsContent = true }).Size(0, 46).At(Anchor.Top, 0, -14);
    private readonly Func<EventBackendConfig, IEnumerable<int>> _items;
    private readonly List<ItemQuantityBehaviour> _shown = [];

    /// <param name="items">Ids of what it shows.</param>
    private ShopTopBar(Func<EventBackendConfig, IEnumerable<int>> items) => _items = items;

    public static Template Of(Func<EventBackendConfig, IEnumerable<int>> items) => () =>
    {
        var bar = new ShopTopBar(items);
        return new SceneObject("Counters", bar) { bar._row }.Fill();
    };

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        if (Event?.Config is not { } config)
            return;
        foreach (var (index, id) in _items(config).Index())
        {
            // Counters are reused by place: with two made, a third id has index 2, equal to the
            // count, and gets a new one.
            if (index == _shown.Count)
            {
                _shown.Add(new ItemQuantityBehaviour());
                _row.Add(_shown[index].Create());
            }

            _shown[index].SetupItem(id);
        }
    }
}
