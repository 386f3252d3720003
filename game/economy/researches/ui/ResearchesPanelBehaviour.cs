using System.Numerics;
using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>The researches that the player can do now, the cheapest first.</summary>
public sealed class ResearchesPanelBehaviour : MinimizablePopup
{
    private const float Top = 330;

    internal readonly VirtualList _loopVerticalScroll = new()
    {
        Cell = ResearchSlotBehaviour.Create, CellHeight = ResearchSlotBehaviour.Height, Spacing = new Vector2(0, 8), Padding = new Padding(16, 0, 16, 12),
    };

    /// <summary>Shown when everything is researched that can be in this eon.</summary>
    internal readonly SceneObject _emptyInfo = Look.Empty("telescope", "RESEARCHES_EMPTY", "Nothing Left").Hidden();

    /// <summary>Takes its place when no eon is left that could bring more.</summary>
    internal readonly SceneObject _allDoneInfo = Look.Empty("telescope", "RESEARCHES_ALL_DONE", "All Found Out").Hidden();

    public static SceneObject Create()
    {
        var panel = new ResearchesPanelBehaviour { IsTopBarVisible = true, HideAll = true };
        return Look.Drawer("Researches", panel, Top,
            Look.Translated("RESEARCHES_HEADER", Look.Title with { Align = TextAlign.Left, Size = 30 }, "Title").FillTop(50, 0, 22, 200),
            Look.Translated("RESEARCHES_RULE", Look.Small, "Rule").FillTop(50, 2, 206, 190),
            new SceneObject("Eons", new ButtonLoader("RESEARCHES_SHOW_EONS", ButtonColor.Blue, panel.ShowAges)).Size(160, 50).At(Anchor.TopRight, -16, 0),
            Look.List("List", panel._loopVerticalScroll).Fill(0, 62, 0, 0),
            panel._emptyInfo.Fill(0, 64, 0, 0),
            panel._allDoneInfo.Fill(0, 64, 0, 0));
    }

    public override void Setup(object? parameter) => RefreshSlots();

    public void ShowAges() => GameMaster.PopupManager.Show(PopAbleType.Age);

    public void RefreshSlots()
    {
        var researches = GameManager.Researches.GetAbleToBeInvented();
        _loopVerticalScroll.Replace(researches);
        var isMoreToCome = GameManager.Ages.GetNextAge() is { IsComingSoon: false };
        _emptyInfo.SetActive(researches.Count == 0 && isMoreToCome);
        _allDoneInfo.SetActive(researches.Count == 0 && !isMoreToCome);
        KeepFromTaps();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnDeactivateResearchSlot, RefreshSlots);
        Listen(EventManager.OnResearchesStateChanged, RefreshSlots);
    }

    /// <summary>A tap meant for a row must not reach the one that has taken its place in this very frame.</summary>
    private void KeepFromTaps()
    {
        if (CanvasGroup is { BlocksRaycasts: true } group)
            group.Refresh();
    }
}
