using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A warm flash over a row whose reward is taken.</summary>
internal sealed class RowFlash(float corners) : Component
{
    private const float SecondsToFlash = 0.03f;
    private const float SecondsToClear = 0.3f;

    private readonly CanvasGroup _group = new() { Alpha = 0, BlocksRaycasts = false };

    /// <summary>Fills the row, above all that is in it.</summary>
    public SceneObject Create() => new SceneObject("Flash", _group, this, new Panel(new PanelStyle { Fill = SKColor.Parse("#FFF4BE"), Corners = corners }) { CatchesPointer = false }).Fill();

    public void Play() => this.Fade(_group, true, SecondsToFlash, () => this.Fade(_group, false, SecondsToClear, delay: 0.04f));

    protected override void OnDisable() => _group.Alpha = 0;
}
