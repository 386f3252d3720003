/*
 * Describes the server calls of the guild feature, one class for each call. A request takes its
 * values in the constructor, hands the optional callback to Request, and tells through its
 * overrides where it goes, which parameters it carries and how it is handled. What isn't
 * overridden is left to the base class. GetParams builds a new set at each call, as text or JSON.
 * No request validates its values or books its result; that is the business of the code around it,
 * such as Guilds and GuildAutoInvite.
 */
namespace TarvelLogic;

public sealed class GetGuildRequest(string guildId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/get";

    public override Params GetParams() => new() { ["guildId"] = guildId };
}

public sealed class GetGuildsListRequest(Action<RequestResponse?>? onFinish, bool withFull, bool mostExperiencedFirst) : Request(onFinish)
{
    public override string Route() => "users/guilds/getGuilds";

    /// <summary>
    /// Text writes a bool as "True" or "False", the form that the other flags here also use, save
    /// for the one in InsertIngredientRequest.
    /// </summary>
    public override Params GetParams() => new() { ["withFull"] = Text(withFull), ["mostExperiencedFirst"] = Text(mostExperiencedFirst) };
}

public sealed class GetGuildsByNameRequest(string guildName, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/getGuildsByName/";

    public override Params GetParams() => new() { ["guildName"] = guildName };
}

/// <summary>
/// CreateGuild validates the texts and puts the description on one line before it builds this
/// request. The price isn't among the parameters: Guilds.TakeFounding takes it from the player's
/// premium currency with the answer.
/// </summary>
public sealed class CreateGuildRequest(
    string name, string description, GuildEmblemModel emblem, string tag, GuildSettingsModel settings, Action<RequestResponse?>? onFinish = null)
    : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override Method GetMethod() => Method.Post;

    public override bool IsSaveRequired() => true;

    public override string Route() => "/users/guilds/newCreate/";

    public override Params GetParams() => new()
    {
        ["guildName"] = name,
        ["description"] = description,
        ["settings"] = Json(settings),
        ["emblem"] = Json(emblem),
        ["tag"] = tag,
    };
}

/// <summary>
/// For guilds that are free to join. JoinGuild has tested that before, and afterwards reads the
/// joined guild from the answer; a status of LevelRequired may bring the needed level along.
/// </summary>
public sealed class JoinGuildRequest(string guildId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/join/";

    public override Params GetParams() => new() { ["guildId"] = guildId };
}

/// <summary>
/// The counterpart for guilds that aren't free to join. Its answer brings no membership:
/// ApplyToGuild only notes the guild's id among the user's applications.
/// </summary>
public sealed class ApplyGuildRequest(string guildId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/apply/";

    public override Params GetParams() => new() { ["guildId"] = guildId };
}

/// <summary>
/// Carries no guild id, so the guild can't be chosen here. LeaveGuild clears the local membership
/// only when the answer is Ok.
/// </summary>
public sealed class LeaveGuildRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/leave/";
}

public sealed class AcceptMemberGuildRequest(string userId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/acceptMember/";

    public override Params GetParams() => new() { ["userIdToAccept"] = userId };
}

public sealed class DismissMemberGuildRequest(string userId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/dismissMember/";

    /// <summary>
    /// The key for the user's id is dismissId here, userIdToAccept when accepting and kickId when
    /// kicking, so parameters can't be copied from one of these classes to another.
    /// </summary>
    public override Params GetParams() => new() { ["dismissId"] = userId };
}

public sealed class KickMemberGuildRequest(string userId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/kick/";

    public override Params GetParams() => new() { ["kickId"] = userId };
}

public sealed class AssignNewGuildLeaderRequest(string newLeaderId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/assignLeader/";

    public override Params GetParams() => new() { ["newLeaderId"] = newLeaderId };
}

public sealed class AssignOfficerRoleRequest(string officerId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/assignOfficerRole";

    /// <summary>
    /// Shares the officerId key with RemoveOfficerRoleRequest; the route alone tells the two apart.
    /// </summary>
    public override Params GetParams() => new() { ["officerId"] = officerId };
}

public sealed class RemoveOfficerRoleRequest(string officerId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/guilds/removeOfficerRole";

    public override Params GetParams() => new() { ["officerId"] = officerId };
}

public sealed class ChangeGuildNameRequest(string chosenName, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "users/guilds/changeName/";

    public override Params GetParams() => new() { ["chosenName"] = chosenName };
}

public sealed class ChangeGuildDescriptionRequest(string description, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "users/guilds/changeDescription/";

    public override Params GetParams() => new() { ["description"] = description };
}

