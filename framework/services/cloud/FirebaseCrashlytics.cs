namespace OrrisKit;

/// <summary>The way to the crash reporter: breadcrumbs and reports of failures that did not end the game.</summary>
public sealed class FirebaseCrashlytics
{
    public void Log(string msg) { }

    public void LogException(Exception exception) { }
}
