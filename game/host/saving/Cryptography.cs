/*
 * Defines the pair of calls that turn a text into its stored form and back, with an implementation
 * that returns both unchanged.
 */
namespace TarvelLogic
{
    public interface ICrypto
    {
        string Decompress(string compressed);

        string Compress(string decompressed);
    }
}

namespace Tarvello
{
    /// <summary>Saves are kept as plain text.</summary>
    public sealed class Cryptography : ICrypto
    {
        public string Decompress(string compressed) => compressed;

        public string Compress(string decompressed) => decompressed;
    }
}
