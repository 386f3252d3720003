/*
 * Builds the sample scenes for the ranking popups. Each sample gives SampleGame.Show the popup's
 * type, an action that prepares the game, and mostly a function for the popup's parameter. Prepare
 * logs the player in and puts a SampleServer to use whose answer comes from the functions given to
 * it. Ranking, Scores and Guilds make the models for those answers, numbering the places in the
 * order of the rows they get.
 */
namespace Tarvello;

/// <summary>The rankings as they are on most days, with nobody in them, and as full as they get.</summary>
internal static class RankingSamples
{
    /// <summary>
    /// Scores gives this id to whoever is called Mossy, the name that Prepare logs in with; Full
    /// uses it for the row it adds.
    /// </summary>
    private const string Own = "5f2e9c41";

    /// <summary>
    /// Must stand from best to worst: Scores numbers the rows as they come and doesn't sort them.
    /// Score repeats experience because this ranking counts experience.
    /// </summary>
    private static readonly (string Name, int Avatar, double Experience, double Score)[] People =
    [
        ("Cometta", 231, 48_210_377, 48_210_377), ("Wolfram", 230, 41_006_912, 41_006_912), ("Bolt", 36, 37_554_020, 37_554_020),
        ("Rusty", 37, 33_870_146, 33_870_146), ("Miss Paws", 224, 31_299_508, 31_299_508),
        ("Mossy", 38, 28_114_960, 28_114_960), ("Zorb", 221, 27_983_333, 27_983_333), ("Hazel", 229, 21_000_000, 21_000_000), ("Tikta", 232, 17_450_020, 17_450_020),
    ];

    [Sample("ranking", After = 2)]
    public static SceneObject Typical() => Show(LeaderboardType.Experience, static () => Ranking("experience", People));

    [Sample("ranking empty", After = 1.5)]
    public static SceneObject Empty() => Show(LeaderboardType.Experience, static () => Ranking("experience", []));

    [Sample("ranking alone", After = 2)]
    public static SceneObject Alone() => Show(LeaderboardType.WeeklyExperience, static () => Ranking("experience_weekly", [("Mossy", 38, 900, 20)]));

    [Sample("ranking being counted", After = 1.5)]
    public static SceneObject Counting() => SampleGame.Show(PopAbleType.Leaderboard, static () =>
    {
        // Prepare only returns an action, hence the second pair of brackets. It puts a server of
        // its own to use, so the pondering one has to follow it.
        Prepare(null, null)();
        new SampleServer().Ponder("leaderboards/getLeaderboard").Use();
    }, static () => LeaderboardType.WeeklyExperience);

    /// <summary>
    /// The function is there but gives null, and there is none for guilds, so the server's answer
    /// is null rather than an empty ranking.
    /// </summary>
    [Sample("ranking failed", After = 1.5)]
    public static SceneObject Failed() => Show(LeaderboardType.Experience, static () => null);

    [Sample("ranking full", After = 2)]
    public static SceneObject Full() => Show(LeaderboardType.Mine, static () =>
    {
        // Scores fall evenly from 999e9 at place 0 to 900e9 at place 99, and avatars run from 200
        // to 229 and begin again. The first three have another long name than the rest.
        var ranking = Ranking("mine", [.. Enumerable.Range(0, 100).Select(static place =>
            (place < 3 ? "Hippopotamus" : "WWWWWWWWWWWW", 200 + (place % 30), 1e15, 999e9 - (place * 1e9)))]);
        // Added to the finished model, past Scores, which would have numbered it 101. So its rank
        // lies far beyond the count of rows.
        ranking.Ranking.Add(new UserScoreModel { UserId = Own, NickName = "Mossy", Avatar = 38, Experience = 40_000, Score = 3, Rank = 76_543 });
        return ranking;
    });

    [Sample("ranking in several scripts", After = 2)]
    public static SceneObject Scripts() => Show(LeaderboardType.Event, static () => Ranking("event",
        [.. "Ωκεανός|恐竜の友|דינוזאור|صديق|Привет|ดาวทะเล|<b>bold".Split('|')
            .Select(static (name, place) => (name, 226 + place, 1000.0, 900.0 - (place * 77)))]));

    /// <summary>
    /// A share of 1 makes each guild's score equal to its experience.
    /// </summary>
    [Sample("guild ranking", After = 2)]
    public static SceneObject Guilds() => SampleGame.Show(PopAbleType.GuildLeaderboard, Prepare(null, static () => Guilds("guild-experience", 1)),
        static () => GuildLeaderboardType.Experience);

    /// <summary>
    /// The score is 12 % of the experience, cut to a whole number: 768,410 gives 92,209.
    /// </summary>
    [Sample("season", After = 2)]
    public static SceneObject Season() => SampleGame.Show(PopAbleType.GuildLeaderboardParty, Prepare(null, static () => Guilds("guild-party", 0.12)));

    /// <summary>
    /// Unlike a null answer this is a ranking that arrived, only without guilds set in it.
    /// </summary>
    [Sample("season without cooks", After = 1.5)]
    public static SceneObject NoSeason() => SampleGame.Show(PopAbleType.GuildLeaderboardParty, Prepare(null, static () => new GuildLeaderboardModel { Type = "guild-party" }));

