/*
 * Serves the one route by which a member donates to his guild. Donate loads the caller's guild,
 * refuses a banned player or one whose cooldown still runs, and works out the experience from the
 * kind of gift and the bonuses. It then puts the donation at the head of the guild's list, has
 * Forget trim that list, and credits both guild and member before Guilds stores the record.
 */
using TarvelLogic;
using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>Members give, and the guild learns from it.</summary>
internal sealed class GuildDonations(Guilds guilds, SharedContent content) : IFeature
{
    private const double Normal = 1000;
    private const double Extra = 5000;
    private const double MostModifier = 0.9;
    private const int MostKept = 50;

    /// <summary>Clocks and roundings differ by that much.</summary>
    private const double Tolerance = 1;

    private readonly Lazy<SoulOfTheGodConfigModel> _soul = new(() => content.Record<SoulOfTheGodConfigModel>("soul_config"));

    public void Map(Api api) => api.Post("users/guilds/donate", Donate, eachMinute: 30);

    private Reply Donate(Call call)
    {
        var isExtra = call.Fields.Flag("isBoosted");
        var faster = call.Fields.Modifier("cooldownMod", MostModifier);
        var more = call.Fields.Modifier("xpMod", MostModifier);
        var guild = guilds.Own(call);
        var (user, donations) = (call.Player.User, guild.Donations);
        if (call.Player.IsBanned)
            throw Refusal.Unauthorized("Banned players give nothing.");
        // The second taken off here lets a game that counts slightly ahead of the server donate
        // without being refused.
        var pause = GuildSkillRule.DonationCooldown(faster, guild.Skills, guilds.Config) - Tolerance;
        if (donations.Exists(donation => donation.MemberId == user.UserId && RestRule.SecondsLeft(donation.DonationTimestamp, pause, call.Now) > 0))
            throw Refusal.Conflict("It is too early for the next donation.").With(Carry.User | Carry.Guild);

        more += SoulRule.ValueOf(_soul.Value, user.Enhances, SoulOfTheGodEnhanceType.GuildDonateExpBoost);
        // The bonuses are added to each other before they multiply. With 0.2 in more and 0.1 from
        // the skill, a boosted gift brings 5000 * 1.3 = 6500. Rounding leaves a whole number for
        // the cast to ulong below.
        var experience = Math.Round((isExtra ? Extra : Normal) * (1 + more + GuildSkillRule.Total(guild.Skills, GuildSkillType.DonateModifier, guilds.Config)));
        donations.Insert(0, new GuildDonateModel { MemberId = user.UserId, DonationTimestamp = call.Now, Exp = experience, IsBoosted = isExtra });
        Forget(donations, call.Now);
        guild.Experience += (ulong)experience;
        user.DonatedExp += experience;
        call.Count(EventCounter.DonateGuild);
        guilds.Store(call, guild);
        return Reply.Of(Guilds.Complete(call, guild), Carry.User);
    }

    /// <summary>Games read from this list when a member may give again, also one who has left and returns.</summary>
    private void Forget(List<GuildDonateModel> donations, double now)
    {
        var place = 0;
        // New donations go in at the front, so place counts from the newest. An entry must be both
        // beyond the first 50 and older than the whole cooldown to go. The counter stands left of
        // the && so that it rises for each entry.
        donations.RemoveAll(donation => ++place > MostKept && now - donation.DonationTimestamp > guilds.Config.GuildDonationCooldown);
    }
}
