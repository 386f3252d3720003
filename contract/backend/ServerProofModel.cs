namespace Tarvello;

/// <summary>How a server shows who it is, whatever its address.</summary>
public sealed class ServerProofModel
{
    /// <summary>The server's public key.</summary>
    public byte[] Key { get; set; } = [];

    /// <summary>Where the question arrived, as the server sees it. Who only passes on another one's proof stands elsewhere.</summary>
    public string Address { get; set; } = "";

    /// <summary>From where it came. Two networks at home may use the same addresses, but nobody in one can call from the other.</summary>
    public string Asker { get; set; } = "";

    /// <summary>Made with the private key, of <see cref="Signed"/>.</summary>
    public byte[] Signature { get; set; } = [];

    /// <summary>Made with the same key, of <see cref="SignedCertificate"/>. Empty where nothing is encrypted, and from older servers.</summary>
    public byte[] CertificateSignature { get; set; } = [];

    /// <summary>What is signed: with a text of the asker's own, so that nobody can show an old proof.</summary>
    public byte[] Signed(string question) => System.Text.Encoding.UTF8.GetBytes($"Tarvello server\n{question}\n{Address}\n{Asker}");

    /// <summary>Who only passes on another one's proof can't show that one's certificate.</summary>
    /// <param name="certificate">The fingerprint of the one that the server has shown on this line.</param>
    public static byte[] SignedCertificate(string question, string certificate) => System.Text.Encoding.UTF8.GetBytes($"Tarvello certificate\n{question}\n{certificate}");
}
