using System.Globalization;
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>What the player has achieved, and what it was when his day began. The server shows both to everybody who looks at him.</summary>
public sealed class PlayerStatistics
{
    internal const string LAST_STATS_SAVE_KEY = "player_statistics_last_stats";

    /// <summary>A first snapshot is empty and holds for the rest of its day.</summary>
    private const double AfterMidnight = 60;

    private Stats? _lastStats;

    /// <summary>By the device's clock, as each snapshot: so they agree, however wrong it is.</summary>
    private static double Today => OnceADay.BeginOf(Timer.Timestamp());

    public Stats GetCurrentStats()
    {
        var player = GameManager.Player;
        return new Stats
        {
            Timestamp = Timer.Timestamp(),
            IncomePerSeconds = player.BiggestIncomePerSecond,
            EarnedWatts = player.TotalEarnedWatts,
            EarnedGems = player.TotalEarnedGems,
            Exp = Math.Floor(player.Experience),
            Achievements = player.UnlockedAchievements?.Count ?? 0,
            Quests = player.FinishedQuests,
            Studies = player.NumberOfResearches,
            Crafts = player.NumberOfCrafts,
            Prestiges = player.NumberOfDoneBigBangs,
            Enhances = player.NumberOfEnhances,
            NumberOfAvatars = (uint)GameManager.Items.GetAvatars().Count(static avatar => avatar.IsAvatarUnlocked()),
            NumberOfTrophies = (uint)GameManager.Items.GetTrophies().Count(static trophy => trophy.IsTrophyUnlocked()),
            NumberOfGiftsSended = player.NumberOfGiftsSended,
            NumberOfBlessingsGiven = player.NumberOfBlessingsGiven,
            NumberOfGuildPartyMilestonesClaimed = player.NumberOfGuildPartyMilestonesClaimed,
            NumberOfGuildDonations = player.NumberOfGuildDonations,
        };
    }

    /// <summary>The first snapshot of the day.</summary>
    public Stats GetOldStats()
    {
        if (_lastStats == null && GameManager.PlayerData.Load(LAST_STATS_SAVE_KEY, "") is { Length: > 0 } text)
            _lastStats = GetStatsFromString(text);
        if (_lastStats == null)
            Keep(new Stats { Timestamp = Today + AfterMidnight });
        return _lastStats!;
    }

    public void SaveCurrentStatsAsLastStats() => Keep(GetCurrentStats());

    public static Stats? GetStatsFromString(string json)
    {
        var stats = GameMaster.Serializer.Deserialize<Stats>(json);
        if (stats == null)
            Log.Warning("Couldn't deserialize stats from given json");
        return stats;
    }

    /// <summary>Keeps a new snapshot when a day begins, and when the clock was set back from the day of the last one.</summary>
    public void Update()
    {
        if (OnceADay.BeginOf(GetOldStats().Timestamp) != Today)
            SaveCurrentStatsAsLastStats();
    }

    private void Keep(Stats stats)
    {
        _lastStats = stats;
        GameManager.PlayerData.Save(GameMaster.Serializer.Serialize(stats, false), LAST_STATS_SAVE_KEY);
    }

    public sealed class Stats
    {
        public const string BIGGER_FORMAT = "<color={0}>+{1}</color>";
        public const string EQUALS = "0";
        public const string SMALLER_FORMAT = "<color={0}>-{1}</color>";

        private const double Nothing = 0.0005;

        public double Timestamp { get; set; }
        public double IncomePerSeconds { get; set; }
        public double EarnedWatts { get; set; }
        public double EarnedGems { get; set; }
        public double Exp { get; set; }
        public int Achievements { get; set; }
        public uint Quests { get; set; }
        public ulong Studies { get; set; }
        public uint Crafts { get; set; }
        public uint Prestiges { get; set; }
        public uint Enhances { get; set; }
        public uint NumberOfAvatars { get; set; }
        public uint NumberOfTrophies { get; set; }
        public uint NumberOfGiftsSended { get; set; }
        public uint NumberOfBlessingsGiven { get; set; }
        public uint NumberOfGuildPartyMilestonesClaimed { get; set; }
        public uint NumberOfGuildDonations { get; set; }

        /// <summary>In the order in which they are shown: the key of each label, its value, and whether it is written like a currency.</summary>
        private IEnumerable<(string Key, double Value, bool IsCurrency)> All =>
        [
            ("STAT_BIGGEST_INCOME_PER_SECOND", IncomePerSeconds, true),
            ("STAT_EARNED_WATTS", EarnedWatts, true),
            ("STAT_EARNED_PREMIUM", EarnedGems, false),
            ("STAT_EXP", Exp, false),
            ("STAT_COMPLETED_ACHIEVEMENTS", Achievements, false),
            ("STAT_COMPLETED_QUESTS", Quests, false),
            ("STAT_COMPLETED_STUDIES", Studies, false),
            ("STAT_COMPLETED_CRAFTS", Crafts, false),
            ("STAT_COMPLETED_PRESTIGES", Prestiges, false),
            ("STAT_COMPLETED_ENHANCES", Enhances, false),
            ("STAT_AVATARS", NumberOfAvatars, false),
            ("STAT_TROPHIES", NumberOfTrophies, false),
            ("STAT_GIFTS", NumberOfGiftsSended, false),
            ("STAT_BLESS", NumberOfBlessingsGiven, false),
            ("STAT_PARTY_MILESTONES", NumberOfGuildPartyMilestonesClaimed, false),
            ("STAT_GUILD_DONATIONS", NumberOfGuildDonations, false),
        ];

        /// <summary>The key of each label and the text beside it. Earned gems are written like a currency here, and only here.</summary>
        public Dictionary<string, string> GetStatsDictionary() => GetStatsDictionary(this, 1);

        /// <summary>The same on the way here from another snapshot.</summary>
        /// <param name="share">Of the way.</param>
        internal Dictionary<string, string> GetStatsDictionary(Stats from, double share) => All.Zip(from.All).ToDictionary(
            static pair => pair.First.Key,
            pair =>
            {
                var ((key, to, isCurrency), start) = (pair.First, pair.Second.Value);
                var value = share >= 1 ? to : start + ((to - start) * share);
                return isCurrency || key == "STAT_EARNED_PREMIUM" ? StringFormat.FormatCurrency(value) : StringFormat.Grouped(Math.Round(value, MidpointRounding.ToEven));
            });

        /// <summary>What has changed since another snapshot; none counts as one of zeros.</summary>
        public Dictionary<string, string> GetDifference(Stats? other, string biggerCol, string smallerCol) => All.Zip((other ?? new Stats()).All).ToDictionary(
            static pair => pair.First.Key,
            pair => GetFormattedDifference(pair.First.Value, pair.Second.Value, biggerCol, smallerCol, pair.First.IsCurrency));

        public static string GetFormattedDifference(double newVal, double oldVal, string biggerCol, string smallerCol, bool formatCurrency)
        {
            var difference = newVal - oldVal;
            var size = Math.Abs(difference);
            if (size < Nothing)
                return EQUALS;
            // It stands on a leaf, which has no room for more digits.
            var number = formatCurrency || size >= 1e6 ? StringFormat.FormatCurrency(size) : StringFormat.Grouped(Math.Round(size));
            return difference > 0
                ? string.Format(CultureInfo.InvariantCulture, BIGGER_FORMAT, biggerCol, number)
                : string.Format(CultureInfo.InvariantCulture, SMALLER_FORMAT, smallerCol, number);
        }
    }
}
