using System.Collections;
using Engine;
using OrrisKit.Networking;

namespace OrrisKit;

/// <summary>
/// A model that lives in one document: it is read from there, and what is written there is not the model's before it comes
/// back. Games derive theirs from it.
/// </summary>
/// <param name="reference">None while nobody is signed in; then reading and writing fail.</param>
public class FirestoreDocumentDataObject<T>(DocumentReference? reference, T? data, bool dontWarnAboutMissingData)
    : DataObject<T>(data, dontWarnAboutMissingData)
    where T : class
{
    private readonly bool _mayBeMissing = dontWarnAboutMissingData;
    private Task? _running;
    private bool _isRefreshing;

    public DocumentReference? Ref => reference;

    public string DocId => reference?.Id ?? "";

    /// <summary>What the last download read.</summary>
    public DocumentSnapshot? DataSnap { get; private set; }

    public virtual bool IsFetchRequired => !_isRefreshing && DataSnap == null && Data == null;

    protected static FirebaseFirestore Firestore => GameMaster.Firebase.Firestore;

    public virtual async Task Download()
    {
        _isRefreshing = true;
        try
        {
            var result = await Firestore.GetDocWithSnapshot<T>(reference, !_mayBeMissing);
            if (IsDisposed)
                return;
            DataSnap = result.DocSnapshot;
            Refresh(result.Data!);
        }
        catch (Exception exception)
        {
            DataSnap = null;
            Refresh(null!);
            ReportFetch(exception);
        }
    }

    /// <summary>Whoever asks while a download runs, or in its last frame, shares it. Calls back once, in any case.</summary>
    public async Task Fetch(Action? onFinished = null)
    {
        var running = _running ??= Download();
        try
        {
            await running;
        }
        catch (Exception exception)
        {
            ReportFetch(exception);
        }
        finally
        {
            MainThread.Post(() =>
            {
                if (_running == running)
                    _running = null;
            });
            onFinished?.Invoke();
        }
    }

    public IEnumerator FetchByRoutine()
    {
        var isFinished = false;
        _ = Fetch(() => isFinished = true);
        while (!isFinished)
            yield return null;
    }

    public override async void Refresh(T newData)
    {
        if (!IsAbleToRefresh)
        {
            base.Refresh(newData);
            return;
        }

        if (IsDisposed)
            return;
        Data = newData;
        try
        {
            await RefreshAsync();
        }
        catch (Exception exception)
        {
            Log.Exception($"{GetType().Name} could not take over its new data: {exception}");
        }
        finally
        {
            _isRefreshing = false;
        }

        if (!IsDisposed)
            OnDataRefreshed();
    }

    public void RefreshWithoutAsync(T newData) => base.Refresh(newData);

    /// <summary>Goes by as soon as no refresh is under way, and in any case after a while.</summary>
    public virtual Task IsReady() => Patience.Until(() => !_isRefreshing || IsDisposed, Patience.Seconds, DocId);

    public void UpdateObject(IReadOnlyDictionary<string, object?> data) => Firestore.UpdateDoc(reference, data, isWritten => Report(isWritten));

    public async void PushWholeObject(T data)
    {
        try
        {
            Report(await Firestore.SetDoc(reference, data, SetOptions.MergeAll));
        }
        catch (Exception exception)
        {
            Log.Exception($"Wasn't able to set whole document because of excepetion {exception}");
        }
    }

    protected void BeginRefresh() => _isRefreshing = true;

    protected void EndRefresh() => _isRefreshing = false;

    /// <summary>Runs between new data and the news of it; a derived model fetches here what it needs besides.</summary>
    protected virtual Task RefreshAsync() => Task.CompletedTask;

    protected override void ReleaseUnmanagedResources()
    {
        DataSnap = null;
        base.ReleaseUnmanagedResources();
    }

    private static void ReportFetch(Exception exception) =>
        Log.Exception($"Wasn't able to complete fetch data for object of type: {typeof(T).Name} because of error: {exception}");

    private void Report(bool isWritten)
    {
        if (!isWritten)
            Log.Error(FirebaseFirestore.Describe(reference) + ", set document failed.");
    }
}

/// <summary>The same, kept in step with every change of the document.</summary>
public class FirestoreDocumentDataObjectListener<T>(DocumentReference? reference, T? data, bool dontWarnAboutMissingData)
    : FirestoreDocumentDataObject<T>(reference, data, dontWarnAboutMissingData)
    where T : class
{
    private IDisposable? _registration;

    public bool IsListening => _registration != null;

    public void StartListenToSnapshot()
    {
        StopListenToSnapshot();
        BeginRefresh();
        try
        {
            if (Ref == null || Firestore.Firestore is not { } database)
                throw new InvalidOperationException("There is no such document or no database.");
            _registration = database.Listen(Ref, OnUpdateReceived);
        }
        catch (Exception exception)
        {
            EndRefresh();
            Log.Exception(exception.ToString());
        }
    }

    public void StopListenToSnapshot()
    {
        _registration?.Dispose();
        _registration = null;
    }

    public void OnUpdateReceived(DocumentSnapshot snapshot)
    {
        try
        {
            Refresh(Firestore.GetDocFromSnapshot<T>(snapshot, warnOnMissing: false)!);
        }
        catch (Exception exception)
        {
            EndRefresh();
            Log.Exception($"Unable to refresh data with received snapshot change: {exception}");
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            StopListenToSnapshot();
        base.Dispose(disposing);
    }
}
