using Newtonsoft.Json.Linq;

namespace OrrisKit;

/// <summary>How a record is written into a document that is there already.</summary>
public sealed class SetOptions
{
    private SetOptions()
    {
    }

    /// <summary>Fields that the record doesn't have stay.</summary>
    public static SetOptions MergeAll { get; } = new();

    public static SetOptions Overwrite { get; } = new();
}

/// <summary>Writes that take place together or not at all.</summary>
public class WriteBatch(IDocumentDatabase database)
{
    private protected readonly List<DocumentWrite> Writes = [];

    private protected IDocumentDatabase Database => database;

    public void Set<T>(DocumentReference document, T data, SetOptions? option = null)
        where T : notnull =>
        Writes.Add(new(document, option == SetOptions.Overwrite ? DocumentWriteKind.Overwrite : DocumentWriteKind.Merge, DocumentFields.From(data)));

    /// <summary>The document has to exist.</summary>
    public void Update(DocumentReference document, IReadOnlyDictionary<string, object?> data) =>
        Writes.Add(new(document, DocumentWriteKind.Update, DocumentFields.From(data)));

    public void Delete(DocumentReference document) => Writes.Add(new(document, DocumentWriteKind.Delete, new JObject()));

    public Task CommitAsync() => database.CommitAsync(Writes, []);
}

/// <summary>A batch that also reads. When someone else writes to what it has read, it is tried again from the beginning.</summary>
public sealed class DocumentTransaction : WriteBatch
{
    private const int MostAttempts = 5;

    private readonly List<DocumentSnapshot> _read = [];

    private DocumentTransaction(IDocumentDatabase database)
        : base(database)
    {
    }

    public async Task<DocumentSnapshot> GetSnapshotAsync(DocumentReference document)
    {
        var snapshot = await Database.GetAsync(document);
        _read.Add(snapshot);
        return snapshot;
    }

    internal static async Task<T> RunAsync<T>(IDocumentDatabase database, Func<DocumentTransaction, Task<T>> callback)
    {
        for (var attempt = 1; ; attempt++)
        {
            var transaction = new DocumentTransaction(database);
            var result = await callback(transaction);
            try
            {
                await database.CommitAsync(transaction.Writes, transaction._read);
                return result;
            }
            catch (DocumentException exception) when (exception.Error == DocumentError.Conflict && attempt < MostAttempts)
            {
                // The next attempt reads what the other one wrote.
            }
        }
    }
}
