/*
 * Hooks the guild's party and shop into the game: the constructor registers who takes the answers
 * of their server calls, the properties offer their screens, button and badge, and Load hands over
 * the remote configuration.
 */
namespace Tarvello;

/// <summary>What a guild does together: its party and its shop.</summary>
internal sealed class PartyFeature : Feature
{
    public PartyFeature()
    {
        // The handlers are static, so they can be registered here without asking the backend for
        // its party or shop.
        OpenCalls.OnAnswer("/users/guilds/insertIngredient/", GuildParty.TakeInsertion);
        OpenCalls.OnAnswer("/users/guilds/claimMilestone/", GuildParty.TakeClaim);
        OpenCalls.OnAnswer("users/guildShop/buyOffer/", GuildShop.TakePurchase);
    }

    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.GuildPartyPopup, GuildPartyPopupBehaviour.Create),
        new(PopAbleType.Milestones, MilestonesPopupBehaviour.Create),
        new(PopAbleType.GuildShop, GuildShopPopupBehaviour.Create),
    ];

    public override IEnumerable<TemplateToLoad> Parts => [new(GuildPartyButtonBehaviour.Create, 45)];

    public override IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges => [(PopAbleType.GuildPartyPopup, static () => new GuildPartyBadgeBehaviour())];

    public override void Load(ScriptableObjectConfigsManager authored)
    {
        GameManager.Backend.GuildShop.Refresh(RemoteRecords.Read<GuildShopModel>(FirebaseRemoteDefaultConfig.GUILD_SHOP_CONFIG));
        // GuildMilestones starts without data; until this has run its MaxScore and Progress are 0.
        GameManager.Backend.GuildParty.GuildMilestones.Refresh(
            RemoteRecords.Read<NewGuildPartyMilestonesModel>(FirebaseRemoteDefaultConfig.GUILD_PARTY_MILESTONES));
    }
}
