namespace Tarvello.Benchmarks;

/// <summary>
/// What a guild is to its members: ten players of the same habit donate at each visit, raise the skills in turn, and every evening
/// cook until the second reward of the party.
/// </summary>
internal static class GuildLife
{
    private const int Members = 10;
    private const double Donation = 1000;
    private const int MilestonesADay = 2;

    private static readonly GuildSkillType[] Skills =
    [
        GuildSkillType.EnergyIncome, GuildSkillType.PowderIncome, GuildSkillType.DonateModifier,
        GuildSkillType.MoreMembers, GuildSkillType.DonateCooldownModifier, GuildSkillType.GiftsCooldownModifier,
    ];

    private static double _experience;
    private static int _lastParty;

    public static void Join()
    {
        GameManager.Backend.LoggedInUser!.Data.GuildId = "guild";
        (_experience, _lastParty) = (0, -1);
        Meet();
    }

    /// <summary>At the begin of a visit.</summary>
    public static void Come(int day)
    {
        var config = GameManager.Backend.NetworkConfiguration;
        if (GameManager.Pocket.Watts.IsEnough(config.GuildPowderDonateCost))
        {
            GameManager.Pocket.Watts.Spend(config.GuildPowderDonateCost);
            _experience += Members * Donation;
            Meet();
        }

        if (day == _lastParty)
            return;
        _lastParty = day;
        foreach (var milestone in GameManager.Backend.GuildParty.Config.Milestones[0].Milestones.Take(MilestonesADay))
            new BackendReward(milestone.Reward).Claim(1);
    }

    private static void Meet()
    {
        var points = Contract.GuildLevelRule.ProgressOf((ulong)_experience, GameManager.Backend.NetworkConfiguration).Level;
        GameManager.Backend.Guilds.MyGuild = new Guild(new GuildModel
        {
            GuildId = "guild", Experience = (ulong)_experience, Settings = new GuildSettingsModel(),
            GuildSkills = [.. Skills.Select((type, index) => new GuildSkillInfoModel { Type = type, CurrentLevel = (points + Skills.Length - 1 - index) / Skills.Length })],
        });
    }
}
