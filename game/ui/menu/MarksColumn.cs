namespace Tarvello;

/// <summary>The column of signs at the right of the world: offers that pass, somebody who has a wish, a party that runs.</summary>
internal sealed class MarksColumn : Component
{
    public const float Width = 82;

    private const float Edge = 14;

    private readonly CanvasGroup _all = new();

    public static SceneObject Create()
    {
        var marks = new MarksColumn();
        var column = new SceneObject("Marks", new Canvas(), marks._all, marks, new Column { Spacing = 8, FitsContent = true });
        foreach (var mark in Features.All.SelectMany(static feature => feature.Marks))
            column.Add(mark());
        return column.Size(Width, 0).At(Anchor.TopRight, -Edge, -Look.TopBarHeight - 10);
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnQuickMenuStateChanged, MakeRoomForLanterns);
        Listen(EventManager.OnGameStarted, MakeRoomForLanterns);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, MakeRoomForScreens);
        MakeRoomForLanterns();
        MakeRoomForScreens();
    }

    private void MakeRoomForLanterns()
    {
        if (GameManager.IsPlaying)
            SceneObject.At(Anchor.TopRight, -Edge - (GameManager.Settings.QuickAccessMenu.Count > 0 ? Lantern.Width + 16 : 0), -Look.TopBarHeight - 10);
    }

    /// <summary>They belong to the world: an open screen has it to itself.</summary>
    private void MakeRoomForScreens()
    {
        var isWorld = !GameMaster.PopupManager.IsAnythingOpened();
        (_all.Alpha, _all.BlocksRaycasts) = (isWorld ? 1 : 0, isWorld);
    }
}
