/*
 * Serves what the game asks about the guild's daily party: what goes in, who has given how much,
 * what is claimed and whether the player may throw something in now. The state itself lives in
 * Save, which the server fills; this class turns its models into objects on first use and keeps
 * them. Two events drop those copies: a change of plan clears them all, a refreshed party only the
 * leaderboard. Scores and limits are not stored but summed from the log lines, with the points and
 * rests taken from GuildPartyRule.
 */
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>The party that a guild cooks for together: once a day, for an hour, into one pot.</summary>
public sealed partial class GuildParty
{
    /// <summary>Less than a point is nothing.</summary>
    private const double Something = 0.9;

    private readonly Listening _listening = new();
    private GuildPartyConfigModel? _config;
    private List<GuildPartyIngredient>? _ingredients;
    private List<GuildPartyMilestone>? _milestones;
    private List<RankingReward>? _rankingRewards;
    private List<UserScore>? _leaderboard;

    public GuildParty()
    {
        _listening.Add(EventManager.GuildPartyChanged, ClearCache);
        _listening.Add(EventManager.OnGuildPartyRefreshed, ClearLeaderboard);
    }

    /// <summary>
    /// Built without data, which the second argument keeps from being warned about;
    /// PartyFeature.Load fills it from the remote configuration.
    /// </summary>
    public NewGuildPartyMilestones GuildMilestones { get; } = new(null, true);

    public NewGuildPartySave Save { get; } = new();

    public int Season => Save.Season;

    public int Id => Save.PartyId;

    /// <summary>
    /// Read once and then kept: ClearCache leaves it alone, as it comes from the remote
    /// configuration and not from the day's plan.
    /// </summary>
    public GuildPartyConfigModel Config => _config ??= RemoteRecords.Read<GuildPartyConfigModel>(FirebaseRemoteDefaultConfig.GUILD_PARTY_CONFIG);

    /// <summary>None before the server has planned anything.</summary>
    public List<GuildPartyIngredient>? Ingredients => _ingredients ??= Save.Config?.Ingredients.ConvertAll(static model => new GuildPartyIngredient(model));

    /// <summary>
    /// While there is no plan this stays null and is tried again at the next read, so an early
    /// question does no harm.
    /// </summary>
    public List<GuildPartyMilestone>? Milestones => _milestones ??= Save.Config?.Milestones.ConvertAll(static model => new GuildPartyMilestone(model));

    public List<RankingReward> RankingRewards => _rankingRewards ??= Config.RankingRewards.ConvertAll(static model => new RankingReward(model));

    /// <summary>
    /// This is the live list, which Save empties and refills when claims arrive. Copy it to keep a
    /// state.
    /// </summary>
    public List<int> UserClaims => Save.Claims;

    public List<UserScore> Leaderboard => _leaderboard ??= Rank();

    /// <summary>It stays so until midnight.</summary>
    public bool IsOpened => Save.IsOpened;

    /// <summary>One can still throw something in.</summary>
    public bool IsActive => Save.SecondsLeft > 0;

    public bool IsAnyIngredientInsertedByUser => User is { } user && GetScoreForGuildMember(user.UserId) > Something;

    public double GuildPartyScore => Save.Score;

    public double TotalScore => Save.TotalScore;

    public int SecondsLeftTillFinish => Save.SecondsLeft;

    public int SecondsLeftToNextDay => Timer.DailyResetSecondsLeft(true);

    /// <summary>
    /// Falls below 0 once less than SecondsTooLate is left of the day.
    /// </summary>
    public int SecondsLeftTillOpeningIsPossible => SecondsLeftToNextDay - GuildPartyRule.SecondsTooLate;

    /// <summary>The player has boosted the current party, and not only that of the same day on another server.</summary>
    public bool IsBoosted => GameManager.PlayerOrNone is { } player && player.BoostedParties?.Contains(Id) == true
        && (player.PartyBoosts is not { } last || (last.TryGetValue(Account, out var party) && party == Id) || !last.ContainsValue(Id));

    /// <summary>Each device may know the server by another address, but the account there has begun at one moment.</summary>
    private static long Account => (long)(User?.CreatedAt ?? 0);

    private static User? User => GameManager.Backend.LoggedInUser;

    /// <summary>
    /// Both records are needed. The list says that this number was boosted, the dictionary on which
    /// account. If 27 was boosted on account A alone, account B finds 27 under another key and
    /// counts as not boosted.
    /// </summary>
    public void BoostParty()
    {
        (GameManager.Player.BoostedParties ??= []).Add(Id);
        (GameManager.Player.PartyBoosts ??= [])[Account] = Id;
    }

