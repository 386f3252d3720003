using Engine;
using OrrisKit.PopupSystem;

namespace OrrisKit;

/// <summary>
/// The framework's notices. Listeners add themselves when they are switched on and remove themselves when they are switched
/// off; whoever has news calls the listeners: <c>EventManager.OnScreenChanged.Invoke()</c>.
/// </summary>
public static class EventManager
{
    /// <summary>Name of the inventory.</summary>
    public static Notice<string> OnInventoryStateChanged = new();

    /// <summary>Item id and its new amount.</summary>
    public static Notice<int, double> OnItemStateChanged = new();

    public static Notice<int> OnItemDeleted = new();
    public static Notice<int, double> OnServerItemStateChanged = new();
    public static Notice<int> OnServerItemDeleted = new();

    public static Notice OnNotationTypeChanged = new();
    public static Notice OnTranslationChanged = new();
    public static Notice<ScreenOrientation> OnDeviceOrientationChanged = new();

    public static Notice OnPopupsStateChanged = new();
    public static Notice<IPopup> OnPopupHidden = new();
    public static Notice OnScreenChanged = new();

    public static Notice OnNetworkRequestFailed = new();
    public static Notice OnFirebaseAuthStateChanged = new();
    public static Notice OnSocialAuthStateChanged = new();
    public static Notice OnEmailLinked = new();

    /// <summary>True while a gamepad is in use.</summary>
    public static Notice<bool> OnGamepadStateChanged = new();

    public static Notice OnSwipeDownDetected = new();
    public static Notice OnSwipeUpDetected = new();
    public static Notice OnSwipeLeftDetected = new();
    public static Notice OnSwipeRightDetected = new();
    public static Notice OnSwipeBlock = new();
    public static Notice OnSwipeUnblock = new();

    public static Notice<bool> OnChatStateChanged = new();
    public static Notice OnChatChannelBadgeStateChanged = new();
    public static Notice OnReloadGame = new();
}
