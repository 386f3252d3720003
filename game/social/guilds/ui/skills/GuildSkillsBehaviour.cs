namespace Tarvello;

/// <summary>The skills of a guild side by side, in a fixed order.</summary>
public sealed class GuildSkillsBehaviour : Component
{
    internal static readonly GuildSkillType[] _skillsOrder =
    [
        GuildSkillType.MoreMembers, GuildSkillType.EnergyIncome, GuildSkillType.PowderIncome, GuildSkillType.DonateModifier,
        GuildSkillType.DonateCooldownModifier, GuildSkillType.GiftsCooldownModifier,
    ];

    /// <summary>From the window's edge, and from the page's.</summary>
    private static readonly (float FromEdge, float Down)[] OnTrees = [(58, 134), (141, 215), (58, 308)];

    /// <summary>On the guild's page all are alike.</summary>
    private const float OnPage = 98;

    private readonly Dictionary<int, GuildSkillBehaviour> _spawnedSkills = [];

    /// <summary>In the two trees of a guild's page.</summary>
    public SceneObject CreateOnTrees()
    {
        var trees = new SceneObject("Skills", this).Fill();
        for (var i = 0; i < _skillsOrder.Length; i++)
            trees.Add((_spawnedSkills[i] = new GuildSkillBehaviour()).CreateFruit(_skillsOrder[i].ToString(), OnPage, hasButton: false));
        return trees;
    }

    /// <param name="size">Of the trees, beside the smallest ones.</param>
    public void Place(float size, float width)
    {
        foreach (var (i, skill) in _spawnedSkills)
        {
            var (fromEdge, down) = OnTrees[i % OnTrees.Length];
            var x = (width / 2) - fromEdge;
            skill.SceneObject.Put(i < OnTrees.Length ? -x : x, (i < OnTrees.Length ? down : down + 2) * size);
        }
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
