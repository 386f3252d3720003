using System.Diagnostics;

namespace OrrisKit;

/// <summary>The way to the crash reporter: breadcrumbs, and reports of failures that did not end the game.</summary>
public sealed class FirebaseCrashlytics(MobileAndEditorFirebase hub)
{
    private bool IsReporting => hub.IsSafeToUse && !GameMaster.Device.IsEditor();

    public void Log(string msg)
    {
        if (IsReporting)
            PlatformServices.Current.CrashReporter.Log(Masked.Text(msg));
    }

    /// <summary>A failure that was never thrown is reported with the way to here.</summary>
    public void LogException(Exception exception)
    {
        if (IsReporting)
            LogAtOnce(exception);
    }

    /// <summary>For what ends the game, or fails before the services are ready: there may be no later.</summary>
    public void LogAtOnce(Exception exception)
    {
        if (!GameMaster.Device.IsEditor())
            PlatformServices.Current.CrashReporter.Report(Masked.Text(exception.Message), exception.StackTrace ?? new StackTrace(1).ToString());
    }

    public void SetUserId(string id)
    {
        if (IsReporting)
            PlatformServices.Current.CrashReporter.SetUserId(Masked.UserId(id));
    }

    public void SetCustomKey(string key, string value)
    {
        if (IsReporting)
            PlatformServices.Current.CrashReporter.SetCustomKey(key, value);
    }
}
