/*
 * Holds limits, prices, unlock levels and waiting times as plain data, without logic or checks of
 * its own. A new instance starts with the values written here, and Json.NET replaces only those
 * that a document names, so an entry left out silently keeps its default.
 */
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>The numbers of the online features. Game and server go by the same document.</summary>
public sealed class NetworkConfig
{
    public double GuildCreatePriceV2 { get; set; } = 500;
    public int GuildsUnlockLevelV2 { get; set; } = 5;
    public int CraftsUnlockLevel { get; set; } = 4;
    public int GuildMaximumPlayers { get; set; } = 20;
    public int GuildMaximumOfficersCount { get; set; } = 3;
    public double GuildPowderDonateCost { get; set; } = 200000;
    public double GuildExtraPowderDonateCost { get; set; } = 400000;
    public double GuildExtraGemsDonateCost { get; set; } = 25;
    public int GuildCoinsForNormalDonate { get; set; } = 5;
    /// <summary>
    /// By these defaults an extra donation brings 25 / 5 = 5 times the coins, while its powder cost
    /// is 400000 / 200000 = 2 times the normal one.
    /// </summary>
    public int GuildCoinsForExtraDonate { get; set; } = 25;
    public int GuildCoinItemTemplateId { get; set; } = 47;
    public int HellMineUnlockLevel { get; set; } = 6;
    public int SoulOfTheGodRequiredLevel { get; set; } = 12;
    public int MaxNumberOfFriends { get; set; } = 20;
    public double MinTimeBetweenGifts { get; set; } = 7200;
    public double SpecialOfferValidityTime { get; set; } = 3600;
    public double MinTimeBetweenSpecialOffers { get; set; } = 43200;
    public double GuildDonationCooldown { get; set; } = 7200;
    public double FriendBlessCooldown { get; set; } = OnceADay.Day;
    public double BlessValidity { get; set; } = 21600;
    public double FriendInvitationValidityTime { get; set; } = 259200;
    public double BlessPowderModificator { get; set; } = 0.05;
    public int GuildAutoInviteMidPriorityMemberCount { get; set; } = 5;
    public int GuildAutoInviteHighPriorityLeaderLevel { get; set; } = 12;
    public int MaximumChatCharacters { get; set; } = 512;
    /// <summary>
    /// 259200 / 86400 makes 3 days.
    /// </summary>
    public int MaximumChatMessageSeconds { get; set; } = 259200;
    public int MaximumChatMessagesCount { get; set; } = 50;
    public int GuildSkillMaxLevel { get; set; } = 20;
    /// <summary>
    /// Without a default: null means that no list was brought, which is not the same as an empty
    /// one, so check before indexing.
    /// </summary>
    public List<double>? GuildSkillsValues { get; set; }
    public List<ulong>? GuildExperienceForLevel { get; set; }

    // Nothing reads these. Servers and what games have stored of them still bring them along.
    public int GuildsUnlockSecondsV2 { get; set; } = 1800;
    /// <summary>
    /// Removing such a member has an effect: SharedContent, when given an OnUnknown, reports
    /// entries that a public record has no member for.
    /// </summary>
    public double GuildsUnlockPriceV2 { get; set; } = 100000000;
    public bool IsUsing5050Ads { get; set; }
    public double MinTimeBeforeSpeciallOfferAppear { get; set; } = 180;
    public double SecondsBetweenGuildPartyRefresh { get; set; } = 30;
    public double MaximumClicksPerDay { get; set; } = 100000;
}