public sealed class ChangeGuildSettingsRequest(GuildSettingsModel settings, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "users/guilds/changeSettings/";

    public override Params GetParams() => new() { ["settings"] = Json(settings) };
}

public sealed class ChangeGuildFlagRequest(GuildEmblemModel emblem, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "users/guilds/newChangeFlag/";

    /// <summary>
    /// The emblem travels in the same form and under the same key as in CreateGuildRequest, so a
    /// change of GuildEmblemModel reaches both.
    /// </summary>
    public override Params GetParams() => new() { ["emblem"] = Json(emblem) };
}

public sealed class SetGuildTagRequest(string tag, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/guilds/changeTag/";

    public override Params GetParams() => new() { ["tag"] = tag };
}

/// <summary>
/// Changes nothing locally: SetNewAutoInviteSetting copies the value to the guild data once the
/// answer is Ok.
/// </summary>
public sealed class GuildChangeAutoInviteSettingRequest(bool value, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/guilds/guildChangeAutoInviteSetting/";

    public override Params GetParams() => new() { ["value"] = Text(value) };
}

public sealed class UpgradeGuildSkillRequest(GuildSkillType type, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "/users/guilds/upgradeSkill/";

    /// <summary>
    /// The skill goes out as its enum number, so renumbering GuildSkillType would name a different
    /// skill to the server. It would also shift the values in GuildSkillsConfig, which reads them
    /// by the same number.
    /// </summary>
    public override Params GetParams() => new() { ["type"] = Text((int)type) };
}

public sealed class DonateGuildRequest(bool isBoosted, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    /// <summary>
    /// Modifiers up to this size are left out of the parameters, so a sum of 0 or a tiny rounding
    /// remainder isn't sent.
    /// </summary>
    private const double Smallest = 0.001;

    public override Method GetMethod() => Method.Post;

    public override bool IsSaveRequired() => true;

    public override string Route() => "users/guilds/donate/";

    public override Params GetParams()
    {
        // Guilds.TakeDonation reads this entry back and compares it with "True" to tell which
        // price and reward to book, so key and spelling must agree there.
        var values = new Params { ["isBoosted"] = Text(isBoosted) };
        // Skill and item modifiers are added, not multiplied: 0.05 and 0.1 give about 0.15.
        var cooldown = GameManager.Skills.GetModifier(SkillType.GuildDonateCooldownModifier) + GameManager.Items.GetDonateCooldownModifier();
        if (cooldown > Smallest)
            values["cooldownMod"] = Text(cooldown);
        var experience = GameManager.Skills.GetModifier(SkillType.GuildDonateXpModifier) + GameManager.Items.GetDonateXpModifier();
        // The VIP bonus is added before the comparison, so a VIP without other modifiers still
        // sends xpMod when the boost exceeds Smallest.
        if (GameManager.Player.IsVip() && GameMaster.ScriptableObjectConfigsManager.VipConfig is { } vip)
            experience += vip.DonateBoost;
        if (experience > Smallest)
            values["xpMod"] = Text(experience);
        return values;
    }
}

public sealed class SendGuildChatMessageRequest(string message, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Method GetMethod() => Method.Post;

    public override string Route() => "/users/guilds/sendMessage/";

    public override Params GetParams() => new() { ["message"] = message };
}

public sealed class RefreshGuildChatRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override bool IsUserUpdateEventDisabled() => true;

    public override string Route() => "/users/guilds/refreshChat/";
}

public sealed class OpenGuildPartyRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "/users/guilds/openGuildParty/";
}

public sealed class RefreshCurrentPartyRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/guilds/refreshCurrentParty/";
}

public sealed class ClaimGuildPartyMilestoneRequest(int milestoneId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "/users/guilds/claimMilestone/";

    /// <summary>
    /// A milestone is named by its id alone; party and guild aren't sent.
    /// </summary>
    public override Params GetParams() => new() { ["milestoneId"] = Text(milestoneId) };
}

public sealed class InsertIngredientRequest(int itemId, double amount, bool isBoosted, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override Method GetMethod() => Method.Post;

    public override bool IsSaveRequired() => true;

    public override string Route() => "/users/guilds/insertIngredient/";

    public override Params GetParams() => new()
    {
        ["itemId"] = Text(itemId),
        ["itemAmount"] = Text(amount),
        // The one call that writes it in small letters.
        ["isBoosted"] = isBoosted ? "true" : "false",
    };
}

public sealed class BuyGuildOfferRequest(int offerId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "users/guildShop/buyOffer/";

    /// <summary>
    /// Only the number of the offer goes out, without a price or an amount.
    /// </summary>
    public override Params GetParams() => new() { ["offerId"] = Text(offerId) };
}
