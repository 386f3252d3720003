using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace OrrisKit;

/// <summary>Keeps the documents on this device, each under a key of its own.</summary>
public sealed class LocalDocuments : IDocumentDatabase
{
    private const string StoredKey = "documents";
    private const string TimeMark = "$time";

    private readonly Lock _gate = new();
    private readonly Dictionary<string, (JObject Fields, long Version)> _documents = [];
    private readonly List<Listener> _listeners = [];
    private bool _isLoaded;
    private long _lastVersion;

    public Task<DocumentSnapshot> GetAsync(DocumentReference document)
    {
        lock (_gate)
            return Task.FromResult(Get(document));
    }

    public Task CommitAsync(IReadOnlyCollection<DocumentWrite> writes, IReadOnlyCollection<DocumentSnapshot> read)
    {
        lock (_gate)
        {
            if (read.Any(snapshot => Get(snapshot.Reference).Version != snapshot.Version))
                return Fail(DocumentError.Conflict, "Someone else has written meanwhile.");
            var changed = new Dictionary<string, JObject?>();
            foreach (var write in writes)
            {
                var path = write.Document.Path;
                var known = changed.TryGetValue(path, out var fields) ? fields : Get(write.Document).Fields;
                if (known == null && write.Kind == DocumentWriteKind.Update)
                    return Fail(DocumentError.NotFound, "There is no document " + write.Document.Id);
                changed[path] = Apply(write, known ?? []);
            }

            foreach (var (path, fields) in changed)
                Put(new DocumentReference(path), fields);
        }

        return Task.CompletedTask;
    }

    public IDisposable Listen(DocumentReference document, Action<DocumentSnapshot> onChanged) =>
        Listen(new Listener(this, changed => changed == document, change => onChanged(change.Changes[0].Document)), () => [Get(document)], tellsAbsent: true);

    public IDisposable Listen(CollectionReference collection, Action<QuerySnapshot> onChanged) =>
        Listen(new Listener(this, collection.Contains, onChanged),
            () => [.. _documents.Keys.Select(static path => new DocumentReference(path)).Where(collection.Contains).Select(Get)], tellsAbsent: false);

    private static Task Fail(DocumentError error, string message) => Task.FromException(new DocumentException(error, message));

    private static JObject? Apply(DocumentWrite write, JObject known)
    {
        if (write.Kind == DocumentWriteKind.Delete)
            return null;
        var fields = (JObject)DocumentFields.FillIn(write.Fields, Time.UtcNow);
        switch (write.Kind)
        {
            case DocumentWriteKind.Merge:
                known.Merge(fields,
                    new JsonMergeSettings { MergeArrayHandling = MergeArrayHandling.Replace, MergeNullValueHandling = MergeNullValueHandling.Merge });
                return known;
            case DocumentWriteKind.Update:
                foreach (var (name, value) in fields)
                    known[name] = value;
                return known;
            default:
                return fields;
        }
    }

    private Listener Listen(Listener listener, Func<IReadOnlyList<DocumentSnapshot>> present, bool tellsAbsent)
    {
        lock (_gate)
        {
            Load();
            _listeners.Add(listener);
            var found = present().Where(snapshot => tellsAbsent || snapshot.Exists);
            listener.Tell(new QuerySnapshot([.. found.Select(static snapshot => new DocumentChange(DocumentChangeKind.Added, snapshot))]));
        }

        return listener;
    }

    private DocumentSnapshot Get(DocumentReference document)
    {
        Load();
        return _documents.TryGetValue(document.Path, out var stored)
            ? new(document, (JObject)stored.Fields.DeepClone(), stored.Version)
            : new(document, null, 0);
    }

    private void Put(DocumentReference document, JObject? fields)
    {
        var wasThere = _documents.ContainsKey(document.Path);
        if (fields == null && !wasThere)
            return;
        if (fields == null)
        {
            _documents.Remove(document.Path);
            PlayerData.DeleteKey(Key(document.Path));
        }
        else
        {
            _documents[document.Path] = (fields, ++_lastVersion);
            PlayerData.SaveData(Key(document.Path), Mark(fields).ToString(Formatting.None));
        }

        if (wasThere != (fields != null))
            PlayerData.SaveData(StoredKey, JsonConvert.SerializeObject(_documents.Keys));
        var kind = fields == null ? DocumentChangeKind.Removed : wasThere ? DocumentChangeKind.Modified : DocumentChangeKind.Added;
        var news = new QuerySnapshot([new DocumentChange(kind, Get(document))]);
        foreach (var listener in _listeners)
            if (listener.IsInterested(document))
                listener.Tell(news);
    }

    private static string Key(string path) => StoredKey + "/" + path;

    private void Load()
    {
        if (_isLoaded)
            return;
        _isLoaded = true;
        foreach (var path in Read<string[]>(StoredKey) ?? [])
            if (Read<JObject>(Key(path)) is { } fields)
                _documents[path] = ((JObject)Unmark(fields), ++_lastVersion);
    }

    private static T? Read<T>(string key)
        where T : class
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(PlayerData.LoadData(key) ?? "", new JsonSerializerSettings { DateParseHandling = DateParseHandling.None });
        }
        catch (JsonException exception)
        {
            Log.Error($"The stored {key} can't be read: {exception.Message}");
            return null;
        }
    }

    /// <summary>In JSON text a time would be a text like any other.</summary>
    private static JToken Mark(JToken value) => value switch
    {
        JObject nested => new JObject(nested.Properties().Select(static property => new JProperty(property.Name, Mark(property.Value)))),
        JArray list => new JArray(list.Select(Mark)),
        { Type: JTokenType.Date } => new JObject { [TimeMark] = value.Value<DateTimeOffset>().ToUnixTimeMilliseconds() },
        _ => value,
    };

    private static JToken Unmark(JToken value) => value switch
    {
        JObject { Count: 1 } time when time[TimeMark] is { Type: JTokenType.Integer } milliseconds =>
            new JValue(DateTimeOffset.FromUnixTimeMilliseconds((long)milliseconds)),
        JObject nested => new JObject(nested.Properties().Select(static property => new JProperty(property.Name, Unmark(property.Value)))),
        JArray list => new JArray(list.Select(Unmark)),
        _ => value,
    };

    private sealed class Listener(LocalDocuments documents, Func<DocumentReference, bool> isInterested, Action<QuerySnapshot> onChanged) : IDisposable
    {
        private bool _isEnded;

        public bool IsInterested(DocumentReference document) => isInterested(document);

        public void Tell(QuerySnapshot news) => MainThread.Post(() =>
        {
            if (!_isEnded)
                onChanged(news);
        });

        public void Dispose()
        {
            _isEnded = true;
            lock (documents._gate)
                documents._listeners.Remove(this);
        }
    }
}
