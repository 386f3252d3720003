using System.Collections;
using System.Numerics;

namespace Tarvello;

/// <summary>
/// The trophy cabinet: the first trophy in its niche, four beside it, all others in rows below. It lights up by itself, one lamp
/// after another.
/// </summary>
public sealed class TrophiesPanelBehaviour : CharacterPopupContent
{
    private const int Columns = 4;
    private const float Frame = 18;
    private const float ShelfHeight = 160;

    /// <summary>The niche is as wide as 1.6 of the others.</summary>
    private const float HeroWidth = 0.444f;

    private readonly List<TrophyPlace> _places = [];
    private readonly SceneObject _shelves = new("Shelves");
    private Routine? _routine;

    public static SceneObject Create()
    {
        var panel = new TrophiesPanelBehaviour();
        return new SceneObject("Trophies", new Panel(Look.VioletBar.Fill with { Corners = 0 }),
            panel) { Look.List("Cabinet", panel._shelves).Fill(Frame, 0, Frame, 0) };
    }

    public override void Enable(bool enable)
    {
        base.Enable(enable);
        if (enable)
            Setup();
    }

    public void Setup()
    {
        var trophies = GameManager.Items.GetTrophies();
        // Full shelves look better than a gap at the end.
        var count = trophies.Count <= 5 ? 5 : 5 + ((trophies.Count - 5 + Columns - 1) / Columns * Columns);
        while (_places.Count < count)
        {
            var place = new TrophyPlace(isHero: _places.Count == 0);
            var made = place.Create();
            Place(made, _places.Count);
            _places.Add(place);
            _shelves.Add(made);
        }

        _shelves.Box.Size = _shelves.Box.Size with { Y = (2 + ((count - 5) / Columns)) * ShelfHeight };
        for (var i = 0; i < _places.Count; i++)
            _places[i].Show(i < trophies.Count ? trophies[i] : null);
        _routine?.Stop();
        _routine = StartRoutine(LightUp(trophies));
    }

    protected override void OnEnable() => Listen(EventManager.InventoryStateChanged, Setup);

    private IEnumerator LightUp(List<Item> trophies)
    {
        var seen = GameMaster.Settings.SeenTrophies;
        GameMaster.Settings.SeenTrophies = [.. seen, .. trophies.Where(static trophy => trophy.IsTrophyUnlocked()).Select(static trophy => trophy.Id)];
        EventManager.OnItemListRefresh.Invoke();
        for (var i = 0; i < trophies.Count; i++)
        {
            yield return null;
            _places[i].SwitchOn(isNew: !seen.Contains(trophies[i].Id));
        }
    }

    /// <summary>Two to the left of the niche, two to its right, and from the sixth on four in a row.</summary>
    private static void Place(SceneObject made, int index)
    {
        const float side = (1 - HeroWidth) / 2;
        var (left, width, row, rows) = index switch
        {
            0 => (side, HeroWidth, 0, 2),
            < 5 => (index % 2 == 1 ? 0 : 1 - side, side, (index - 1) / 2, 1),
            _ => ((index - 5) % Columns * (1f / Columns), 1f / Columns, 2 + ((index - 5) / Columns), 1),
        };
        var box = made.Box;
        (box.AnchorMin, box.AnchorMax) = (new Vector2(left, 1), new Vector2(left + width, 1));
        (box.OffsetMin, box.OffsetMax) = (new Vector2(0, -(row + rows) * ShelfHeight), new Vector2(0, -row * ShelfHeight));
    }
}
