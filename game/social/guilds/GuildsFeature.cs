/*
 * Ties guilds into the running game. The constructor registers what happens to guild records that
 * come along with other answers and to the answers of founding and donating; the overrides offer
 * the popups, the badge, the template and the settings line. Tick then keeps the held guild in
 * step with the player's record.
 */
namespace Tarvello;

internal sealed class GuildsFeature : Feature
{
    private Beat _search = new(10);

    public GuildsFeature()
    {
        Carried.On<GuildModel>("guild", static guild => GameManager.Backend.Guilds.Refresh(guild));
        OpenCalls.OnAnswer("/users/guilds/newCreate/", Guilds.TakeFounding);
        OpenCalls.OnAnswer("users/guilds/donate/", Guilds.TakeDonation);
    }

    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.GuildPopup, GuildPopup.Create),
        new(PopAbleType.GuildsListPopup, GuildsListPopupBehaviour.Create),
        new(PopAbleType.GuildChangeCreate, GuildCreateChangePopupBehaviour.Create),
        new(PopAbleType.GuildMembersPopup, GuildMembersList.Create),
        new(PopAbleType.GuildLeaderSkillsPopup, GuildSkillsLeaderPopup.Create),
        new(PopAbleType.GuildSkillDescription, GuildSkillDescriptionPopup.Create),
        new(PopAbleType.GuildLeaderAutoInvitePopup, GuildLeaderAutoInvitePopupBehaviour.Create),
        new(PopAbleType.GuildPromotionPanel, GuildPromotionPanelBehaviour.Create, ListensUnseen: true),
        new(PopAbleType.ItemsGridPopup, ItemsGridPopupBehaviour.Create),
    ];

    public override IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges => [(PopAbleType.GuildPopup, static () => new GuildDoorBadge())];

    public override IEnumerable<TemplateToLoad> Parts => [new(GuildAutoInvitePopupBehaviour.Create, 54)];

    public override IEnumerable<SceneObject> SettingLines() => [new AutoInviteSettingBehaviour().Line()];

    public override void Tick(double now)
    {
        var guilds = GameManager.Backend.Guilds;
        // Must come before the search below: it drops a guild that the player's record no longer
        // names, so the new one can be looked for in the same tick.
        guilds.Follow();
        GuildNews.Look();
        if (guilds is { IsInGuild: true, MyGuild: null } && _search.IsDue(now))
            guilds.FindOwn();
    }
}
