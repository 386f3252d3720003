namespace Tarvello.Keeping;

/// <summary>What time brings by itself, once it was begun.</summary>
internal static class Ripening
{
    private const double SecondsOfStart = 5;

    /// <summary>What seems to have begun in the future begins anew: else it would go on for as long as the clock was set back.</summary>
    public static void BeginAnew(Belongings mine, Belongings seen, double now)
    {
        foreach (var kind in Authored.Beings.Select(static being => $"creating {being.Id}").Prepend("evolving").Prepend("researching"))
        {
            if (mine.Running(kind) is not var (id, since) || since <= now || seen.Running(kind) is not var (same, anew))
                continue;
            if (same == id && Math.Abs(anew - now) < 1.5)
                mine[$"{kind.Split(' ')[0]} {id} since"] = anew;
        }

        foreach (var (name, seconds) in Authored.Boosts.Concat(Authored.WattBoosts).Select(static boost => ($"boost {boost.Key} until", boost.Value.Seconds))
            .Append((Belongings.Bot, Authored.SecondsOfBot)))
        {
            var (until, anew) = (mine[name], seen[name]);
            // It lasts as long as it should, and that is a whole number of boosts. A start may have taken some seconds of it.
            if (anew > now && anew < until - Belongings.SameMoment && Math.Abs(Math.IEEERemainder(anew - now, seconds)) < SecondsOfStart)
                mine[name] = anew;
        }
    }

    /// <returns>Whether the time of a research was up.</returns>
    public static bool Research(Belongings mine, double now)
    {
        if (mine.Running("researching") is not var (id, since) || since + Authored.Researches[id].Seconds > now + 0.1)
            return false;
        mine[$"researching {id} since"] = 0;
        Complete(mine, Authored.Researches[id], now);
        return true;
    }

    /// <summary>A research may find a species, which stays, and may let beings come by themselves.</summary>
    public static void Complete(Belongings mine, Authored.Invention research, double now)
    {
        mine[$"research {research.Id}"] = 1;
        if (research.Species > 0)
            mine[$"species {research.Species}"] = 1;
        if (research.IsCreating)
            mine[$"creating {research.Being} since"] = now;
    }

    /// <summary>Beings come by themselves, as many as their time allows, and bring their Watts.</summary>
    /// <returns>Whether any were due.</returns>
    public static bool Create(Belongings mine, double now)
    {
        var isAny = false;
        foreach (var being in Authored.Beings)
        {
            if (mine.Running($"creating {being.Id}") is not var (_, since))
                continue;
            var due = Math.Floor((Math.Min(now - since, Authored.LongestAbsence) / being.SecondsUntilNext) + 1e-6);
            if (due < 1)
                continue;
            isAny = true;
            mine[$"being {being.Id}"] += due;
            mine.AddWatts(due * being.Watts, now);
            mine[$"creating {being.Id} since"] = now;
        }

        return isAny;
    }

    /// <returns>Whether the time of an eon was up.</returns>
    public static bool Evolve(Belongings mine, Belongings seen, double now)
    {
        if (mine.Running("evolving") is not var (id, since) || since + Authored.Eons[id].Seconds > now + 0.1)
            return false;
        mine[$"evolving {id} since"] = 0;
        BeginEon(mine, seen, Authored.Eons[id], now);
        return true;
    }

    /// <summary>An eon brings its reward.</summary>
    public static void BeginEon(Belongings mine, Belongings seen, Authored.Invention eon, double now)
    {
        mine["eon"] = eon.Id;
        mine["gems"] += eon.Gems;
        mine["watts"] += eon.Watts;
        foreach (var (item, amount) in eon.Items)
            mine.Receive(item, amount, seen, now);
    }

    /// <summary>Whatever has gone of his boxes has brought what belongs into them.</summary>
    public static void OpenBoxes(Belongings mine, Belongings seen, double now)
    {
        foreach (var (box, draws) in Authored.Boxes)
        {
            var opened = mine[$"item {box}"] - seen[$"item {box}"];
            if (opened <= 0)
                continue;
            mine[$"item {box}"] -= opened;
            foreach (var (item, amount) in Draw(mine, seen, draws, opened, now) ?? [])
                mine.Receive(item, amount, seen, now);
        }
    }

    /// <returns>So many draws that together bring just what is there; none when there are no such.</returns>
    private static List<(int Item, double Amount)>? Draw(Belongings mine, Belongings seen, ReadOnlySpan<(int Item, double Amount)[]> draws, double count, double now)
    {
        if (count == 0)
            return mine.IsSame(seen, now) ? [] : null;
        for (var i = 0; i < draws.Length; i++)
        {
            var more = new Belongings(mine);
            foreach (var (item, amount) in draws[i])
                more.Receive(item, amount, seen, now);
            if (draws[i].All(thing => more[Belongings.NameOf(thing.Item)] <= seen[Belongings.NameOf(thing.Item)]) && Draw(more, seen, draws[i..], count - 1, now) is { } rest)
                return [.. draws[i], .. rest];
        }

        return null;
    }

    /// <summary>So many draws out of what is there and nothing else has brought.</summary>
    public static void TakeDrawn(Belongings mine, Belongings seen, (int Item, double Amount)[] prizes, int count, double now)
    {
        for (; count > 0; count--)
        {
            var (item, amount) = Array.Find(prizes, prize =>
            {
                var more = new Belongings(mine);
                more.Receive(prize.Item, prize.Amount, seen, now);
                return more.All(thing => thing.Value == mine[thing.Key] || thing.Value <= seen[thing.Key] + (thing.Key.EndsWith("until", StringComparison.Ordinal) ? Belongings.SameMoment : 0));
            });
            mine.Receive(item, amount, seen, now);
        }
    }

    /// <summary>Each day has its own tasks, once. Only after a clock was days ahead do they come for an earlier day, too.</summary>
    public static bool BeginDay(Belongings mine, Belongings seen)
    {
        var later = (seen["tasks since"] - mine["tasks since"]) / 86400;
        if (later is < 0.5 and > -1.4)
            return false;
        foreach (var name in mine.Keys.Where(static name => name.StartsWith("task ", StringComparison.Ordinal) || name.StartsWith("chest ", StringComparison.Ordinal)).ToArray())
            mine.Remove(name);
        mine["tasks since"] = seen["tasks since"];
        return true;
    }
}
