/*
 * Wraps a guild model that may be null; skill totals are zero.
 */
namespace TarvelLogic;

public sealed class Guild(GuildModel? model) : DataObject<GuildModel>(model)
{
    public double GetTotalSkillValue(GuildSkillType type) => 0;
}
