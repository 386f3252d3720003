namespace TarvelLogic;

/// <summary>The skills, of which the player chooses one for each of some levels.</summary>
public sealed class SkillTree
{
    public void Initialize(GameSave save) { }

    public float GetModifier(SkillType type) => 0;

    public void AddModifier(ref double value, SkillType type) => value += value * GetModifier(type);

    public void AddModifier(ref float value, SkillType type) => value += value * GetModifier(type);
}
