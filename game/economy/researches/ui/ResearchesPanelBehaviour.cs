using Tarvello.Project.Scripts.UI;

namespace Tarvello;

/// <summary>The researches that the player can do now, the cheapest first.</summary>
public sealed class ResearchesPanelBehaviour : MinimizablePopup
{
    internal VirtualList _loopVerticalScroll = null!;

    /// <summary>Shown when everything is researched that can be.</summary>
    internal SceneObject _emptyInfo = null!;

    public override void Setup(object? parameter) => RefreshSlots();

    public void ShowAges() => GameMaster.PopupManager.Show(PopAbleType.Age);

    public void RefreshSlots()
    {
        var researches = GameManager.Researches.GetAbleToBeInvented();
        _loopVerticalScroll.Replace(researches);
        _emptyInfo.SetActive(researches.Count == 0);
        KeepFromTaps();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnDeactivateResearchSlot, RefreshSlots);
        Listen(EventManager.OnResearchesStateChanged, RefreshSlots);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
    }

    /// <summary>A tap meant for a row must not reach the one that has taken its place in this very frame.</summary>
    private void KeepFromTaps()
    {
        if (CanvasGroup is { BlocksRaycasts: true } group)
            group.Refresh();
    }
}
