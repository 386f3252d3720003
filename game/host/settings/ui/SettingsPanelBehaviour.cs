using Tarvello;

/// <summary>How the player wants the game to be. Every line looks after one thing, shows it when it appears and stores each change at once.</summary>
public sealed class SettingsPanelBehaviour : PopableObject
{
    /// <summary>There only while codes are given out.</summary>
    internal readonly SceneObject _redeemCouponSettings = new RedeemCouponSettingPopup().Line();

    public override void Setup(object? parameter) =>
        _redeemCouponSettings.SetActive(GameMaster.Firebase.Config.GetBoolValue(FirebaseRemoteDefaultConfig.ARE_REEDEEM_CODES_ENABLED));
}