    /// <summary>
    /// Hands over the same rewards as the button in GuildPartyLeaderboardPopup does.
    /// </summary>
    [Sample("season's rewards", After = 2)]
    public static SceneObject Rewards() => SampleGame.Show(PopAbleType.RankingRewards, Prepare(null, null), static () => GameManager.Backend.GuildParty.RankingRewards);

    /// <summary>
    /// The scores go to the popup as its parameter, so the server is prepared with no ranking at
    /// all.
    /// </summary>
    [Sample("cooks", After = 2)]
    public static SceneObject Cooks() => SampleGame.Show(PopAbleType.UserScores, Prepare(null, null), static () => Scores(
    [
        ("Pebble", 39, 4e6, 5240), ("Bruna", 226, 3e7, 4115), ("Mossy", 38, 40_000, 3060), ("Tikta", 232, 8e6, 2480),
        ("Hazel", 229, 900_000, 1325), ("Rusty", 37, 850_000, 860), ("Glip", 221, 600_000, 390), ("Truffle", 233, 130_000, 10),
    ]));

    /// <summary>
    /// The last of the 40 still has a score above zero: 99,999 - 39 × 2222 = 13,341.
    /// </summary>
    [Sample("cooks full", After = 2)]
    public static SceneObject ManyCooks() => SampleGame.Show(PopAbleType.UserScores, Prepare(null, null),
        static () => Scores([.. Enumerable.Range(0, 40)
            .Select(static place => ("Hippopotamus", 200 + (place % 30), 1e153, 99_999.0 - (place * 2222)))]));

    private static SceneObject Show(LeaderboardType type, Func<LeaderboardModel?> ranking) => SampleGame.Show(PopAbleType.Leaderboard, Prepare(ranking, null), () => type);

    /// <summary>
    /// Nothing happens until the returned action runs. At most one of the two functions is given by
    /// the samples; with neither, the server answers null.
    /// </summary>
    private static Action Prepare(Func<LeaderboardModel?>? players, Func<GuildLeaderboardModel?>? guilds) => () =>
    {
        SampleRuns.Typical();
        SampleRuns.Reach(AgeType.Dewon, level: 27);
        SampleRuns.LogIn("Mossy");
        GameManager.Settings.CurrentAvatarId = 38;
        // Needs the login above, since there is no user before it. The id is that of the Night
        // Owls in Guilds, who are fourth and so stand in the list below the three blocks.
        GameManager.Backend.LoggedInUser!.Data.GuildId = "owls";
        new SampleServer().On("leaderboards/getLeaderboard", _ => (object?)players?.Invoke() ?? guilds?.Invoke()).Use();
    };

    /// <summary>
    /// The rows go through Scores to get ids and ranks, and are then taken apart into their models
    /// again, which is what a server's answer holds.
    /// </summary>
    private static LeaderboardModel Ranking(string type, (string Name, int Avatar, double Experience, double Score)[] people) =>
        new() { Type = type, Ranking = Scores(people).ConvertAll(static score => score.Data), NextRefreshTs = Timer.Timestamp() + 9678 };

    private static List<UserScore> Scores((string Name, int Avatar, double Experience, double Score)[] people) =>
        [.. people.Select(static (person, place) => new UserScore(new UserScoreModel
        {
            UserId = person.Name == "Mossy" ? Own : "p" + place, NickName = person.Name, Avatar = person.Avatar,
            Experience = person.Experience, Score = person.Score, Rank = place + 1,
        }))];

    /// <summary>
    /// Score is experience times share, and rank is the place in this array, so the rows must stay
    /// in falling order of experience.
    /// </summary>
    private static GuildLeaderboardModel Guilds(string type, double share)
    {
        (string Id, string Name, ulong Experience, int Members, int Ground, int Symbol, int Frame)[] guilds =
        [
            ("tidepool", "The Tidepool Club", 1_888_200, 22, 1, 3, 0), ("fire", "Slightly On Fire", 1_340_050, 12, 6, 9, 4),
            ("giants", "Giants of Mild Manners", 768_410, 19, 2, 0, 1), ("owls", "Night Owls", 531_900, 18, 5, 1, 3),
            ("furry", "Slow But Furry", 455_120, 21, 1, 5, 3), ("plankton", "Plankton United", 264_800, 24, 7, 6, 2),
            ("snail", "No Hurry", 181_070, 1, 4, 7, 0), ("bees", "Busy, Actually", 120_000, 7, 4, 4, 2),
        ];
        return new GuildLeaderboardModel
        {
            Type = type, NextRefreshTs = Timer.Timestamp() + 9678, Ranking = [.. guilds.Select((guild, place) => new GuildRankModel
            {
                GuildId = guild.Id, Guild = guild.Id, Name = guild.Name, Experience = guild.Experience, MembersCount = guild.Members,
                EmblBg = 501 + guild.Ground, FlagSymb = 511 + guild.Symbol, EmblFrame = 531 + guild.Frame,
                Rank = place + 1, Score = (ulong)(guild.Experience * share),
            })],
        };
    }
}
