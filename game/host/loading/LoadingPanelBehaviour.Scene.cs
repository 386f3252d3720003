using System.Collections;
using System.Diagnostics;

namespace Tarvello;

/// <summary>The steps that make all screens, and ask a new player what he has to be asked.</summary>
public sealed partial class LoadingPanelBehaviour
{
    private const double LongestSignIn = 30;

    /// <summary>So much of a frame goes to making screens: there are many, and a frame for each would keep the player waiting.</summary>
    private const double MillisecondsInAFrame = 12;

    private static readonly Stopwatch InFrame = new();

    private static long _frame;

    private static IEnumerator TryLogInToGPGS()
    {
        var start = Timer.Timestamp();
        var isFinished = false;
        GameCenter.Instance.Initialize(() => isFinished = true);
        while (!isFinished && Math.Abs(Timer.Timestamp() - start) <= LongestSignIn)
            yield return null;
        Log.Info($"Player is logged in is checked if is able: {isFinished} is logged in: {GameCenter.Instance.IsLoggedIn}");
        yield return null;
    }

    /// <summary>A start has no time for screens that nobody may open today.</summary>
    private IEnumerator PreparePopups()
    {
        foreach (var popup in _popupsToPrepare)
        {
            if (popup.ListensUnseen)
                Screens.Make(popup, _uuiRoot);
            else
                GameMaster.PopupManager.RegisterUnmade(popup.Type, () => Screens.Make(popup, _uuiRoot));
        }

        yield break;
    }

    private IEnumerator LoadTemplate(TemplateToLoad toLoad)
    {
        Screens.Make(toLoad, _uuiRoot);
        if (IsFrameSpent())
            yield return null;
    }

    private static bool IsFrameSpent()
    {
        if (_frame != Time.Frame)
        {
            _frame = Time.Frame;
            InFrame.Restart();
        }

        return InFrame.Elapsed.TotalMilliseconds > MillisecondsInAFrame;
    }

    /// <summary>Everything stands still until the player has answered.</summary>
    private static IEnumerator ShowPrivacyIfNeed()
    {
        yield return UntilCalledBack(GdprAgeGateAndPrivacyPopupBehaviour.TryDisplay);
    }

    private static IEnumerator InitializeMaxSdk()
    {
        yield return UntilCalledBack(static onFinish => GameMaster.MaxSdkAdsManager!.Initialize(onFinish));
    }
}
