/*
 * Plays whole games in child processes and judges the pace of the game from their diaries. Without
 * arguments RunAsync is the parent: PlayAllAsync asks InProcessAsync for each kind of player,
 * which starts this same assembly again and reads the last line it prints as JSON. With "first",
 * or with a habit and a difference, RunAsync is such a child and prints that JSON. Bounds gathers
 * the checks while the table is printed, shows them below it and decides the exit code.
 */
using System.Diagnostics;
using System.Globalization;
using Newtonsoft.Json;

namespace Tarvello.Benchmarks;

/// <summary>
/// Sixty days of four kinds of players, each in a process of his own, and what species, skills, trophies, extra levels, potions and
/// offers are worth to them. Prints one table, and fails when the pace leaves its bounds.
/// </summary>
internal static class BalanceRun
{
    private const int LastEon = (int)AgeType.QuaternaryHolocene;

    /// <summary>So long the slower ones may take.</summary>
    private const int LastDay = 100;

    /// <summary>
    /// Each patience is played once with each seed, so a child hands back two diaries for every
    /// entry of Patience.All.
    /// </summary>
    private static readonly int[] Seeds = [1, 2];

    private static readonly int[] ShownEons = [4, 7, 8, 9, 10, 11, 12, 13, 14, LastEon];

    /// <summary>
    /// Each entry takes one thing away from the evening player. How much later he then reaches the
    /// last eon tells what that thing is worth.
    /// </summary>
    private static readonly (Difference Difference, string Name)[] Worths =
    [
        (Difference.NoSpecies, "species"),
        (Difference.NoSkills, "skills"),
        (Difference.NoTrophies, "trophies"),
        (Difference.NoExtraLevels, "extra levels"),
        (Difference.NoPotions, "potions"),
    ];

    /// <param name="args">None, or what one of the processes plays.</param>
    public static async Task RunAsync(string[] args)
    {
        if (args is ["first"])
        {
            // The parent parses the last line of the output, so nothing may be printed after this.
            Console.WriteLine(JsonConvert.SerializeObject(FirstBigBang.Play()));
        }
        else if (args is [var habit, var difference])
        {
            // The query is lazy: the serializer asks for one diary at a time, so each game is
            // played and disposed before the next one seeds the dice and begins. Playing them side
            // by side would mix their static state.
            Console.WriteLine(JsonConvert.SerializeObject(Patience.All.SelectMany(static patience => Seeds, (patience, seed) =>
            {
                // Which gift comes is luck, and a day more or less may hang on it.
                Luck.Seed(seed);
                using var game = new SixtyDays(Array.Find(Habit.All, one => one.Name == habit)!, Enum.Parse<Difference>(difference), patience);
                return game.Play(LastDay);
            })));
        }
        else
        {
            await PlayAllAsync();
        }
    }

