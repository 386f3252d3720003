namespace Tarvello;

/// <summary>Quests and achievements.</summary>
internal sealed class QuestsFeature : Feature
{
    private Beat _achievements = new(0.2);

    public override void Load(ScriptableObjectConfigsManager authored)
    {
        GameManager.Quests.Refresh(authored.QuestsAndAchievements.Quests);
        GameManager.Achievements.Refresh(authored.QuestsAndAchievements.Achievements);
    }

    public override void Tick(double now)
    {
        if (_achievements.IsDue(now))
            GameManager.Achievements.Update();
    }
}
