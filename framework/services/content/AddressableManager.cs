/*
 * Keeps downloadable content in memory while somebody holds it, and brings its catalogues up to
 * date at start. InitializeByRoutine has to succeed before the catalogues are checked and then
 * downloaded. A load goes through LoadObject, which counts the caller as a holder and then answers
 * from the loaded assets, joins a running request or starts LoadFromContent. ReleaseReference
 * takes one holder away, and the asset goes with the last. The three dictionaries share their keys
 * and have no lock, so calls belong on one thread. Follow waits for an operation frame by frame,
 * and Run turns that wait into a task.
 */
using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>
/// Loads downloadable content and lets go of it when nobody holds it any more. This game ships everything that it shows and
/// asks for nothing here; one with downloads runs <see cref="InitializeByRoutine"/> while it loads.
/// </summary>
public sealed partial class AddressableManager
{
    /// <summary>
    /// Seconds for the whole download, however well it moves, unlike the standstill limit, which
    /// starts again with every progress.
    /// </summary>
    public const float CATALOG_DOWNLOAD_TIME_OUT = 10;
    /// <summary>
    /// Counts checks and not repeats: starting from 0, the tenth failed check is the last.
    /// </summary>
    public const int CATALOG_HASH_CHECK_MAX_RETRY_COUNT = 10;

    /// <summary>An operation that has not moved for so long is given up.</summary>
    private const double LongestStandstill = 60;

    /// <summary>
    /// AssetReference is a record, so two references with the same RuntimeKey are one key here and
    /// in the other dictionaries.
    /// </summary>
    private readonly Dictionary<AssetReference, object> _loadedAssets = [];
    /// <summary>
    /// Holds only loads that are still running; LoadFromContent takes its own entry out when it
    /// ends, whatever the outcome.
    /// </summary>
    private readonly Dictionary<AssetReference, Task<object?>> _loadRequests = [];
    /// <summary>
    /// An entry is at least 1; with the last holder it is removed, not set to 0. LoadFromContent
    /// relies on that to see whether anyone still waits.
    /// </summary>
    private readonly Dictionary<AssetReference, int> _refCounter = [];
    private readonly List<SceneInstance> _sceneInstances = [];

    /// <summary>
    /// The fraction runs from 0 to 1. Loads post this call to the main thread, while the catalogue
    /// routines call it directly from their own steps.
    /// </summary>
    public delegate void ProgressCallback(string text, float fraction);

    /// <summary>Loaded here and not yet unloaded.</summary>
    public IReadOnlyList<SceneInstance> SceneInstances => _sceneInstances;

    private static IContentSystem Content => PlatformServices.Current.Content;

    /// <summary>Catalogues on the cloud storage get the time into their address, so that no old copy answers on the way.</summary>
    public static string PathTransformator(ResourceLocation location)
    {
        var id = location.InternalId;
        if (!id.Contains("catalog_"))
            return id;
        // Without a configured host nothing matches, and the address stays as it is.
        if (PlatformServices.Current.ContentHost is { Length: > 0 } host && id.Contains(host))
        {
            // An address that already has a query gets "&ts=", any other "?ts=": "catalog_1.json"
            // becomes "catalog_1.json?ts=" and the time without its fraction.
            id = $"{id}{(id.Contains('?') ? '&' : '?')}ts={(long)Timer.ServerTimestamp()}";
            Log.Info($"Modified Id for Resource: {location.PrimaryKey} ({id})");
        }
        else
        {
            Log.Info($"CatalogResourceLocation: {location.PrimaryKey} ({id})");
        }

        return id;
    }

    public IEnumerator InitializeByRoutine(ProgressCallback? progress)
    {
        Log.Info("Starting initialization of Addressable Manager");
        var initialization = Content.Initialize();
        // Set before the first wait, so it is in place by the time the catalogues are checked.
        Content.InternalIdTransformFunc = PathTransformator;
        yield return Follow(initialization);
        Log.Info("Addressable Manager initialization completed");
        if (!initialization.IsSuccess)
        {
            Log.Error("Failed to initialize Addressable Manager");
            yield break;
        }

        yield return TryToUpdateCatalogs(progress);
        Log.Info("Finished initialization of Addressable Manager");
    }

    public IEnumerator TryToUpdateCatalogs(ProgressCallback? progress)
    {
        IReadOnlyList<string>? catalogs = null;
        // An iterator can't return a value, so the list comes out through the callback. None after
        // failed checks and an empty list both mean that nothing is downloaded.
        yield return GetCatalogsToUpdate(progress, found => catalogs = found, 0);
        if (catalogs is { Count: > 0 })
        {
            Log.Info("Downloading new Catalogs...");
            yield return DownloadCatalogs(catalogs, progress);
        }
        else
        {
            Log.Info("No catalog to update returning");
        }
    }

