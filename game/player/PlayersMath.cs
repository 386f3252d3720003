using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>Turns experience into a level and back, for the player and for everybody whose experience is known.</summary>
public static class PlayersMath
{
    private static List<ulong>? Thresholds => GameManager.ConfigOrNone?.LevelThresholds;

    public static int GetCurrentLevel(double exp) => Climb(exp).Level;

    /// <summary>0 at the top, where nothing more is needed.</summary>
    public static double GetExpOnCurrentLevel(double exp) => Math.Floor(Climb(exp).Left);

    public static ulong GetExpNeededForNextLevel(double exp) => Climb(exp).Needed;

    public static bool IsMaxLevelReached(double exp)
    {
        var all = 0UL;
        foreach (var threshold in Thresholds ?? [])
            all += threshold;
        return exp >= all;
    }

    public static float GetCurrentProgress(double exp)
    {
        var (_, left, needed) = Climb(exp);
        return needed == 0 ? 0 : (float)Math.Floor(left) / needed;
    }

    private static (int Level, double Left, ulong Needed) Climb(double exp) => LevelRule.Climb(exp, Thresholds);
}
