using OrrisKit.PopupSystem;

namespace OrrisKit;

/// <summary>
/// The framework's notices. Listeners add themselves when they are switched on and remove themselves when they are switched
/// off; whoever has news calls the listeners: <c>EventManager.OnScreenChanged?.Invoke()</c>.
/// </summary>
public static class EventManager
{
    /// <summary>Name of the inventory.</summary>
    public static Action<string>? OnInventoryStateChanged;

    /// <summary>Item id and its new amount.</summary>
    public static Action<int, double>? OnItemStateChanged;

    public static Action<int>? OnItemDeleted;
    public static Action<int, double>? OnServerItemStateChanged;
    public static Action<int>? OnServerItemDeleted;

    public static Action? OnNotationTypeChanged;
    public static Action? OnTranslationChanged;
    public static Action<ScreenOrientation>? OnDeviceOrientationChanged;

    public static Action? OnPopupsStateChanged;
    public static Action<IPopup>? OnPopupHidden;
    public static Action? OnScreenChanged;

    public static Action? OnNetworkRequestFailed;
    public static Action? OnFirebaseAuthStateChanged;
    public static Action? OnSocialAuthStateChanged;
    public static Action? OnEmailLinked;

    /// <summary>True while a gamepad is in use.</summary>
    public static Action<bool>? OnGamepadStateChanged;

    public static Action? OnSwipeDownDetected;
    public static Action? OnSwipeUpDetected;
    public static Action? OnSwipeLeftDetected;
    public static Action? OnSwipeRightDetected;
    public static Action? OnSwipeBlock;
    public static Action? OnSwipeUnblock;

    public static Action<bool>? OnChatStateChanged;
    public static Action? OnChatChannelBadgeStateChanged;
    public static Action? OnReloadGame;
}
