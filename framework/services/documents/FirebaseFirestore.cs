using Engine;

namespace OrrisKit;

/// <summary>
/// The way to the document database. Every path of a user begins with the chosen server. Reading and writing never fail the
/// caller: a failure is logged and answered with false or none. Only transactions pass theirs on.
/// </summary>
public sealed class FirebaseFirestore(MobileAndEditorFirebase hub)
{
    private const string Service = "The document database";
    private const double LongestTransaction = 3 * Patience.Seconds;

    private string? _serverId;

    public IDocumentDatabase? Firestore { get; private set; }

    /// <summary>As the value of a field it becomes the time at which the database writes.</summary>
    public object Timestamp => DocumentFields.ServerTime;

    public CollectionReference Servers => Collection("Servers");

    public DocumentReference Server => Servers.Document(ServerId);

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

    public CollectionReference UsersCollections => Server.Collection("Users");

    /// <summary>None while nobody is signed in.</summary>
    public DocumentReference? MyUser => hub.Auth is { IsLoggedIn: true, User.UserId: { } userId } ? UserRef(userId) : null;

    public CollectionReference? MyDocuments => MyUser?.Collection("UserDocuments");

    private IDocumentDatabase Database => Firestore ?? throw new InvalidOperationException("There is no document database.");

    public DocumentReference UserRef(string userId) => UsersCollections.Document(userId);

    public void SetupServer(string serverId) => ServerId = serverId;

    /// <summary>A database with settings is never to keep documents on the device besides.</summary>
    public void Initialize(IFirestoreConfig? firestoreConfig)
    {
        Firestore = hub.Application?.Documents;
        if (firestoreConfig == null || Firestore is not IConfigurableDocumentDatabase database)
            return;
        var host = firestoreConfig.Host is { Length: > 0 } named ? named : null;
        database.Configure(host, isPersistenceEnabled: false, firestoreConfig.IsSslEnabled);
    }

    public CollectionReference Collection(string path) => new(path);

    public DocumentReference Document(string path) => new(path);

    /// <summary>Sets fields of an existing document.</summary>
    public async Task<bool> UpdateDoc(DocumentReference? doc, IReadOnlyDictionary<string, object?> data)
    {
        try
        {
            var batch = Batch();
            batch.Update(doc ?? throw NoDocument(), data);
            await batch.CommitAsync().Within(Patience.Seconds, Service);
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"Unable to update Doc Id{Describe(doc)} because of reason: {exception.Message}");
            return false;
        }
    }

    public async void UpdateDoc(DocumentReference? doc, IReadOnlyDictionary<string, object?> data, Action<bool>? onFinish)
    {
        var result = await UpdateDoc(doc, data);
        onFinish?.Invoke(result);
    }

    /// <param name="option">Without one the document's other fields stay.</param>
    public async Task<bool> SetDoc<T>(DocumentReference? doc, T data, SetOptions? option = null)
        where T : notnull
    {
        try
        {
            var batch = Batch();
            batch.Set(doc ?? throw NoDocument(), data, option);
            await batch.CommitAsync().Within(Patience.Seconds, Service);
            Log.Info($"Succesfull set : {Describe(doc)}.");
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception($"Unable to set Doc Id{Describe(doc)} because of reason: {exception}");
            return false;
        }
    }

    public async void SetDoc<T>(DocumentReference? doc, T data, Action<bool>? onFinish, SetOptions? option = null)
        where T : notnull
    {
        var result = await SetDoc(doc, data, option);
        if (onFinish != null)
            MainThread.Post(() => onFinish(result));
    }

    public async Task<T?> GetDoc<T>(DocumentReference? doc, bool warnOnMissing)
        where T : class =>
        (await GetDocWithSnapshot<T>(doc, warnOnMissing)).Data;

    public async void GetDoc<T>(DocumentReference? doc, Action<T?> onFinish)
        where T : class
    {
        var record = await GetDoc<T>(doc, warnOnMissing: true);
        MainThread.Post(() => onFinish(record));
    }

    /// <summary>A missing document has a snapshot all the same, a failed reading has none.</summary>
    public async Task<GetDocResult<T>> GetDocWithSnapshot<T>(DocumentReference? doc, bool warnOnMissing)
        where T : class
    {
        try
        {
            var snapshot = await Database.GetAsync(doc ?? throw NoDocument()).Within(Patience.Seconds, Service);
            if (snapshot.Fields is { } fields)
                return new(DocumentFields.To<T>(fields), snapshot);
            if (warnOnMissing)
                Log.Warning("Snapshot desnot exist " + Describe(doc));
            return new(null, snapshot);
        }
        catch (Exception exception)
        {
            Log.Exception($"Can't get firebase doc {Describe(doc)}, exception {exception}");
            return default;
        }
    }

    /// <summary>Fails when the document doesn't fit the record.</summary>
    public T? GetDocFromSnapshot<T>(DocumentSnapshot snap, bool warnOnMissing)
        where T : class
    {
        if (snap.Fields is { } fields)
            return DocumentFields.To<T>(fields);
        if (warnOnMissing)
            Log.Error("Snapshot desnot exist");
        return null;
    }

    /// <summary>Takes place when the caller commits it.</summary>
    public WriteBatch Batch() => new(Database);

    public Task Transation(Func<DocumentTransaction, Task> callback) => Transaction(callback);

    public Task<T> Transation<T>(Func<DocumentTransaction, Task<T>> callback) =>
        DocumentTransaction.RunAsync(Database, callback).Within(LongestTransaction, Service);

    public Task Transaction(Func<DocumentTransaction, Task> task) => Transation(async transaction =>
    {
        await task(transaction);
        return true;
    });

    private static InvalidOperationException NoDocument() => new("There is no such document.");

    /// <summary>Documents are often named after their user, whom the log must not tell.</summary>
    internal static string Describe(DocumentReference? doc)
    {
        var parts = doc?.Path.Split('/') ?? [""];
        // Names of collections and documents take turns; those of the collections and the servers are no secret.
        for (var i = 1; i < parts.Length; i += 2)
            parts[i] = parts[i - 1] == "Servers" ? parts[i] : Masked.UserId(parts[i]);
        return $"({parts[^1]}) at {string.Join('/', parts)}";
    }

    public readonly record struct GetDocResult<T>(T? Data, DocumentSnapshot? DocSnapshot)
        where T : class;
}
