using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace OrrisKit;

/// <summary>Keeps players out of logs and crash reports: only a development build shows who they are.</summary>
internal static partial class Masked
{
    /// <summary>The same player gets the same mark, so that reports can be put together; nobody can be found by it.</summary>
    public static string UserId(string? userId)
    {
        if (string.IsNullOrEmpty(userId) || GameMaster.Device.IsDevelopment())
            return userId ?? "";
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(userId)))[..8];
    }

    /// <summary>Names this device to outsiders. Its real identifier opens the player's account and stays between him and the game's server.</summary>
    public static string DeviceId() =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes("analytics/" + GameMaster.Device.GetDeviceUniqueIdentifier())))[..32];

    public static string Text(string? text)
    {
        if (text == null || !(text.Contains('@') || text.Contains("%40")) || GameMaster.Device.IsDevelopment())
            return text ?? "";
        return EmailAddress().Replace(text, "(e-mail)");
    }

    [GeneratedRegex(@"[^\s@<>""'=:;,()]+(@|%40)[^\s@<>""'&;,()]+\.[^\s@<>""'&;,()]+")]
    private static partial Regex EmailAddress();
}
