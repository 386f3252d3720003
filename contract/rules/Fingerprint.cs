using System.Security.Cryptography;
using System.Text;

namespace Tarvello.Contract;

/// <summary>Stands for a secret, such as a device's identifier, and opens nothing.</summary>
public static class Fingerprint
{
    public static string Of(string secret) => secret == "" ? "" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <summary>By this the games service knows the player of a device.</summary>
    /// <param name="device">Its fingerprint.</param>
    public static string OfPlayer(string device) => Of("player of " + device)[..32];
}
