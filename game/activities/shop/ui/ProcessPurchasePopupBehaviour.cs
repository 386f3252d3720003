/*
 * Lays a cover over the game from the start of a purchase to its end. Create builds it, and
 * OnSpawned subscribes to both purchase events before it puts the object to sleep; Show and Hide
 * then follow those events.
 */
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Covers everything and takes every tap while the store is asked. A quick answer comes before it can be seen.</summary>
public sealed class ProcessPurchasePopupBehaviour : Component, ISpawnCallbackReceiver
{
    /// <summary>Above all screens and below what the player gets.</summary>
    internal const int Depth = 4500;

    private const float SecondsBefore = 0.25f;

    private readonly CanvasGroup _all = new();

    public static SceneObject Create()
    {
        var cover = new ProcessPurchasePopupBehaviour();
        return new SceneObject("Purchase", new Canvas(), cover._all, cover)
        {
            new RestingDusk(cover._all).Create(),
            new Glow(SKColor.Parse("#FFBE5A").WithAlpha(0xB8)).Create(430, LampLife.Breathes).At(Anchor.Center, 0, -40),
            StorePlanet.Create().At(Anchor.Center, 0, -40),
            Look.Translated("PURCHASE_UNDER_WAY_HEADER", Look.Title, "Header").FillTop(56, 962, 40, 40),
            Look.Translated("PURCHASE_UNDER_WAY_TEXT", Look.Body with { Size = 22, Align = TextAlign.Center, Outline = 4 }, "Text").FillTop(64, 1020, 60, 60),
        }.Fill();
    }

    public void OnSpawned()
    {
        // The object is inactive between purchases, so these subscriptions must outlast that, or
        // no start would ever wake it.
        ListenAlways(EventsManager.OnPurchaseProcessingStarted, Show);
        ListenAlways(EventsManager.OnPurchaseProcessingFinished, Hide);
        SceneObject.SetActive(false);
    }

    public void Show()
    {
        SceneObject.SetActive(true);
        // Clear at first, and the fade waits 0.25 seconds, yet taps are caught at once. An answer
        // after 0.1 seconds hides the cover unseen.
        _all.Alpha = 0;
        this.Fade(_all, true, delay: SecondsBefore);
        (_all.BlocksRaycasts, _all.IsInteractable) = (true, true);
    }

    public void Hide() => SceneObject.SetActive(false);
}
