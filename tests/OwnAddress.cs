using System.Net;
using System.Net.Sockets;

/// <summary>Where others reach this machine.</summary>
internal static class OwnAddress
{
    /// <summary>The inner address where nobody does, or where the machine doesn't know its own name.</summary>
    public static IPAddress InNetwork { get; } = Find() ?? IPAddress.Loopback;

    private static IPAddress? Find()
    {
        try
        {
            return Array.Find(Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork), static own => !IPAddress.IsLoopback(own));
        }
        catch (SocketException)
        {
            return null;
        }
    }
}
