/*
 * Turns a guild's stored skill level into the value it brings, by multiplying the level with the
 * value per level from GuildSkillsConfig. CurrentValue does so for one skill, TotalOf for a type
 * looked up in a list; a type without a model is logged and counts as 0.
 */
namespace TarvelLogic;

/// <summary>How far one skill of a guild has come.</summary>
public sealed class GuildSkillInfo(GuildSkillInfoModel? model) : DataObject<GuildSkillInfoModel>(model)
{
    private static GuildSkillsConfig Models => GameManager.Backend.GuildSkillsConfig;

    public GuildSkillType Type => Data.Type;

    public int CurrentLevel => Data.CurrentLevel;

    public double CurrentValue
    {
        get
        {
            // Unknown is answered before the lookup, so it yields 0 without a log entry.
            if (Type == GuildSkillType.Unknown)
                return 0;
            if (Models.GetByType(Type) is { } model)
                return model.ValuePerLevel * CurrentLevel;
            Log.Error("Didn't found guild skill model by type: " + Type);
            return 0;
        }
    }

    public static List<GuildSkillInfo> GetList(List<GuildSkillInfoModel>? data) => GetList(data, static model => new GuildSkillInfo(model));

    public static string GetDescription(GuildSkillType type)
    {
        if (Models.GetByType(type) is { } model)
            return model.GetDescription();
        Log.Error("Didn't found guild skill model by type: " + type);
        return "";
    }

    internal static double TotalOf(List<GuildSkillInfo> skills, GuildSkillType type)
    {
        if (type == GuildSkillType.Unknown)
            return 0;
        if (Models.GetByType(type) is not { } model)
        {
            Log.Warning("Can't find skill by type: " + type);
            return 0;
        }

        foreach (var skill in skills)
        {
            // The first entry of the type decides: at 0.05 per level, level 3 gives 0.15.
            if (skill.Type == type)
                return model.ValuePerLevel * skill.CurrentLevel;
        }

        return 0;
    }
}
