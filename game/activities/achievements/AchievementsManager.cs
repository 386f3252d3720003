namespace TarvelLogic;

/// <summary>All achievements of the game.</summary>
public sealed class AchievementsManager(List<AchievementModel>? models, bool dontWarnAboutMissingData)
    : DataObject<List<AchievementModel>>(models, dontWarnAboutMissingData)
{
    private readonly Dictionary<int, Achievement> _achievements = [];
    private readonly List<Achievement> _achievementsList = [];

    /// <summary>In the authors' order.</summary>
    public IReadOnlyList<Achievement> GetAll() => _achievementsList;

    /// <summary>Those that are shown, in the order in which they are. A chain is one row: a step waits until the one before it is claimed.</summary>
    public List<Achievement> GetSorted()
    {
        var shown = _achievementsList.FindAll(static achievement =>
            achievement.IsAbleToBeDisplayed && (!achievement.IsChained || achievement.UnlockInfo.RequiredAchievements.TrueForAll(GameManager.Player.IsAchievementClaimed)));
        shown.Sort();
        return shown;
    }

    public Achievement? GetById(int id)
    {
        if (_achievements.TryGetValue(id, out var achievement))
            return achievement;
        Log.Error("Can't get achievement by id");
        return null;
    }

    /// <summary>Those that the game no longer has are not asked for.</summary>
    public bool AreDone(List<int> ids) => ids.TrueForAll(id => GetById(id)?.IsDone != false);

    /// <summary>Keeps what the player has reached, whether he looks or not.</summary>
    public void Update()
    {
        foreach (var achievement in _achievementsList)
        {
            if (!GameManager.Player.IsAchievementUnlocked(achievement.Id) && achievement.IsDone)
                GameManager.Player.UnlockAchievement(achievement.Id);
        }
    }

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        _achievements.Clear();
        _achievementsList.Clear();
        foreach (var model in Data ?? [])
        {
            var achievement = new Achievement(model);
            _achievements[achievement.Id] = achievement;
            _achievementsList.Add(achievement);
        }
    }
}