    /// <summary>Tries ten times, then hands over none.</summary>
    public IEnumerator GetCatalogsToUpdate(ProgressCallback? progress, Action<IReadOnlyList<string>?>? finished, int retryNumber)
    {
        while (true)
        {
            // An operation ends only once, so each try needs a new one.
            var check = Content.CheckForCatalogUpdates();
            yield return Follow(check, () => progress?.Invoke("Checking for catalogs to update...", check.Percent));
            if (check.IsSuccess)
            {
                finished?.Invoke(check.Result);
                yield break;
            }

            Log.Info("Failed to check for catalog updates because of error: " + check.Error);
            Log.Error("Failed to check for catalog updates");
            // Called with 7, the loop makes three checks, raising the number to 8, 9 and 10; with
            // 10 or more it still makes one.
            if (++retryNumber >= CATALOG_HASH_CHECK_MAX_RETRY_COUNT)
                break;
            Log.Info($"Retrying to check for catalogs to update because of error, retry no: {retryNumber}");
        }

        Log.Error($"Failed to check for catalogs to update more than {CATALOG_HASH_CHECK_MAX_RETRY_COUNT} times. Stopping update process");
        finished?.Invoke(null);
    }

    public IEnumerator DownloadCatalogs(IReadOnlyList<string>? catalogs, ProgressCallback? progress)
    {
        if (catalogs is not { Count: > 0 })
        {
            progress?.Invoke("No catalog to update", 1);
            yield break;
        }

        var update = Content.UpdateCatalogs(catalogs);
        // Follow isn't used here, because it would wait on as long as anything moves. When the
        // time is up only the waiting ends; the operation itself isn't failed.
        var end = Time.UnscaledNow + CATALOG_DOWNLOAD_TIME_OUT;
        while (!update.IsDone && Time.UnscaledNow < end)
        {
            progress?.Invoke("Updating asset catalogs...", update.Percent);
            yield return null;
        }

        if (update.IsSuccess)
        {
            Log.Info("Catalog update completed");
            progress?.Invoke("Updating asset catalogs...", 1);
        }
        else if (update.IsDone)
        {
            Log.Info("Failed to update catalogs because of error: " + update.Error);
            Log.Error("Failed to update catalogs");
        }
        else
        {
            Log.Error("Failed to update catalogs because of timeout or it didn't finish in 10 seconds");
        }
    }

    /// <summary>A template, or none. Whoever makes nothing from it gives it back with <see cref="ReleaseReference"/>.</summary>
    public async Task<Template?> Load(AssetReference reference, ProgressCallback? progress = null)
    {
        var isKnown = _loadedAssets.ContainsKey(reference);
        // Both ways end in LoadObject and differ only in what they log. The state has to be read
        // before that call, which changes it.
        if (!isKnown && !_loadRequests.ContainsKey(reference))
        {
            Log.Info($"Starting to load asset reference: {reference}");
            var loaded = await LoadObject(reference, progress);
            Log.Info($"Loading of asset has finished, reference: {reference}");
            return loaded as Template;
        }

        // Called before the log line, so that the count shown includes this caller: with one
        // holder before, it says 2.
        var asset = LoadObject(reference, progress);
        Log.Info($"This asset is already {(isKnown ? "loaded" : "in loading progress")}. Incrementing Ref Count: {_refCounter.GetValueOrDefault(reference)}");
        return await asset as Template;
    }

    /// <summary>Callers who ask for the same at once share one load. After a failure nobody holds anything, and the next call tries again.</summary>
    public Task<object?> LoadObject(AssetReference reference, ProgressCallback? progress = null)
    {
        if (!reference.RuntimeKeyIsValid)
        {
            Log.Exception($"Asset reference runtime key is not valid!!! Key: {reference.RuntimeKey}");
            return Task.FromResult<object?>(null);
        }

        // Counted before the load starts, since LoadFromContent throws away an asset that has no
        // holder when it arrives.
        IncrementRefCount(reference);
        if (_loadedAssets.TryGetValue(reference, out var loaded))
            return Task.FromResult<object?>(loaded);
        if (_loadRequests.TryGetValue(reference, out var request))
            return request;
        var load = LoadFromContent(reference, progress);
        // A load that ended at once has already run its cleanup. Stored now, a failed one would
        // stay and answer later calls with null instead of letting them try again.
        if (!load.IsCompleted)
            _loadRequests[reference] = load;
        return load;
    }

