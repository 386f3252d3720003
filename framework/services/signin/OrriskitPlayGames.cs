using Engine;

namespace OrrisKit;

/// <summary>The games service of phones. There is none here, so nobody is ever signed in to it.</summary>
public static class OrriskitPlayGames
{
    public static bool IsInitialized => false;

    public static bool IsLoggedIn => false;

    public static AccountCredential? GetCredential() => null;

    public static void Login(Action<bool>? onFinish, bool withInitialization)
    {
        Log.Error("Play games platform is not initialized");
        if (onFinish != null)
            MainThread.Post(() => onFinish(false));
    }
}
