namespace OrrisKit;

/// <summary>Documents in collections, each under a path of names separated by "/".</summary>
public interface IDocumentDatabase
{
    /// <summary>Writes the record's fields and leaves the document's others as they are.</summary>
    Task MergeAsync(DocumentReference document, object data);
}

public sealed record DocumentReference(string Path)
{
    public string Id => Path[(Path.LastIndexOf('/') + 1)..];
}

public sealed record CollectionReference(string Path)
{
    public DocumentReference Document(string id) => new($"{Path}/{id}");
}

/// <summary>Settings of the document database; without any it keeps its own.</summary>
public interface IFirestoreConfig
{
    bool IsPersistenceEnabled { get; }

    bool IsSslEnabled { get; }

    string Host { get; }
}
