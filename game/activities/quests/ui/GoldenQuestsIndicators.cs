using SkiaSharp;

namespace Tarvello;

/// <summary>The heads of those who have a wish, over the world. The frame shrinks with their number and goes with the last.</summary>
public sealed class GoldenQuestsIndicators : Component
{
    private const int Most = 3;
    private const float Gap = 8;

    private static readonly PanelStyle Frame = new()
    {
        Fill = SKColor.Parse("#2E1D6D").WithAlpha(0xE0), FillBottom = SKColor.Parse("#170C42").WithAlpha(0xE0), Corners = 24, Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 8, ShadowDrop = 3,
    };

    internal readonly GoldenQuestIndicator[] _slots = [.. Enumerable.Range(0, Most).Select(static _ => new GoldenQuestIndicator())];
    internal readonly SceneObject _bg = new SceneObject("Wishes", new Panel(Frame)).Hidden();

    private readonly LayoutElement _place = new();

    public static SceneObject Create()
    {
        var indicators = new GoldenQuestsIndicators();
        foreach (var (place, slot) in indicators._slots.Index())
            indicators._bg.Add(slot.Create("Wish " + (place + 1)).At(Anchor.Top, 0, -Gap - (place * (GoldenQuestIndicator.Size + Gap))));
        return new SceneObject("Golden Quests", indicators, indicators._place) { indicators._bg.Fill() }.Size(MarksColumn.Width, 0);
    }

    public void Refresh()
    {
        if (!GameManager.IsPlaying)
            return;
        var quests = GameManager.Quests.ActiveGoldenQuests;
        var shown = Math.Min(quests.Count, Most);
        _bg.SetActive(shown > 0);
        // It goes on listening, but takes no room among the other signs.
        _place.IgnoresLayout = shown == 0;
        SceneObject.Box.Size = SceneObject.Box.Size with { Y = shown == 0 ? 0 : Gap + (shown * (GoldenQuestIndicator.Size + Gap)) };
        for (var place = 0; place < Most; place++)
        {
            _slots[place].SceneObject.SetActive(place < shown);
            if (place < shown)
                _slots[place].Setup(quests[place]);
        }
    }

    public void Refresh(SingleDialog dialog) => Refresh();

    protected override void OnEnable()
    {
        Listen(EventManager.OnAgeStateChanged, Refresh);
        Listen(EventManager.OnBigBangDone, Refresh);
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Listen(EventManager.OnIncomeStateChanged, Refresh);
        Listen(EventManager.OnQuestsStateChanged, Refresh);
        Listen(EventManager.OnDialogReceived, Refresh);
        Listen(EventManager.OnQuestMarkedAsSeen, Refresh);
        Listen(EventManager.OnGameStarted, Refresh);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, Refresh);
        Refresh();
    }
}
