using System.Text;

namespace OrrisKit;

/// <summary>Where a document lies: names of collections and documents by turns, separated by "/".</summary>
public sealed record DocumentReference(string Path)
{
    public string Id => Path[(Path.LastIndexOf('/') + 1)..];

    public CollectionReference Collection(string name) => new($"{Path}/{name}");
}

public sealed record CollectionReference(string Path)
{
    private const int MostBytes = 1500;

    /// <summary>Ids come from players and servers: one with a "/" would lead to another place, so it is none.</summary>
    public static bool IsValidId(string? id) =>
        !string.IsNullOrWhiteSpace(id) && id is not ("." or "..") && !id.Contains('/') && Encoding.UTF8.GetByteCount(id) <= MostBytes;

    /// <exception cref="ArgumentException">No document can have this id.</exception>
    public DocumentReference Document(string id) =>
        IsValidId(id) ? new($"{Path}/{id}") : throw new ArgumentException($"\"{Masked.Text(id)}\" can't be the id of a document in {Path}.");

    public bool Contains(DocumentReference document) =>
        document.Path.Length > Path.Length + 1 && document.Path.StartsWith(Path, StringComparison.Ordinal) && document.Path.LastIndexOf('/') == Path.Length;
}
