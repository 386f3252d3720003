/*
 * Starts the services around the game, as steps of the first start. Those whose service answers
 * later go through UntilCalledBack, which holds the load until the callback comes; Adjust,
 * messaging and translations are started without a callback. The order stands in
 * GetActionsPerformedOnlyOnFirstStart: Firebase's dependencies are checked before it is
 * initialized, and the anonymous login follows both.
 */
using System.Collections;

namespace Tarvello;

/// <summary>The steps that start the services around the game. A service that fails answers all the same, and the game goes on without it.</summary>
public sealed partial class LoadingPanelBehaviour
{
    private static IEnumerator InitializeAdjust()
    {
        yield return null;
        OrriskitAdjust.Initialize(AndroidAdjustConfiguration.token, AndroidAdjustConfiguration.events);
        Log.Debug("Adjust initialized");
        yield return null;
    }

    private static IEnumerator CheckDependencies()
    {
        yield return UntilCalledBack(GameMaster.Firebase.CheckDependencies);
        Log.Debug("CheckDependencies success");
    }

    private static IEnumerator InitializeFirebase()
    {
        GameMaster.Firebase.Firestore.SetupServer("Alpha");
        yield return UntilCalledBack(static onFinish => GameMaster.Firebase.Initialize(new FirebaseRemoteDefaultConfig(), onFinish, false));
        if (GameMaster.Firebase.IsSafeToUse)
            EngineLog.Info("InitializeFirebase: IsSafeToUse");
        else
            Log.Debug("IsInitialized: True");
    }

    private static IEnumerator AnonymousLogin()
    {
        yield return UntilCalledBack(static onFinish => GameMaster.Firebase.Auth.LoginAnonymously(_ => onFinish()));
        Log.Debug("AnonymousLogin success");
    }

    private static IEnumerator InitializeMessaging()
    {
        // The result is dropped, so the load goes on without knowing how this ends.
        _ = GameMaster.Firebase.Messaging.Initialize();
        yield return null;
        Log.Debug("Initialize messaging success");
    }

    private static IEnumerator InitializeTranslations()
    {
        Translations.Initialize(null);
        yield return null;
    }

    private static IEnumerator InitializeFacebook()
    {
        yield return UntilCalledBack(static onFinish => GameMaster.Facebook!.Initialize(onFinish));
        Log.Debug("InitializeFacebook");
    }

    /// <summary>
    /// Turns a call with a callback into a step: the callback sets a flag that is looked at once a
    /// frame. An answer given inside start costs no frame. No time limit applies, so start must
    /// call back after a failure too, or the load stands still.
    /// </summary>
    private static IEnumerator UntilCalledBack(Action<Action> start)
    {
        var isFinished = false;
        start(() => isFinished = true);
        while (!isFinished)
            yield return null;
    }
}
