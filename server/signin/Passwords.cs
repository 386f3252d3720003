using System.Globalization;
using System.Security.Cryptography;

namespace Tarvello.Server;

/// <summary>Keeps passwords so that whoever reads the database has to work long for each: a slow fingerprint, with a salt of its own.</summary>
internal static class Passwords
{
    public const int Shortest = 6;
    public const int Longest = 200;

    private const int Rounds = 210_000;
    private const int SaltBytes = 16;
    private const int Bytes = 32;

    /// <summary>Whoever names an address that nobody has waits as long as for a wrong password.</summary>
    private static readonly string Nobodys = Keep(Identity.NewSecret());

    /// <summary>Takes a tenth of a second: not to be done while others wait.</summary>
    public static string Keep(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return string.Create(CultureInfo.InvariantCulture, $"{Rounds}.{Convert.ToHexStringLower(salt)}.{Convert.ToHexStringLower(Derive(password, salt, Rounds))}");
    }

    /// <summary>The same. The rounds stand beside each, so that there can be more of them one day.</summary>
    public static bool Fits(string password, string? kept)
    {
        var parts = (kept is { Length: > 0 } ? kept : Nobodys).Split('.');
        var derived = Derive(password, Convert.FromHexString(parts[1]), int.Parse(parts[0], CultureInfo.InvariantCulture));
        return CryptographicOperations.FixedTimeEquals(derived, Convert.FromHexString(parts[2])) && kept is { Length: > 0 };
    }

    private static byte[] Derive(string password, byte[] salt, int rounds) => Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, Bytes);
}
