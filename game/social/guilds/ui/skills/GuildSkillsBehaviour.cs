namespace Tarvello;

/// <summary>The skills of a guild side by side, in a fixed order.</summary>
public sealed class GuildSkillsBehaviour : Component
{
    internal static readonly GuildSkillType[] _skillsOrder =
    [
        GuildSkillType.MoreMembers, GuildSkillType.EnergyIncome, GuildSkillType.PowderIncome, GuildSkillType.DonateModifier,
        GuildSkillType.DonateCooldownModifier, GuildSkillType.GiftsCooldownModifier,
    ];

    private readonly Dictionary<int, GuildSkillBehaviour> _spawnedSkills = [];

    /// <summary>As tiles in a row.</summary>
    public SceneObject Create(float width, float height)
    {
        var row = new SceneObject("Skills", this, new Row { Align = Align.Center, Spacing = 9.6f, CrossAlign = Align.Start });
        for (var i = 0; i < _skillsOrder.Length; i++)
            row.Add((_spawnedSkills[i] = new GuildSkillBehaviour()).CreateTile(_skillsOrder[i].ToString()).Size(width, height));
        return row;
    }

    /// <summary>As fruits on a tree; places are their middles, from the tree's upper edge.</summary>
    public SceneObject CreateFruits(params ReadOnlySpan<(float X, float Y)> places)
    {
        var crown = new SceneObject("Skills", this);
        for (var i = 0; i < _skillsOrder.Length; i++)
        {
            _spawnedSkills[i] = new GuildSkillBehaviour();
            crown.Add(_spawnedSkills[i].CreateFruit(_skillsOrder[i].ToString()).Size(10, 10).At(Anchor.Top, places[i].X, -places[i].Y));
        }

        return crown;
    }

    /// <param name="skills">None are those of the player's own guild.</param>
    public void Setup(List<GuildSkillInfo>? skills, bool isLeaderMode)
    {
        foreach (var (index, skill) in _spawnedSkills)
            skill.Setup(_skillsOrder[index], skills, isLeaderMode);
    }
}
