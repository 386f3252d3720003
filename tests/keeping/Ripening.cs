namespace Tarvello.Keeping;

/// <summary>What time brings by itself, once it was begun.</summary>
internal static class Ripening
{
    /// <summary>What seems to have begun in the future begins anew: else it would go on for as long as the clock was set back.</summary>
    public static void BeginAnew(Belongings mine, Belongings seen, double now)
    {
        foreach (var kind in new[] { "researching", "evolving" })
        {
            if (mine.Running(kind) is not var (id, since) || since <= now || seen.Running(kind) is not var (same, anew))
                continue;
            if (same == id && Math.Abs(anew - now) < 1.5)
                mine[$"{kind} {id} since"] = anew;
        }
    }

    /// <returns>Whether the time of a research was up.</returns>
    public static bool Research(Belongings mine, double now)
    {
        if (mine.Running("researching") is not var (id, since) || since + Authored.Researches[id].Seconds > now + 0.1)
            return false;
        mine[$"researching {id} since"] = 0;
        mine[$"research {id}"] = 1;
        return true;
    }

    /// <summary>An eon brings its reward. A boost begins at once or goes into the bag, as the player wishes.</summary>
    public static bool Evolve(Belongings mine, Belongings seen, double now)
    {
        if (mine.Running("evolving") is not var (id, since) || since + Authored.Eons[id].Seconds > now + 0.1)
            return false;
        mine[$"evolving {id} since"] = 0;
        mine["eon"] = id;
        mine["gems"] += Authored.Eons[id].Gems;
        foreach (var (item, amount) in Authored.Eons[id].Items)
        {
            if (Authored.Boosts.TryGetValue(item, out var boost) && seen[$"item {item}"] == mine[$"item {item}"])
                mine[$"boost {item} until"] = Math.Max(mine[$"boost {item} until"], now) + (boost.Seconds * amount);
            else
                mine[$"item {item}"] += amount;
        }

        return true;
    }
}