    public void IncrementRefCount(AssetReference reference) => _refCounter[reference] = _refCounter.GetValueOrDefault(reference) + 1;

    public void ReleaseReference(AssetReference reference)
    {
        if (!_refCounter.TryGetValue(reference, out var count))
            return;
        if (count > 1)
        {
            _refCounter[reference] = count - 1;
            return;
        }

        // While the load still runs there is no asset to release, but the missing count makes
        // LoadFromContent release it. If someone asks again before then, the count is back at 1
        // and the asset is kept.
        _refCounter.Remove(reference);
        if (_loadedAssets.Remove(reference, out var asset))
            Content.Release(asset);
        else
            Log.Error("_loaded Assets are null or undefined"); // It is released as soon as it comes.
    }

    public void OnSceneObjectDestroyed(AddressableSystemNotifier notifier)
    {
        // One destroyed object gives back one count, so several objects made from one template
        // need a count each.
        if (notifier.Reference is { } reference)
            ReleaseReference(reference);
    }

    /// <summary>
    /// Failures and exceptions are logged and become null, so callers sharing the task needn't
    /// catch anything. A success without a result counts as a failure too.
    /// </summary>
    private async Task<object?> LoadFromContent(AssetReference reference, ProgressCallback? progress)
    {
        try
        {
            var load = Content.LoadAsset(reference);
            await Run(load, progress);
            if (load is { IsSuccess: true, Result: { } asset })
            {
                Log.Info($"Download of asset has finished, reference: {reference}");
                // The asset is stored before the cleanup below removes the request, so no caller
                // finds neither of them and starts a second load.
                if (_refCounter.ContainsKey(reference))
                    return _loadedAssets[reference] = asset;
                Content.Release(asset);
                return null;
            }

            Log.Info("Error: " + load.Error);
            Log.Error($"Failed to load asset reference: {reference}");
        }
        catch (Exception exception)
        {
            Log.Exception($"Wasn't able to load asset because of exception: {exception}");
        }
        finally
        {
            _loadRequests.Remove(reference);
        }

        // Drops all holders at once: if three callers shared the failed load, each gets null and
        // has nothing to give back.
        _refCounter.Remove(reference);
        return null;
    }

    private static void Report(ContentOperation operation, ProgressCallback? progress)
    {
        // Without a known size there is nothing to show.
        if (progress == null || operation.TotalBytes <= 1)
            return;
        var total = StringFormatter.FormatSize(operation.TotalBytes);
        var text = operation.IsDone ? $"Downloading {total}/{total}" : $"{StringFormatter.FormatSize(operation.DownloadedBytes)}/{total}";
        var fraction = operation.IsDone ? 1 : operation.Percent;
        // Text and fraction are worked out before posting, so the callback shows this moment even
        // if it runs later.
        MainThread.Post(() => progress(text, fraction));
    }

    /// <summary>Ends with the operation, or when that stands still for too long.</summary>
    private static IEnumerator Follow(ContentOperation operation, Action? onFrame = null)
    {
        // A change in either value counts as movement, so bytes that arrive while the percentage
        // stands still keep the operation alive.
        var (last, moved) = ((operation.Percent, operation.DownloadedBytes), Time.UnscaledNow);
        while (!operation.IsDone)
        {
            onFrame?.Invoke();
            var now = (operation.Percent, operation.DownloadedBytes);
            if (now != last)
                (last, moved) = (now, Time.UnscaledNow);
            else if (Time.UnscaledNow - moved > LongestStandstill)
                operation.Fail($"Nothing came for {LongestStandstill} seconds");
            else
                yield return null;
        }
    }

    /// <summary>
    /// The task ends without telling success from failure; the caller reads that from the
    /// operation.
    /// </summary>
    private static Task Run(ContentOperation operation, ProgressCallback? progress)
    {
        var end = new TaskCompletionSource();
        Routine.Start(Steps());
        return end.Task;

        IEnumerator Steps()
        {
            try
            {
                yield return Follow(operation, () => Report(operation, progress));
                // Follow reports only while the operation is running, so the full size and
                // fraction 1 have to be sent here.
                if (operation.IsSuccess)
                    Report(operation, progress);
            }
            finally
            {
                // Also reached when the steps throw or are disposed early; otherwise the awaiting
                // load would never end and its request would stay.
                end.TrySetResult();
            }
        }
    }
}