    public void ClearCache() => (_ingredients, _milestones, _rankingRewards, _leaderboard) = (null, null, null, null);

    public void ClearLeaderboard() => _leaderboard = null;

    /// <summary>
    /// Null has two meanings: the item is not in today's plan, or there is no plan yet, and only
    /// the latter is logged.
    /// </summary>
    public GuildPartyIngredient? GetIngredientById(int itemId)
    {
        if (Ingredients is { } ingredients)
            return ingredients.Find(ingredient => ingredient.ItemId == itemId);
        Log.Error("ingredients are null");
        return null;
    }

    /// <summary>
    /// Goes through the whole guild log at each call and values every line by today's plan.
    /// </summary>
    public double GetScoreForGuildMember(string memberId) => Save.Log.Where(line => line.UserId == memberId).Sum(GetPoints);

    public bool IsMilestoneClaimed(int id) => Save.Claims.Contains(id);

    public double GetSumOfInsertedAmount(int itemId) => Save.UserLog.Where(line => line.ItemId == itemId).Sum(static line => line.Amount);

    /// <summary>
    /// Find takes the first match, which is the latest only because Save sorts its log after each
    /// addition.
    /// </summary>
    public GuildPartyLogLine? GetLastInsertedIngredientOfTheUserById(int itemId) => Save.UserLog.Find(line => line.ItemId == itemId);

    /// <summary>
    /// Callers that hold the ingredient pass it to spare the search. Without a known ingredient or
    /// an earlier insertion there is nothing to wait for, hence 0.
    /// </summary>
    public int GetCooldownLeftForIngredient(int itemId, GuildPartyIngredient? ingredient) =>
        (ingredient ?? GetIngredientById(itemId)) is { } known && GetLastInsertedIngredientOfTheUserById(itemId) is { } last
            ? Timer.GetSecondsLeft(GuildPartyRule.EndOfRest(known.Data, last.Data), true)
            : 0;

    /// <summary>
    /// The whole length of the last rest, cut to full seconds: 5 items at 1.5 seconds each give 7.
    /// GetCooldownProgress divides what is left by it.
    /// </summary>
    public int GetCooldownForInsertedIngredient(int itemId, GuildPartyIngredient? ingredient) =>
        (ingredient ?? GetIngredientById(itemId)) is { } known && GetLastInsertedIngredientOfTheUserById(itemId) is { } last ? (int)(last.Amount * known.CooldownPerItem) : 0;

    public bool IsAbleToInsertIngredient(int itemId, double amount)
    {
        if (User == null || GetIngredientById(itemId) is not { } ingredient)
            return false;
        // Exactly the maximum is still allowed. The rest is checked only after the amount, so too
        // large an amount brings the alert even while the ingredient rests.
        if (amount <= ingredient.MaxToInsert)
            return GetCooldownLeftForIngredient(itemId, ingredient) == 0;
        AlertManager.ShowUntranslated("Maximum insert amount is reached");
        return false;
    }

    /// <summary>Today's ingredients that the player has, with all he owns of each.</summary>
    public List<Item> GetAllPossibleItemsToInsertFromInventory() =>
    [
        .. (Ingredients ?? []).Select(static ingredient => (ingredient.ItemId, Amount: ingredient.Item?.GetOwnedAmount() ?? 0))
            .Where(static owned => owned.Amount >= 1).Select(static owned => Item.Create(owned.Amount, owned.ItemId)).OfType<Item>(),
    ];

    /// <summary>
    /// The boost is that of the line, not of the player now. An ingredient outside today's plan is
    /// worth 0.
    /// </summary>
    private double GetPoints(GuildPartyLogLine line) => GetIngredientById(line.ItemId)?.GetPointsForAmount(line.Amount, line.IsBoosted) ?? 0;

    /// <summary>
    /// Starts from the present members, so lines of somebody who has left the guild do not show,
    /// nor do members without points.
    /// </summary>
    private List<UserScore> Rank()
    {
        var scores = new List<UserScore>();
        foreach (var member in GameManager.Backend.Guilds.MyGuild?.Members ?? [])
        {
            if (GetScoreForGuildMember(member.UserId) is > 0 and var score)
            {
                scores.Add(new UserScore(new UserScoreModel
                {
                    UserId = member.UserId, Avatar = member.Avatar, Experience = member.Experience, NickName = member.Data.NickName, Score = Math.Floor(score),
                }));
            }
        }

        scores.Sort();
        // Ranks follow the sorted places, so they must come after Sort; equal scores still get
        // different ranks.
        foreach (var (index, score) in scores.Index())
            score.Rank = index + 1;
        return scores;
    }
}
