using System.Diagnostics.CodeAnalysis;

namespace OrrisKit.Networking;

/// <summary>
/// Wraps a plain record from a server, a save or a configuration. Newer data replaces the record, and the object then works
/// out anew what it derives from it; while it is busy it can hold newer data back.
/// </summary>
public abstract class DataObject<T> : IRefreshable<T>, IDisposable where T : class
{
    private T? _toRefresh;
    private int _refCounter;
    private bool _isRefreshBlocked;
    private bool _isWaiting;

    protected DataObject(T? model, bool dontWarnAboutMissingData = false) => Initialize(model, dontWarnAboutMissingData);

    /// <param name="refresh">True runs <see cref="OnDataRefreshed"/> inside the construction.</param>
    protected DataObject(T? model, bool dontWarnAboutMissingData, bool refresh)
        : this(model, dontWarnAboutMissingData)
    {
        if (refresh)
            Refresh(model!);
    }

    public delegate T1 DataObjectCreator<out T1>(T model);

    public delegate K GetId<out K, in TModel>(TModel model);

    public delegate T1 Create<in TModel, out T1>(TModel model);

    public bool IsDisposed { get; private set; }

    /// <summary>The current record. It is missing after <see cref="Dispose()"/>, and where the creator had none.</summary>
    [AllowNull]
    public T Data { get; protected set; } = null!;

    /// <summary>The record that waits for the last <see cref="UnblockRefresh"/>.</summary>
    public T? ToRefresh => _toRefresh;

    public bool IsAbleToRefresh => !_isRefreshBlocked;

    /// <summary>One wrapper for each record, in the same order.</summary>
    public static List<T1> GetList<T1>(List<T>? models, DataObjectCreator<T1> creator) =>
        models == null ? [] : models.ConvertAll(model => creator(model));

    public static List<T2> GetList<T1, T2>(List<T1>? models)
        where T1 : class
        where T2 : DataObject<T1>, new()
    {
        return models == null ? [] : models.ConvertAll(static model =>
        {
            var wrapper = new T2();
            wrapper.Initialize(model, false);
            return wrapper;
        });
    }

    /// <summary>Brings the storage in step with the records: refreshes what it knows, adds what is new, removes and disposes the rest.</summary>
    public static void RefreshStorage<K, T1>(List<T?> models, UniqueObjectsStorage<K, T1> storage, GetId<K, T> getId, Create<T, T1> createNew)
        where K : notnull
        where T1 : DataObject<T>
    {
        var keys = new List<K>(models.Count);
        foreach (var model in models)
        {
            if (model == null)
            {
                Log.Error("Received data is null");
                return;
            }

            var key = getId(model);
            keys.Add(key);
            if (storage.TryGetValue(key, out var known))
                known.Refresh(model);
            else
                storage.Add(key, createNew(model));
        }

        storage.RemoveAbsent(keys, true);
    }

    public static TModeltype? CopyDataInternal<TModeltype>(TModeltype model)
    {
        var serializer = GameMaster.Serializer;
        return serializer.Deserialize<TModeltype>(serializer.Serialize(model, false));
    }

    public virtual void Refresh(T newData)
    {
        if (_isRefreshBlocked)
        {
            _toRefresh = newData;
            _isWaiting = true;
            return;
        }

        if (IsDisposed)
        {
            Log.Exception("This data object is already disposed!");
            return;
        }

        Data = newData;
        OnDataRefreshed();
    }

    /// <summary>Holds newer data back until as many <see cref="UnblockRefresh"/> calls have followed.</summary>
    public void BlockRefresh()
    {
        _isRefreshBlocked = true;
        _refCounter++;
    }

    public void UnblockRefresh()
    {
        if (--_refCounter > 0)
            return;
        _refCounter = 0;
        _isRefreshBlocked = false;
        if (!_isWaiting)
            return;
        // Also none may be waiting: what the record described is gone.
        var waiting = _toRefresh;
        (_toRefresh, _isWaiting) = (null, false);
        Refresh(waiting!);
    }

    /// <summary>A deep copy of the record, made through its JSON text.</summary>
    public T? CopyData() => CopyDataInternal(Data);

    /// <summary>The same on worker threads; the record must not change until its text is made. The callback runs on the main thread.</summary>
    public void CopyDataAsync(Action<T?>? onCopied)
    {
        if (onCopied == null)
            return;
        var serializer = GameMaster.Serializer;
        serializer.SerializeAsync(Data, text => serializer.DeserializeAsync(text, onCopied), false);
    }

    public void Dispose()
    {
        IsDisposed = true;
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Works out anew what is derived from <see cref="Data"/>.</summary>
    protected virtual void OnDataRefreshed()
    {
    }

    protected virtual void ReleaseUnmanagedResources() => Data = null;

    protected virtual void Dispose(bool disposing) => ReleaseUnmanagedResources();

    private void Initialize(T? model, bool dontWarnAboutMissingData)
    {
        Data = model;
        if (model == null && !dontWarnAboutMissingData)
            Log.Error("Can't create data object with null model");
    }
}
