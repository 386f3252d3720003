using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Lights up its button of the bottom menu while the screen that it leads to is open.</summary>
internal sealed class MenuButton(PopAbleType screen, SceneObject icon, Label name) : Component
{
    private const float LitScale = 1.17f;

    private bool _isLit;

    protected override void OnEnable()
    {
        Listen(OrrisKit.EventManager.OnPopupsStateChanged, Refresh);
        Refresh();
    }

    private void Refresh()
    {
        var isLit = GameMaster.PopupManager.IsOpened(screen);
        if (isLit == _isLit)
            return;
        _isLit = isLit;
        Get<Panel>()!.Style = isLit ? Look.MenuChosen : new PanelStyle();
        name.Color = isLit ? SKColors.White : Look.Lilac;
        new TweenScale(icon, icon.Box.Scale, new Vector2(isLit ? LitScale : 1)) { Creator = this, Time = 0.15f, AnimationCurve = Curves.EaseOut }.Play();
    }
}
