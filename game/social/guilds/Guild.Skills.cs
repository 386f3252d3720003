/*
 * Works out a guild's level from its experience and keeps account of the skill points that come
 * with it. Each level is worth one point, and points already spent are counted from the skills in
 * Data. UpgradeSkill therefore changes Data as well as the cached GuildSkills, then raises an
 * event.
 */
namespace TarvelLogic;

/// <summary>Its level, and what its leader has made of it.</summary>
public sealed partial class Guild
{
    private static NetworkConfig Config => GameManager.Backend.NetworkConfiguration;

    public List<GuildSkillInfo> GuildSkills => _guildSkills ??= GuildSkillInfo.GetList(Data.GuildSkills);

    public int DistributedGuildSkillPointsCount => Data.GuildSkills?.Sum(static skill => skill.CurrentLevel) ?? 0;

    /// <summary>
    /// At level 7 with skills at 3 and 2, two points are left.
    /// </summary>
    public int PointsToDistributeBetweenGuildSkills => GetCurrentLevel() - DistributedGuildSkillPointsCount;

    public bool IsAbleToUpgradeGuildSkill => PointsToDistributeBetweenGuildSkills > 0;

    public int GetCurrentLevel() => GuildsMath.GetCurrentLevel(Experience);

    public ulong GetExpOnCurrentLevel() => GuildsMath.GetExpOnCurrentLevel(Experience);

    public ulong GetExpNeededForNextLevel() => GuildsMath.GetExpNeededForNextLevel(Experience);

    public bool IsMaxLevelReached() => GuildsMath.IsMaxLevelReached(Experience);

    /// <summary>0 to 1.</summary>
    public float GetLevelProgress() => GetExpNeededForNextLevel() is > 0 and var needed ? GetExpOnCurrentLevel() / (float)needed : 0;

    public GuildSkillInfo? GetSkillByType(GuildSkillType type) => GuildSkills.Find(skill => skill.Type == type);

    /// <summary>
    /// A skill the guild doesn't have yet compares as null, which gives false, so it can still be
    /// added.
    /// </summary>
    public bool IsSkillOnMaxLevel(GuildSkillType type) => GetSkillByType(type)?.CurrentLevel >= Config.GuildSkillMaxLevel;

    /// <summary>Asked for with every income, so it makes nothing new.</summary>
    public double GetTotalSkillValue(GuildSkillType type) => GuildSkillInfo.TotalOf(GuildSkills, type);

    /// <summary>After the server has agreed.</summary>
    public bool UpgradeSkill(GuildSkillType type)
    {
        if (!IsAbleToUpgradeGuildSkill || IsSkillOnMaxLevel(type))
            return false;
        if (GetSkillByType(type) is { } skill)
        {
            skill.Data.CurrentLevel++;
        }
        else
        {
            var model = new GuildSkillInfoModel { Type = type, CurrentLevel = 1 };
            // The check above has already built the cached list, so the new skill must be added to
            // it as well as to Data, which the point count reads.
            GuildSkills.Add(new GuildSkillInfo(model));
            Data.GuildSkills.Add(model);
        }

        EventManager.OnGuildSkillAssigned.Invoke();
        return true;
    }
}
