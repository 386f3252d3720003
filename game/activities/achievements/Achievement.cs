namespace TarvelLogic;

public sealed class Achievement(AchievementModel? model) : DataObject<AchievementModel>(model)
{
    public int Id => Data.Id;

    /// <summary>Its name at the platform's games service.</summary>
    public string AchievementId => Data.AchievementID;

    public bool IsDone => GameManager.Player.IsAchievementUnlocked(Id);

    public bool IsClaimed => GameManager.Player.ClaimedAchievements?.Contains(Id) ?? false;

    public string GetTranslatedName() => GameManager.Language.Get(Data.Name);
}
