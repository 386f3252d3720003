using System.Security.Cryptography;
using System.Text;

namespace OrrisKit;

/// <summary>What the game's server learns of this device. It opens the player's account, so it is worth as much as a password.</summary>
public static class ServerDevice
{
    /// <summary>
    /// Another one for each server, from which the device's own identifier can't be found again: who runs one server can't log in
    /// as his visitors on the next. A server on this very machine is the player's own and knows the identifier itself.
    /// </summary>
    public static string IdFor(Uri server) => IdFor(server, GameMaster.Device.GetDeviceUniqueIdentifier());

    internal static string IdFor(Uri server, string device) =>
        server.IsLoopback ? device : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{device} {server.Authority}")));
}
