namespace Tarvello;

/// <summary>Short messages that vanish by themselves.</summary>
public static class AlertManager
{
    public static void Show(string tag, params object?[] args) => ShowUntranslated(GameManager.Language.Get(tag, args));

    public static void ShowUntranslated(string msg) => Log.Info("Alert: " + msg);
}
