namespace Tarvello;

/// <summary>The player's name and face.</summary>
internal sealed class ProfileFeature : Feature
{
    public ProfileFeature() => OpenCalls.OnAnswer("users/getCoupon/", Users.ClaimCoupon);

    public override IEnumerable<PopupToLoad> Popups => [new(PopAbleType.ChangeNickname, ChooseNamePopupBehaviour.Create)];

    public override IEnumerable<SceneObject> SettingLines() => [new AccountSettingSlotBehaviour().Line()];

    public override void Tick(double now) => GameManager.Statistics.Update();
}