    private static async Task PlayAllAsync()
    {
        var watch = Stopwatch.StartNew();
        using var places = new SemaphoreSlim(Environment.ProcessorCount);
        // From here on all players are started without being awaited; the semaphore lets only as
        // many run as there are processors. The awaits further down merely collect results, in the
        // order of the table.
        var first = InProcessAsync<FirstBigBang>(places, "first");
        var players = Habit.All.ToDictionary(static habit => habit.Name, habit => PlayAsync(habit.Name, Difference.None));
        var poorer = Worths.ToDictionary(static worth => worth.Name, worth => PlayAsync(Habit.Evening.Name, worth.Difference));
        var greedy = Habit.All.ToDictionary(static habit => habit.Name, habit => PlayAsync(habit.Name, Difference.AllOffers));
        var inGuild = PlayAsync(Habit.Evening.Name, Difference.InGuild);
        var inMine = PlayAsync(Habit.Evening.Name, Difference.InMine);
        var inEvents = PlayAsync(Habit.Evening.Name, Difference.InEvents);
        var bounds = new Bounds();

        Console.WriteLine("Day on which an eon is first reached (average over five ways to choose the moment of a big bang)\n");
        var eons = string.Concat(ShownEons.Select(static eon => $"{eon,6}"));
        Console.WriteLine($"{"eon",-10}{eons}   with all offers   big bangs   quests a day   visits with 3 decisions   without life to buy");
        foreach (var (name, playing) in players)
        {
            var diaries = await playing;
            var offered = await greedy[name];
            var (last, sooner) = (DayOf(diaries, LastEon), DayOf(offered, LastEon));
            // Visits of all diaries are pooled before dividing, so a diary with many visits weighs
            // more: 90 of 100 and 5 of 10 give 95 of 110, about 86 %, not the 70 % that averaging
            // the two shares would give.
            var full = diaries.Sum(static diary => diary.FullVisits) / (double)diaries.Sum(static diary => diary.Visits);
            var idle = diaries.Sum(static diary => diary.VisitsWithoutLifeToBuy) / (double)diaries.Sum(static diary => diary.Visits);
            var days = string.Concat(ShownEons.Select(eon => $"{DayOf(diaries, eon),6:0.0}"));
            var bigBangs = diaries.Average(static diary => diary.BigBangs);
            var quests = diaries.Average(static diary => diary.Quests.Claimed / (double)Diary.Days);
            Console.WriteLine($"{name,-10}{days}{sooner,18:0.0}{bigBangs,12:0.0}{quests,15:0.0}{full,26:0 %}{idle,22:0 %}");
            // Looks at the single fastest game, with or without offers, not at the average. A game
            // that never arrives counts as day 100, which still lies within the upper bound.
            bounds.Check(
                $"{name}: the last eon, earliest day",
                diaries.Concat(offered).Min(static diary => diary.Eons.GetValueOrDefault(LastEon, LastDay)),
                20,
                LastDay);
            // Day 40 without offers and day 32 with them give 100 * (1 - 32 / 40) = 20. There is
            // no lower bound, so offers that gain nothing pass as well.
            bounds.Check($"{name}: sooner with all offers, %", 100 * (1 - (sooner / last)), double.NegativeInfinity, 25);
            bounds.Check($"{name}: no quest asks for anything new in the first 10 hours, seconds", diaries.Max(static diary => diary.Quests.SecondsWithoutNews), 0, 0);
            // Who only looks in saves in between.
            if (name != "marathon")
                bounds.Check($"{name}: no quest comes on in the first 10 hours, minutes", diaries.Max(static diary => diary.Quests.LongestStandstill) / 60, 0, 20);
            // His visit is a day, at whose begin less has gathered than there is to do until its end.
            bounds.Check($"{name}: visits with 3 decisions, %", 100 * full, name == "marathon" ? 80 : 90, 100);
            bounds.Check($"{name}: visits without new life to buy, %", 100 * idle, 0, 10);
        }

        // This task has already finished in the loop above; awaiting it again gives the same
        // diaries.
        var evening = await players[Habit.Evening.Name];
        // The plain evening player's average day, against which all gains below are measured.
        var day = DayOf(evening, LastEon);
        bounds.Check("evening: the last eon, day", day, 30, 45);
        var waits = (evening.Max(static diary => diary.LongestWaitInTenMinutes), evening.Max(static diary => diary.LongestWaitInTwoHours));
        bounds.Check("evening: nothing new and nothing to do in the first 10 minutes, seconds", waits.Item1, 0, 45);
        bounds.Check("evening: nothing new and nothing to do in the first 2 hours, seconds", waits.Item2, 0, 240);
        foreach (var (name, playing) in poorer)
            bounds.Check($"evening: sooner by {name}, %", 100 * (1 - (day / DayOf(await playing, LastEon))), 10, 50);
        // Here the fraction is the other way round than in the loop above. There the plain player
        // is the quicker one, as the other lacks something; here the one in a guild is, as he has
        // something more.
        bounds.Check("evening: sooner in a guild, %", 100 * (1 - (DayOf(await inGuild, LastEon) / day)), 5, 35);
        bounds.Check("evening: the last eon in a guild, earliest day", (await inGuild).Min(static diary => diary.Eons.GetValueOrDefault(LastEon, LastDay)), 20, LastDay);
        bounds.Check("evening: sooner by mine and soul, %", 100 * (1 - (DayOf(await inMine, LastEon) / day)), 5, 25);
        bounds.Check("evening: sooner by events, %", 100 * (1 - (DayOf(await inEvents, LastEon) / day)), 5, 25);
        var bang = await first;
        // Infinity when no length of the first run pays, which fails the upper bound.
        bounds.Check("the first big bang pays after so many hours of play", bang.HoursUntilItPays, 1.5, 4);
        var worth = bang.Worth.OrderBy(static eon => eon.Key).Select(static eon => eon.Value).ToArray();
        // The smallest factor between neighbouring eons, beginning with the fourth value over the
        // third. Values of 1, 2, 10, 15 and 30 give 1.5 and 2, so 1.5 is checked. With fewer than
        // four values there is no factor, and the 0 put in its place fails the check.
        var growth = worth.Skip(3).Zip(worth.Skip(2), static (next, last) => next / last).DefaultIfEmpty(0).Min();
        bounds.Check("each further eon multiplies its experience by at least", growth, 1.2, 10);
        bounds.Print();
        // Only the players without any difference count here, and a single diary that has seen an
        // eon is enough.
        var met = (await Task.WhenAll(players.Values)).SelectMany(static diaries => diaries).SelectMany(static diary => diary.Eons.Keys).ToHashSet();
        // Looks through eons 2 to LastEon. FirstOrDefault gives 0 when all were met, which the
        // pattern rejects. An unmet eon is only reported and does not by itself fail the run.
        if (Enumerable.Range(2, LastEon - 1).FirstOrDefault(eon => !met.Contains(eon)) is > 0 and var unmet)
            Console.WriteLine($"\nNo player reaches eon {unmet}. See what it costs and asks for, in content/data/ages.json.");
        Console.WriteLine($"\nplayed in {watch.Elapsed.TotalSeconds:0} s");
        // Program returns this value as the exit code of the process.
        Environment.ExitCode = bounds.AreKept ? 0 : 1;

        Task<List<Diary>> PlayAsync(string habit, Difference difference) => InProcessAsync<List<Diary>>(places, habit, difference.ToString());
    }

