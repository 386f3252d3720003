using System.Collections.Concurrent;

namespace Tarvello.Server;

/// <summary>Which skills a player has only his game knows. Here is the most that it can say they add: the best one of each level.</summary>
internal sealed class SkillBounds(SharedContent content)
{
    private readonly ConcurrentDictionary<string, double> _most = [];

    /// <param name="kind">As the list of skills calls it.</param>
    public double Most(string kind) => _most.GetOrAdd(kind, _ => content.List<Skill>("skills").Where(skill => skill.Type == kind)
        .GroupBy(static skill => skill.UnlockRequirement.Level).Sum(static level => level.Max(static skill => skill.Modifier)));

    internal sealed class Skill
    {
        public string Type { get; set; } = "";
        public double Modifier { get; set; }
        public Place UnlockRequirement { get; set; } = new();

        internal sealed class Place
        {
            public int Level { get; set; }
        }
    }
}
