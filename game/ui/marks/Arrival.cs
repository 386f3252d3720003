namespace Tarvello;

/// <summary>
/// When those come who wait over the world. The first time after the game has started it is a small show in which everybody has his
/// moment; after a screen they are simply back.
/// </summary>
internal static class Arrival
{
    private static readonly PerGame<double> Began = new(static () => double.NaN);

    /// <summary>The player sees his world, and nothing else.</summary>
    public static bool IsWorldFree =>
        GameManager.IsPlaying && !GameMaster.PopupManager.IsAnythingOpened() && GameMaster.SceneManager.GetCurrentGameScene() == null
        && !RewardPopupBehaviour.IsShowing && !Sunrise.IsShowing && !BigBangAnimator.IsCounting;

    /// <summary>Who has only just lit the first spark of life has other things to learn.</summary>
    public static bool KnowsTheFirstSteps => GameManager.PlayerOrNone is { NumberOfDoneBigBangs: > 0 } || GameManager.Ages.CurrentAge() > AgeType.Archean;

    /// <summary>Seconds since the show began; negative before.</summary>
    public static float Age
    {
        get
        {
            if (double.IsNaN(Began.Value))
            {
                if (!IsWorldFree)
                    return -1;
                Began.Value = Time.UnscaledNow;
            }

            return (float)(Time.UnscaledNow - Began.Value);
        }
    }
}
