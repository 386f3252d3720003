using System.Collections;
using System.Diagnostics;
using OrrisKit.PopupSystem;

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

    private IEnumerator LoadSoulOfTheGodRendererBehaviour()
    {
        if (_soulOfTheGodRendererBehaviour is { } template)
            Scenes.Keep(template());
        yield return null;
    }

    private IEnumerator SpawnPopup(PopupToLoad toLoad)
    {
        if (toLoad.Template is not { } template)
        {
            Log.Warning($"{toLoad.Type} Popup is null");
            yield break;
        }

        var screen = template();
        if (screen.IsActiveSelf)
        {
            Log.Warning($"{toLoad.Type} ({screen.Name}) is active on start! Please deactivate it by default to make sure no errors occur on the very first start of the game!");
            screen.SetActive(false);
        }

        var popup = screen.Get<Popup>() ?? throw new InvalidOperationException($"The screen '{screen.Name}' has no {nameof(Popup)}, so it can't be shown as {toLoad.Type}.");
        _uuiRoot.Add(screen);
        popup.SetPopupType(toLoad.Type);
        screen.Get<ISpawnCallbackReceiver>()?.OnSpawned();
        GameMaster.PopupManager.RegisterPopup(popup, toLoad.Type);
        if (IsFrameSpent())
            yield return null;
    }

    private IEnumerator LoadTemplate(TemplateToLoad toLoad)
    {
        if (toLoad.Template?.Invoke() is not { } made)
        {
            Log.Warning("A part of the interface has no template.");
            yield break;
        }

        _uuiRoot.Add(made);
        if (made.Get<Canvas>() is { } canvas)
        {
            canvas.OverridesSorting = true;
            canvas.Order = toLoad.Depth;
        }

        made.Get<ISpawnCallbackReceiver>()?.OnSpawned();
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
