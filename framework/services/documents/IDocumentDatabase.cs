using Newtonsoft.Json.Linq;

namespace OrrisKit;

/// <summary>
/// Documents in collections. Its calls fail with a <see cref="DocumentException"/>; listeners are called on the main thread, on a
/// later frame.
/// </summary>
public interface IDocumentDatabase
{
    /// <summary>Also for a missing document.</summary>
    Task<DocumentSnapshot> GetAsync(DocumentReference document);

    /// <summary>Writes all or nothing, and only while the documents that were read before are still the same.</summary>
    Task CommitAsync(IReadOnlyCollection<DocumentWrite> writes, IReadOnlyCollection<DocumentSnapshot> read);

    /// <summary>Tells the present state, then every change, until the result is disposed.</summary>
    IDisposable Listen(DocumentReference document, Action<DocumentSnapshot> onChanged);

    /// <summary>Tells all documents as added first.</summary>
    IDisposable Listen(CollectionReference collection, Action<QuerySnapshot> onChanged);
}

/// <summary>A document as it was at one moment.</summary>
/// <param name="Fields">None for a missing document.</param>
/// <param name="Version">Another one after each write.</param>
public sealed record DocumentSnapshot(DocumentReference Reference, JObject? Fields, long Version)
{
    public string Id => Reference.Id;

    public bool Exists => Fields != null;
}

public enum DocumentChangeKind
{
    Added,
    Modified,
    Removed,
}

/// <param name="Document">After the change; of a removed one only the reference is left.</param>
public sealed record DocumentChange(DocumentChangeKind Kind, DocumentSnapshot Document);

public sealed record QuerySnapshot(IReadOnlyList<DocumentChange> Changes);

public enum DocumentWriteKind
{
    /// <summary>Leaves the document's other fields as they are.</summary>
    Merge,

    Overwrite,

    /// <summary>Sets whole fields of a document that has to exist.</summary>
    Update,

    Delete,
}

public sealed record DocumentWrite(DocumentReference Document, DocumentWriteKind Kind, JObject Fields);

public enum DocumentError
{
    Unavailable,
    NotFound,

    /// <summary>Someone else wrote meanwhile.</summary>
    Conflict,
}

public sealed class DocumentException(DocumentError error, string message) : Exception(message)
{
    public DocumentError Error => error;
}

/// <summary>Settings of the document database; without any it keeps its own.</summary>
public interface IFirestoreConfig
{
    bool IsPersistenceEnabled { get; }

    bool IsSslEnabled { get; }

    string Host { get; }
}

/// <summary>A database on a server of its own takes these; the one on this device has nothing to set.</summary>
public interface IConfigurableDocumentDatabase : IDocumentDatabase
{
    /// <param name="host">None keeps the usual one.</param>
    void Configure(string? host, bool isPersistenceEnabled, bool isSslEnabled);
}
