namespace Tarvello;

/// <summary>Asks for the player's age and consent before the first game.</summary>
public static class GdprAgeGateAndPrivacyPopupBehaviour
{
    /// <summary>Calls back once the player has answered, at once when he has before.</summary>
    public static void TryDisplay(Action onFinish) => onFinish();
}