    /// <summary>Who never gets there counts with the last day.</summary>
    private static double DayOf(List<Diary> diaries, int eon) => diaries.Average(diary => diary.Eons.GetValueOrDefault(eon, LastDay));

    /// <summary>The game keeps its state in statics, so each player needs a process of his own.</summary>
    private static async Task<T> InProcessAsync<T>(SemaphoreSlim places, params string[] args)
    {
        // Waits outside the try, so that a place is given back only if it was taken.
        await places.WaitAsync();
        try
        {
            var start = new ProcessStartInfo("dotnet", [typeof(BalanceRun).Assembly.Location, "balance", .. args]) { RedirectStandardOutput = true };
            using var process = Process.Start(start)!;
            // The output is read to its end before waiting for the exit; a child that fills the
            // pipe would otherwise block, and both would wait forever.
            var lines = (await process.StandardOutput.ReadToEndAsync()).Split('\n', StringSplitOptions.RemoveEmptyEntries);
            await process.WaitForExitAsync();
            // Earlier lines, such as messages of the game, are ignored. Any exit code but 0
            // throws, and the exception comes out where the player is awaited.
            return process.ExitCode == 0
                ? JsonConvert.DeserializeObject<T>(lines[^1])!
                : throw new InvalidOperationException($"The player {string.Join(' ', args)} gave up.");
        }
        finally
        {
            places.Release();
        }
    }

    private sealed class Bounds
    {
        private readonly List<string> _lines = [];

        public bool AreKept { get; private set; } = true;

        /// <summary>
        /// Both ends are allowed values. NaN fails, since it compares false with either.
        /// </summary>
        public void Check(string what, double value, double least, double most)
        {
            var isKept = value >= least && value <= most;
            // Once false it stays false, whatever later checks find.
            AreKept &= isKept;
            var allowed = double.IsInfinity(least) ? $"at most {most}" : $"{least} to {most}";
            _lines.Add(string.Create(CultureInfo.InvariantCulture, $"{(isKept ? "  " : "! ")}{what,-82}{value,8:0.0}   {allowed}"));
        }

        public void Print()
        {
            Console.WriteLine($"\n  {"Bounds",-82}{"is",8}   may be\n{string.Join('\n', _lines)}");
            if (!AreKept)
                Console.WriteLine("\nThe lines with a ! are out of their bounds.");
        }
    }
}
