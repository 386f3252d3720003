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

    public void LogException(Exception exception)
    {
        if (IsReporting)
            PlatformServices.Current.CrashReporter.Report(Masked.Text(exception.Message), exception.StackTrace);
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
