namespace Tarvello;

public static class AchievementsExtensions
{
    /// <summary>Only a claimed achievement is reported.</summary>
    public static async void Report(this Achievement achievement, Action<bool> result)
    {
        if (!achievement.IsClaimed)
        {
            result(false);
            return;
        }

        var isReported = false;
        try
        {
            var report = PlatformServices.Current.GameService.ReportAchievementAsync(achievement.AchievementId, 100);
            PlatformServices.Current.HostedAnalytics.LogEvent("unlock_achievement", [new Parameter("achievement_id", achievement.Id)]);
            isReported = await report;
        }
        catch (Exception exception)
        {
            Log.Warning($"An achievement could not be reported: {exception.Message}");
        }

        result(isReported);
    }
}
