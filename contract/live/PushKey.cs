using System.Security.Cryptography;

namespace Tarvello.Contract;

/// <summary>
/// Keys for new children of a list: unique without asking anybody, and sorted by the time they were made.
/// Two keys of one maker always keep their order, whatever his clock does.
/// </summary>
public static class PushKey
{
    private const string Digits = "0123456789abcdefghjkmnpqrstvwxyz";
    private const int Length = 26;

    private static readonly Lock Gate = new();
    private static UInt128 _last;

    public static string Next(DateTimeOffset now)
    {
        Span<byte> chance = stackalloc byte[10];
        RandomNumberGenerator.Fill(chance);
        var fresh = (UInt128)(ulong)now.ToUnixTimeMilliseconds();
        foreach (var part in chance)
            fresh = fresh << 8 | part;
        lock (Gate)
        {
            // The spare bit below keeps later keys of the same millisecond from running into the next one.
            var isLater = fresh >> 80 > _last >> 80;
            _last = isLater ? fresh & ~(UInt128.One << 79) : _last + 1;
            fresh = _last;
        }
        return Write(fresh);
    }

    /// <summary>No key of this moment or a later one comes before it.</summary>
    public static string FirstOf(DateTimeOffset time) => Write((UInt128)(ulong)time.ToUnixTimeMilliseconds() << 80);

    private static string Write(UInt128 key) => string.Create(Length, key, static (text, number) =>
    {
        for (var i = text.Length - 1; i >= 0; i--, number >>= 5)
            text[i] = Digits[(int)(uint)(number & 31)];
    });
}
