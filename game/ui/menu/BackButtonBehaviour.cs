using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The way back to the world from a place that has neither menu nor top bar.</summary>
public sealed class BackButtonBehaviour : Component
{
    private const float FromEdges = 22;

    private readonly CanvasGroup _group = new();

    public static SceneObject Create()
    {
        var back = new BackButtonBehaviour();
        return new SceneObject("Way Back", new Canvas(), back._group, back)
        {
            new SceneObject("Back", new Panel(Look.Purple.Normal), new Button(back.OnClick) { Look = Look.Purple, IsMeantOnce = true })
            {
                new SceneObject("Arrow", new Drawing(static (painter, bounds) =>
                {
                    painter.Line(bounds.Left, bounds.MidY, bounds.Right, bounds.MidY, SKColors.White, 6);
                    painter.Line(bounds.Left, bounds.MidY, bounds.Left + 12, bounds.Top, SKColors.White, 6);
                    painter.Line(bounds.Left, bounds.MidY, bounds.Left + 12, bounds.Bottom, SKColors.White, 6);
                }) { CatchesPointer = false }).Size(30, 22).At(Anchor.Center, 0, 2),
            }.Size(74, 62).At(Anchor.TopLeft),
        }.Size(74, 62).At(Anchor.TopLeft);
    }

    public void OnClick()
    {
        AudioManagerBehaviour.PlayButtonClick();
        GameMaster.PopupManager.HideAll();
        GameMaster.SceneManager.ShowGameScene(GameSceneType.Main, null);
    }

    protected override void OnEnable()
    {
        _group.Enable(false);
        Listen(GameMaster.Events.OnGameSceneChanged, OnGameSceneChanged);
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, () => OnGameSceneChanged(GameMaster.SceneManager.GetCurrentGameScene()));
    }

    /// <summary>In the window's corner, also where the interface is only a column of it, and below the room that the player keeps free there.</summary>
    protected override void OnUpdate()
    {
        var place = SceneObject.Parent!.Box.FromWorld(new Vector2(FromEdges, Screen.Size.Y - FromEdges + (float)GameMaster.Settings.TopBarPosition)) - new Vector2(0, SceneObject.Parent.Box.Height);
        if (_group.Alpha > 0 && Box.Position != place)
            Box.Position = place;
    }

    /// <summary>Beside a column the place can still be left; a screen that covers it has its own way out.</summary>
    private void OnGameSceneChanged(SceneManager.GameScene? scene) => this.Fade(_group, scene != null && (RootCanvasBehaviour.IsColumn || !GameMaster.PopupManager.IsAnythingOpened()));
}
