namespace OrrisKit;

/// <summary>The way to the crash reporter: breadcrumbs and reports of failures that did not end the game.</summary>
public sealed class FirebaseCrashlytics
{
    public static void Log(string msg) { }

    public static void LogException(Exception exception) { }
}
