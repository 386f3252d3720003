/*
 * Checks the rules for guild levels, skills and texts, which are static methods that need no
 * running game. Levels and skill values come from a NetworkConfig, and null selects the built-in
 * numbers. The text rules return the key of an alert or null when all is well, and hand out the
 * detail that the alert names.
 */
using Tarvello.Contract;

namespace Tarvello.Tests;

public sealed class GuildRuleTests
{
    /// <summary>
    /// Two steps of 10 and 20 make three levels, so 30 experience is already the top.
    /// </summary>
    private static readonly NetworkConfig Short = new() { GuildExperienceForLevel = [10, 20], GuildSkillsValues = [1, 2, 3, 4, 5] };

    /// <summary>
    /// Thresholds add up: 22,000 reaches level 2, and 33,000 more, 55,000 in all, reaches level 3.
    /// One point less stays below. At level 120 both numbers are 0, and even the largest ulong
    /// doesn't overflow.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 22_000, false)]
    [InlineData(21_999, 1, 21_999, 22_000, false)]
    [InlineData(22_000, 2, 0, 33_000, false)]
    [InlineData(55_000, 3, 0, 44_000, false)]
    [InlineData(176_763_999, 119, 4_049_999, 4_050_000, false)]
    [InlineData(176_764_000, 120, 0, 0, true)]
    [InlineData(ulong.MaxValue, 120, 0, 0, true)]
    public void LevelsFollowFromExperience(ulong experience, int level, ulong onLevel, ulong needed, bool isMost)
    {
        Assert.Equal(new GuildProgress(level, onLevel, needed), GuildLevelRule.ProgressOf(experience, null));
        Assert.Equal(isMost, GuildLevelRule.IsMaxLevelReached(experience, null));
    }

    [Fact]
    public void SkillsAreWorthWhatTheConfigurationSays()
    {
        // The pattern always matches and merely gives the result a name, so that two of its fields
        // can be compared.
        Assert.Equal((3, 0UL), GuildLevelRule.ProgressOf(30, Short) is var top ? (top.Level, top.Needed) : default);
        List<GuildSkillInfoModel> skills = [new() { Type = GuildSkillType.MoreMembers, CurrentLevel = 3 }, new() { Type = GuildSkillType.EnergyIncome, CurrentLevel = 2 }];
        // A list that is too short doesn't count.
        Assert.Equal((1.5, 23), (GuildSkillRule.Total(skills, GuildSkillType.EnergyIncome, Short), GuildSkillRule.MostMembers(skills, Short)));
        Assert.Equal(0, GuildSkillRule.Total(skills, GuildSkillType.Unknown, Short));
        // Points are the guild's level minus the skill levels bought. With Short that is 3 - (3 +
        // 2) = -2, which is not raised to zero.
        Assert.Equal((0, -2), (GuildSkillRule.PointsLeft(176_000, skills, null), GuildSkillRule.PointsLeft(30, skills, Short)));
        // A modifier of 0.1 takes a tenth off 7200 seconds. However large it gets, a tenth of the
        // time, 720 seconds, remains.
        Assert.Equal((7200, 6480, 720), (Wait(0), Wait(0.1), Wait(5)));

        static double Wait(double modifiers) => Math.Round(GuildSkillRule.DonationCooldown(modifiers, [], new NetworkConfig()));
    }

    /// <summary>
    /// Three blanks don't count as three characters. Letters of any of these scripts pass, and 25
    /// characters are the most. The argument names the character at fault, and the invisible one is
    /// given by its code because it couldn't be seen in an alert.
    /// </summary>
    [Theory]
    [InlineData("ab", "ALERT_GUILD_TOO_SHORT", "3")]
    [InlineData("   ", "ALERT_GUILD_TOO_SHORT", "3")]
    [InlineData("abc", null, "")]
    [InlineData("恐竜の友の会 & Co", "ALERT_GUILD_NAME_CONTAINS_NONALPHANUMERIC_CHAR", "&")]
    [InlineData("The 3rd Клуб ~@\\", null, "")]
    [InlineData("1234567890123456789012345", null, "")]
    [InlineData("12345678901234567890123456", "ALERT_GUILD_TOO_LONG", "25")]
    [InlineData("a-b$c", "ALERT_GUILD_NAME_CONTAINS_NONALPHANUMERIC_CHAR", "$")]
    [InlineData("snake_case", "ALERT_GUILD_NAME_CONTAINS_NONALPHANUMERIC_CHAR", "_")]
    [InlineData("turned\u202ename", "ALERT_GUILD_NAME_CONTAINS_NONALPHANUMERIC_CHAR", "U+202E")]
    public void NamesAreReadable(string name, string? fault, string argument)
    {
        Assert.Equal(fault, GuildTextRule.CheckName(name, out var about));
        if (fault != null)
            Assert.Equal(argument, about);
    }

    [Fact]
    public void DescriptionsAndTagsHaveTheirLengths()
    {
        // True means a fault: descriptions need 4 to 299 characters.
        Assert.Equal([true, false, false, true], new[] { 3, 4, 299, 300 }.Select(static length => GuildTextRule.CheckDescription(new string('a', length), out _) != null));
        // A run of blanks, tabs and line breaks, the Unicode line separator included, becomes one
        // blank, and both ends are trimmed.
        Assert.Equal("Bring a spoon.", GuildTextRule.InOneLine("\n Bring\r\n\n\u2028a\t spoon. \n"));
        // Tags have 1 to 6 characters. A lone blank and markup such as <b> are refused although
        // their length would do.
        Assert.Equal([true, false, false, true, true, true], new[] { "", "1", "123456", "1234567", " ", "<b>" }.Select(static tag => GuildTextRule.CheckTag(tag, 6, out _) != null));
    }
}
