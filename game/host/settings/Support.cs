using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>Begins a letter to those who run the game, with what they need to know. The player sends it himself.</summary>
public sealed class Support
{
    private const string Subject = "[VANTOR][{0}]";

    public void ShowMail() => Open("Write a message here.....\n\n\nDO NOT REMOVE INFORMATION BELOW------------------------------------------------------\n"
        + $"\nGame: VANTOR Nickname: {GameManager.Settings.CurrentNickname} \nUserId: {GameManager.Settings.UserId}" + GetDeviceInfo()
        + $"\nGameCenterId: {GameManager.Social?.GetGameCenterId()}");

    /// <param name="placement">Where in the game help is needed.</param>
    public void ContactSupport(string placement, params ReadOnlySpan<string?> placementArguments)
    {
        var body = new StringBuilder();
        body.AppendLine("Write a message here.....\n\n\n!! --- DO NOT REMOVE INFORMATION BELOW --- !!");
        body.AppendLine("Placement: " + placement);
        if (placementArguments.Length > 0)
            body.AppendLine("Placement Arguments:");
        foreach (var argument in placementArguments)
        {
            if (!string.IsNullOrEmpty(argument))
                body.AppendLine(argument);
        }

        body.AppendLine($"\nGame: VANTOR\n Nickname: {GameManager.Settings.CurrentNickname ?? "Nickname not set"}\nUserId: {GameManager.Settings.UserId}" + GetDeviceInfo());
        Open(body.ToString());
    }

    /// <summary>The device's identifier opens the account, so only its fingerprint travels in a letter: the server knows the device by the same.</summary>
    private static string GetDeviceInfo() =>
        $"\nSystemLanguage: {CultureInfo.InstalledUICulture.EnglishName} \nPlatform: {RuntimeInformation.RuntimeIdentifier}\nDeviceName: {Environment.MachineName}"
        + $"\nDeviceModel: {RuntimeInformation.OSDescription}\nMemorySize: {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20}"
        + $"\nDeviceId: {Fingerprint.Of(Request.DeviceId)}\nAppVersion: {ApplicationInfo.Version}";

    private static void Open(string body)
    {
        var address = GameMaster.Firebase.Config.GetStringValue(FirebaseRemoteDefaultConfig.SUPPORT_CONTACT_ADRESS);
        var subject = string.Format(null, Subject, GameManager.Settings.CurrentNickname);
        WebLinks.Open($"mailto:{address}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");
    }
}
