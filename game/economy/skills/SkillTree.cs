namespace TarvelLogic;

/// <summary>The skills, of which the player chooses one for each of some levels, and what his choices change together.</summary>
public sealed class SkillTree
{
    private readonly Dictionary<int, Skill> _skills = [];
    private readonly Dictionary<int, List<Skill>> _skillsForLevel = [];

    /// <summary>Every tick asks for it, so it is summed up once until another skill is chosen.</summary>
    private Dictionary<SkillType, float>? _sums;

    public void Initialize(GameSave save)
    {
        _skills.Clear();
        _skillsForLevel.Clear();
        foreach (var skill in save.Skills ?? [])
        {
            _skills[skill.Id] = skill;
            if (!_skillsForLevel.TryGetValue(skill.RequiredLevel(), out var choices))
                _skillsForLevel[skill.RequiredLevel()] = choices = [];
            choices.Add(skill);
        }

        ClearCached();
    }

    public Skill? GetById(int id)
    {
        if (_skills.TryGetValue(id, out var skill))
            return skill;
        Log.Error("Can't find skill by id: " + id);
        return null;
    }

    /// <summary>In the order of their definition; none when the level offers no skills.</summary>
    public List<Skill>? GetSkillsForLevel(int lvl) => _skillsForLevel.GetValueOrDefault(lvl);

    public bool AreSkillsAvailableForLevel(int lvl) => _skillsForLevel.ContainsKey(lvl);

    public int GetHighestLevelWhereSkillAvaiable() => _skillsForLevel.Keys.DefaultIfEmpty().Max();

    /// <summary>The player has chosen anew.</summary>
    public void ClearCached() => _sums = null;

    /// <summary>What the chosen skills of this kind add up to.</summary>
    public float GetModifier(SkillType type) => (_sums ??= SumUp()).GetValueOrDefault(type);

    /// <summary>Lets the chosen skills of this kind change a value: what the player would rather have less of sinks, all else rises.</summary>
    public void AddModifier(ref double value, SkillType type) => value = Modified(value, type);

    public void AddModifier(ref float value, SkillType type) => value = (float)Modified(value, type);

    public void AddModifier(ref long value, SkillType type) => value = (long)Math.Floor(Modified(value, type));

    public void AddModifier(ref int value, SkillType type) => value = (int)Math.Floor(Modified(value, type));

    private double Modified(double value, SkillType type)
    {
        double modifier = GetModifier(type);
        return type switch
        {
            SkillType.ResearchTimeModifier => value - modifier,
            SkillType.IncomeTimeModifier
                or SkillType.GuildDonateCooldownModifier
                or SkillType.GiftsCooldownModifier
                or SkillType.AeonProcessCostModifier => value - value * modifier,
            _ => value + value * modifier,
        };
    }

    private Dictionary<SkillType, float> SumUp()
    {
        var sums = new Dictionary<SkillType, float>();
        foreach (var skill in _skills.Values)
        {
            if (skill.IsChosen())
                sums[skill.Type] = sums.GetValueOrDefault(skill.Type) + skill.Modifier;
        }

        return sums;
    }
}
