namespace TarvelLogic;

public sealed class Leaderboards
{
    /// <summary>Tells the server how far the player has come. It answers with the levels past the table that his Watts brought.</summary>
    public void ReportExperience(double watts)
    {
        if (!GameManager.Backend.IsLoggedIn)
            return;
        var modifier = GameManager.Items.GetExtraExperienceModifier() + GameManager.Skills.GetModifier(SkillType.ExtraExpModifier);
        new ReportScoreRequest("experience", GameManager.Player.Experience, modifier, watts, null).Send();
    }
}

public sealed class GuildLeaderboards;
