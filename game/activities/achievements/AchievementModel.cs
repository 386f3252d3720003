namespace Tarvello;

/// <summary>What authors say of an achievement. Its id is never 0.</summary>
public sealed class AchievementModel : QuestModel
{
    /// <summary>Its name at the platform's games service.</summary>
    public string AchievementID { get; set; } = "";

    /// <summary>One step of three; the next one shows itself by its own rule.</summary>
    public bool IsChained { get; set; }

    /// <summary>The step, from 1 to 3.</summary>
    public int StarsNumber { get; set; }
}
