namespace OrrisKit;

/// <summary>The way to the document database. Every path of a user begins with the chosen server.</summary>
public sealed class FirebaseFirestore(MobileAndEditorFirebase hub)
{
    private string? _serverId;

    public IDocumentDatabase? Firestore { get; private set; }

    public string ServerId
    {
        get => string.IsNullOrEmpty(_serverId)
            ? throw new InvalidOperationException("Please provide chosen server id, before using any firestore function.")
            : _serverId;
        set
        {
            _serverId = value;
            Log.Info("Selected server of id : " + value);
        }
    }

    public void SetupServer(string serverId) => ServerId = serverId;

    public void Initialize(IFirestoreConfig? firestoreConfig) => Firestore = hub.Application?.Documents;

    public CollectionReference Collection(string path) => new(path);

    public DocumentReference Document(string path) => new(path);

    /// <summary>False, with a line in the log, when the write fails.</summary>
    public async Task<bool> SetDoc<T>(DocumentReference? doc, T data)
        where T : notnull
    {
        try
        {
            if (doc == null || Firestore == null)
                throw new InvalidOperationException("There is no such document or no database.");
            await Firestore.MergeAsync(doc, data);
            Log.Info($"Succesfull set : {Describe(doc)}.");
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception($"Unable to set Doc Id{Describe(doc)} because of reason: {exception}");
            return false;
        }
    }

    /// <summary>Documents are often named after their user, whom the log must not tell.</summary>
    private static string Describe(DocumentReference? doc) =>
        doc == null ? "() at " : $"({Masked.UserId(doc.Id)}) at {doc.Path[..^doc.Id.Length]}{Masked.UserId(doc.Id)}";
}
