/*
 * Tells the game what the profile adds to it: popups, a menu place, a character tab, badges and a
 * settings line. Popups, tab and badges are handed over as functions, so nothing is built until
 * one is called.
 */
namespace Tarvello;

/// <summary>The player's name and face.</summary>
internal sealed class ProfileFeature : Feature
{
    public ProfileFeature() => OpenCalls.OnAnswer("users/getCoupon/", Users.ClaimCoupon);

    public override IEnumerable<PopupToLoad> Popups => 
    [
        new(PopAbleType.Character, CharacterPopupBehaviour.Create),
        new(PopAbleType.Statistics, StatisticsPanelBehaviour.Create),
        new(PopAbleType.ChangeNickname, ChooseNamePopupBehaviour.Create),
    ];

    /// <summary>
    /// Opening the statistics from the menu passes the logged-in user, or null when nobody is
    /// logged in.
    /// </summary>
    public override IEnumerable<MenuPlace> Places =>
        [MenuPlace.To(PopAbleType.Statistics, 80, "Statistics", "MENU_STATISTICS", "statistics", static () => GameManager.Backend.LoggedInUser?.GetAsSafeUser())];

    public override IEnumerable<CharacterTab> CharacterTabs =>
        [new(CharacterPopupBehaviour.Tab.Avatars, "TAB_AVATARS", "avatars", PopAbleType.Avatars, AvatarsPanelBehaviour.Create)];

    public override IEnumerable<(PopAbleType, Func<BadgeBehaviour>)> Badges =>
        [(PopAbleType.Character, static () => new ProfileBadgeBehaviour()), (PopAbleType.Avatars, static () => new AvatarsBadgeBehaviour())];

    /// <summary>
    /// Unlike the popups, the line is built at once, anew for each call.
    /// </summary>
    public override IEnumerable<SceneObject> SettingLines() => [new AccountSettingSlotBehaviour().Line()];

    public override void Tick(double now) => GameManager.Statistics.Update();
}
