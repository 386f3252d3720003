using System.Collections;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Fades to white while one scene takes the place of another. Nothing under it can be touched meanwhile.</summary>
public sealed class TransitionPanel : Component
{
    private const float Seconds = 0.4f;

    private readonly CanvasGroup _group = new();
    private bool _isVisible;

    private static TransitionPanel? Instance { get => field is { IsDestroyed: false } ? field : null; set; }

    public static SceneObject Create()
    {
        var panel = new TransitionPanel();
        return new SceneObject("Transition", new Canvas(), panel._group, panel)
        {
            new SceneObject("Light", new Panel(SKColor.Parse("#FFF8F0")), new HitArea()).Fill(-Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn, -Look.BeyondTheColumn),
        }.Fill();
    }

    public static IEnumerator Show() => Enable(true);

    public static IEnumerator Hide() => Enable(false);

    protected override void OnCreate() => Instance = this;

    protected override void OnEnable() => _group.Enable(_isVisible = false);

    private static IEnumerator Enable(bool isVisible)
    {
        if (Instance is not { IsRunning: true } panel || panel._isVisible == isVisible)
            yield break;
        panel._isVisible = isVisible;
        var isFading = true;
        panel.Fade(panel._group, isVisible, Seconds, () => isFading = false);
        // Whoever changes his mind meanwhile fades the other way, and nobody waits for this one any longer.
        while (isFading && panel is { IsDestroyed: false } && panel._isVisible == isVisible)
            yield return null;
    }
}
