namespace Tarvello;

/// <summary>Draws the breaks and hints that stand in for advertising. They belong to no scene.</summary>
internal static class AdViews
{
    public static void Install()
    {
        if (PlatformServices.Current.Ads is not LocalAds ads)
            return;
        ads.IntermissionStarted += static intermission => Scenes.Keep(IntermissionCard.Create(intermission));
    }

    /// <summary>The back key belongs to a break while one is shown.</summary>
    public static bool TryLeaveBreak()
    {
        if (PlatformServices.Current.Ads is not LocalAds { Intermission: { } intermission })
            return false;
        intermission.Close();
        return true;
    }
}
