namespace OrrisKit;

/// <summary>The one door for analytics events and user properties.</summary>
public sealed class OrriskitAnalytics
{
    public static bool IsFirstOpen() => true;

    public void SendEvent(string name) { }

    public void SendEvent(string eventName, params Parameter[] param) { }

    public void SetupUserSpecifics() { }

    public void SetUserProperty(string propertyName, string property) { }
}
