namespace TarvelLogic;

/// <summary>All quests of the game.</summary>
public sealed class Quests(List<QuestModel>? models, bool dontWarnAboutMissingData) : DataObject<List<QuestModel>>(models, dontWarnAboutMissingData)
{
    private readonly Dictionary<int, Quest> _quests = [];
    private readonly List<Quest> _questsList = [];
    private readonly List<Quest> _goldenQuests = [];

    /// <summary>The golden quests that somebody waits for.</summary>
    public List<Quest> ActiveGoldenQuests => _goldenQuests.FindAll(static quest => quest.IsAbleToBeDisplayed);

    public Quest? GetById(int id) => _quests.GetValueOrDefault(id);

    /// <summary>In the order of their ids.</summary>
    public List<Quest> GetAll() => [.. _questsList];

    /// <summary>What the player can do or claim now, in the order in which it is shown.</summary>
    public List<Quest> GetQuests()
    {
        var quests = _questsList.FindAll(static quest => quest.IsAbleToBeDisplayed);
        quests.Sort();
        return quests;
    }

    public List<Quest> GetAvailable() => GetQuests();

    /// <summary>A quest that the game doesn't have is never done.</summary>
    public bool AreDone(List<int> ids) => ids.TrueForAll(id => GetById(id)?.IsDone == true);

    public bool AreClaimed(List<int> ids) => ids.TrueForAll(id => GetById(id)?.IsClaimed == true);

    /// <summary>Whether a big bang would take a reward away.</summary>
    public bool AreAnyQuestsToClaim() => _questsList.Exists(static quest => quest.EndsWithRun && quest.IsAbleToBeClaimed);

    public int CountQuestsToClaim()
    {
        var count = 0;
        foreach (var quest in _questsList)
            count += quest.IsAbleToBeClaimed ? 1 : 0;
        return count;
    }

    /// <summary>Gems for claiming all at once, however many there are.</summary>
    public static long GetPriceOfClaimAll() => GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.PRICE_FOR_QUESTS_CLAIM_ALL);

    /// <returns>False when nothing was claimed; nothing is paid then.</returns>
    public bool ClaimAll()
    {
        var price = GetPriceOfClaimAll();
        if (!GameManager.Pocket.Premium.IsEnoughWithAlert(price))
            return false;
        var ready = GetQuests().FindAll(static quest => quest.IsAbleToBeClaimed);
        if (ready.Count == 0)
            return false;
        var sum = new Reward();
        foreach (var quest in ready)
        {
            GameManager.Iteration.ClaimedQuests?.Add(quest.Id);
            if (quest.IsGolden)
                (GameManager.Player.ClaimedGoldenQuests ??= []).Add(quest.Id);
            GameManager.Player.QuestFinished();
            sum.SumReward(quest.Reward);
        }

        GameManager.Pocket.Premium.Spend(price);
        sum.Claim(false, 1, false);
        GameManager.SaveSoon();
        EventManager.OnQuestsStateChanged.Invoke();
        return true;
    }

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        _quests.Clear();
        _questsList.Clear();
        _goldenQuests.Clear();
        foreach (var quest in (Data ?? []).Select(static model => new Quest(model)).OrderBy(static quest => quest.Id))
        {
            _quests[quest.Id] = quest;
            _questsList.Add(quest);
            if (quest.IsGolden)
                _goldenQuests.Add(quest);
        }
    }
}
