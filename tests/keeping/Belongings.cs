using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>
/// All that a player owns and that comes in steps, as one list of names and numbers. Jules are not in it: they flow.
/// </summary>
internal sealed class Belongings : Dictionary<string, double>
{
    /// <summary>Moments are noted within a tick or an evaluation of the game.</summary>
    public const double SameMoment = 1.5;

    public const string Bot = "bot until";

    private static readonly string[] OfRun = ["being", "research", "evolving", "creating", "watts", "quest"];

    private (double Jules, double Cycle)[]? _perSecond;

    public Belongings()
    {
    }

    public Belongings(Belongings others)
        : base(others)
    {
    }

    public new double this[string name]
    {
        get => this.GetValueOrDefault(name);
        set
        {
            if (value == 0)
                Remove(name);
            else
                base[name] = value;
        }
    }

    /// <summary>What the running game says.</summary>
    public static Belongings Seen(double now)
    {
        var (player, run) = (GameManager.Player, GameManager.Iteration.Data);
        var seen = new Belongings
        {
            ["gems"] = GameManager.Pocket.Premium.Amount, ["watts"] = GameManager.Pocket.Watts.Amount, ["eon"] = (int)run.CurrentAgeType,
            ["experience"] = player.Experience, ["presents"] = player.ClaimedDailyLoginCalendar?.Count ?? 0, ["tasks since"] = player.LastDailyTasksReset,
        };
        foreach (var id in player.ClaimedDailyTasks ?? [])
            seen[$"task {id}"] = 1;
        foreach (var id in player.ClaimedDailyMilestones ?? [])
            seen[$"chest {id}"] = 1;
        foreach (var id in player.UnlockedSpecies ?? [])
            seen[$"species {id}"] = 1;
        foreach (var id in run.AutomaticalyCreated ?? [])
            seen[$"creating {id} since"] = run.LastCreationTimestamp![id];
        foreach (var (id, amount) in run.BoughtObjects ?? [])
            seen[$"being {id}"] = amount;
        foreach (var id in run.CompletedResearches ?? [])
            seen[$"research {id}"] = 1;
        foreach (var id in run.ClaimedQuests ?? [])
            seen[$"quest {id}"] = 1;
        if (run.CurrentResearch is { } research)
            seen[$"researching {research.Key} since"] = research.Value;
        if (run.CurrentAge is { } eon)
            seen[$"evolving {eon.Key} since"] = eon.Value;
        foreach (var (id, amount) in player.SaveAbleInventory?.ItemIdToAmount ?? [])
            seen[$"item {id}"] = amount;
        if (seen.Remove($"item {Authored.Bot}"))
            seen[Bot] = player.SaveAbleInventory!.ItemIdToValidityTimestamp![Authored.Bot];
        foreach (var (id, amount) in player.GetTrophies().ItemIdToAmount ?? [])
            seen[$"trophy {id}"] = amount;
        foreach (var boost in GameManager.DynamicIncomeModyfiers.GetActiveModyfiers())
        {
            if (boost.EndTimestamp() > now)
                seen[$"boost {boost.ItemId} until"] = boost.EndTimestamp();
        }

        return seen;
    }

    /// <summary>What each kind of being earns, and in which cycles. Ask once the list is complete.</summary>
    public (double Jules, double Cycle)[] PerSecond => _perSecond ??= (
        from being in Authored.Beings
        let owned = this[$"being {being.Id}"]
        where owned > 0
        select (being.PerSecond * owned * Multiplier(being.Id) * ShareOfSpecies * ShareOfTrophies, being.Cycle)).ToArray();

    private double ShareOfSpecies => 1 + Authored.Species.Where(species => ContainsKey($"species {species.Key}")).Sum(static species => species.Value);

    private double ShareOfTrophies => 1 + Authored.Trophies.Sum(trophy => this[$"trophy {trophy.Key}"] * trophy.Value);

    /// <summary>What the researches have multiplied its income by.</summary>
    public double Multiplier(int being) => Authored.Researches.Values
        .Where(research => research.Being == being && ContainsKey($"research {research.Id}"))
        .Aggregate(1.0, static (all, research) => all * research.Multiplier);

