namespace TarvelLogic;

public sealed class Quests(List<QuestModel>? models, bool dontWarnAboutMissingData) : DataObject<List<QuestModel>>(models, dontWarnAboutMissingData)
{
    public Quest? GetById(int id) => null;

    public bool AreAnyQuestsToClaim() => false;

    public bool AreDone(List<int> ids) => ids.TrueForAll(id => GetById(id)?.IsDone == true);

    public bool AreClaimed(List<int> ids) => ids.TrueForAll(id => GetById(id)?.IsClaimed == true);
}

public sealed class Quest(QuestModel? model) : DataObject<QuestModel>(model)
{
    public bool IsDone => false;

    public bool IsClaimed => GameManager.Iteration.Data?.ClaimedQuests?.Contains(Data.Id) == true;

    /// <summary>Key of its name.</summary>
    public string Name => "";
}
