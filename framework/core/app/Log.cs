using Engine;

namespace OrrisKit;

/// <summary>
/// The one log of the game. Every level but Debug leaves a trace in the crash reporter, in every build, so no message may
/// carry tokens, replies or personal data; the local log is written in development builds only.
/// </summary>
public static class Log
{
    public static bool Enabled => GameMaster.Device.IsDevelopment();

    public static void Debug(string? message)
    {
        if (Enabled)
            EngineLog.Info("DEBUG: " + message);
    }

    public static void Info(string? message)
    {
        GameMaster.Crashlytics?.Log("Info: " + message);
        if (Enabled)
            EngineLog.Info(message ?? "");
    }

    public static void Warning(string? message)
    {
        GameMaster.Crashlytics?.Log("Warning: " + message);
        if (Enabled)
            EngineLog.Warning(message ?? "");
    }

    public static void Error(string? message, bool forceSend = false)
    {
        GameMaster.Crashlytics?.LogException(new OrrisKitException("Error: " + message));
        if (Enabled)
            EngineLog.Error(message ?? "");
    }

    public static void Exception(string? message, bool forceSend = false)
    {
        GameMaster.Crashlytics?.LogException(new OrrisKitException("Exception: " + message));
        if (Enabled)
            EngineLog.Error("Exception: " + message);
    }
}