    /// <summary>The quests whose reward the other list doesn't have yet.</summary>
    public string[] QuestsBeyond(Belongings other) => [.. Keys.Where(name => name.StartsWith("quest", StringComparison.Ordinal) && !other.ContainsKey(name))];

    /// <summary>The id and the moment of what runs, such as a research.</summary>
    public (int Id, double Since)? Running(string kind)
    {
        foreach (var (name, since) in this)
        {
            if (name.StartsWith(kind, StringComparison.Ordinal))
                return (int.Parse(name.Split(' ')[1]), since);
        }

        return null;
    }

    /// <summary>Gems and trophies do not lie in the bag.</summary>
    public static string NameOf(int item) => item == Authored.Gems ? "gems" : Authored.Trophies.ContainsKey(item) ? $"trophy {item}" : $"item {item}";

    /// <summary>Whatever is given. A boost begins at once or goes into the bag, as the player wishes.</summary>
    public void Receive(int item, double amount, Belongings seen, double now)
    {
        if (item == Authored.Watts)
            this["watts"] += amount;
        else if (item == Authored.Bot)
            this[Bot] = Math.Max(this[Bot], now) + (Authored.SecondsOfBot * amount);
        else if ((Authored.Boosts.ContainsKey(item) || Authored.WattBoosts.ContainsKey(item)) && seen[$"item {item}"] == this[$"item {item}"])
            Boost(item, amount, now);
        else if (!Authored.LiesElsewhere.Contains(item))
            this[NameOf(item)] += amount;
    }

    /// <summary>How much it taps together depends on the player's luck.</summary>
    public bool IsTapped(double at) => this[Bot] > at - SameMoment;

    /// <summary>Another one of a kind makes the first last longer.</summary>
    public void Boost(int item, double amount, double now) =>
        this[$"boost {item} until"] = Math.Max(this[$"boost {item} until"], now) + ((Authored.WattBoosts.TryGetValue(item, out var boost) ? boost : Authored.Boosts[item]).Seconds * amount);

    /// <summary>Beings bring Watts when they come.</summary>
    public void AddWatts(double watts, double now) =>
        this["watts"] += watts + Math.Ceiling(watts * Authored.WattBoosts.Where(boost => this[$"boost {boost.Key} until"] > now).Sum(static boost => boost.Value.More));

    /// <summary>A big bang takes all that belongs to the run.</summary>
    public void EndRun()
    {
        foreach (var name in Keys.Where(static name => OfRun.Any(part => name.StartsWith(part, StringComparison.Ordinal))).ToArray())
            Remove(name);
        this["eon"] = 1;
    }

    public bool IsSame(Belongings other, double now) => !Differences(other, now).Any();

    /// <summary>A boost that has run its time does not come back with an earlier hour.</summary>
    public Belongings WithoutEndedBoosts(double now)
    {
        var left = new Belongings(this);
        foreach (var (name, until) in this)
        {
            if (until <= now && name.EndsWith("until", StringComparison.Ordinal))
                left.Remove(name);
        }

        return left;
    }

    /// <summary>One line for each thing that the other list says otherwise.</summary>
    public IEnumerable<string> Differences(Belongings other, double now)
    {
        foreach (var (name, mine) in this)
        {
            if (!IsSame(name, mine, other[name], now))
                yield return $"{name}: {mine}, but there is {other[name]}";
        }

        foreach (var (name, its) in other)
        {
            if (!ContainsKey(name) && !IsSame(name, 0, its, now))
                yield return $"{name}: none, but there is {its}";
        }
    }

    private static bool IsSame(string name, double one, double other, double now)
    {
        if (name.EndsWith("until", StringComparison.Ordinal))
            return Math.Abs(one - other) < SameMoment || Math.Max(one, other) < now + SameMoment;
        return name.EndsWith("since", StringComparison.Ordinal) ? Math.Abs(one - other) < SameMoment : Math.Abs(one - other) < 1e-6;
    }
}
