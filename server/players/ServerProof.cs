using System.Security.Cryptography;

namespace Tarvello.Server;

/// <summary>
/// A server is the one with this database, not the one at this address: games know it again when it moves, and give nobody else there
/// what opens their accounts. Its key also lies beside the database: a server that has lost its data, or goes on from a copy that is
/// older than the key, would else be a stranger to all who have an account there.
/// </summary>
internal sealed class ServerProof : IFeature
{
    private const int LongestQuestion = 64;

    public IEnumerable<SchemaStep> Schema => [new("server proof 1", "create table server_key (key blob not null)")];

    /// <summary>Games ask before each connection, and many may share a network.</summary>
    public void Map(Api api) => api.Get("server", Prove, Access.OpenReader, eachMinute: 3000);

    private static Reply Prove(Call call)
    {
        var question = call.Fields.Text("question", LongestQuestion);
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var file = Path.Combine(Path.GetDirectoryName(call.Connection.DataSource)!, "identity.key");
        if (call.Connection.Value<byte[]>("select key from server_key") is { } known)
        {
            key.ImportPkcs8PrivateKey(known, out _);
        }
        else
        {
            call.BeginWriting();
            Read(key, file);
            call.Connection.Run("insert into server_key values ($1)", key.ExportPkcs8PrivateKey());
        }

        if (!File.Exists(file))
            Keep(key, file);

        var proof = new ServerProofModel { Key = key.ExportSubjectPublicKeyInfo(), Address = call.Caller.ReachedAt, Asker = call.Caller.ComesFrom };
        proof.Signature = key.SignData(proof.Signed(question), HashAlgorithmName.SHA256);
        if (call.Caller.Certificate is { } certificate)
            proof.CertificateSignature = key.SignData(ServerProofModel.SignedCertificate(question, certificate.GetCertHashString(HashAlgorithmName.SHA256)), HashAlgorithmName.SHA256);
        return Reply.Of(proof);
    }

    private static void Read(ECDsa key, string file)
    {
        try
        {
            if (File.Exists(file))
                key.ImportPkcs8PrivateKey(File.ReadAllBytes(file), out _);
        }
        catch (CryptographicException)
        {
            // A crash has left half of it, and nobody has seen the other half.
            File.Delete(file);
        }
    }

    private static void Keep(ECDsa key, string file)
    {
        try
        {
            File.WriteAllBytes(file, key.ExportPkcs8PrivateKey());
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // It is a second place. Nobody is turned away because a disk is full.
        }
    }
}
