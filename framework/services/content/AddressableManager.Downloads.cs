/*
 * Measures and fetches the content behind a reference without creating anything from it. Each job
 * is a routine that polls or follows a content operation and then calls back, and an async twin
 * runs the same routine and completes its task from that callback. Failures reach the log, not the
 * caller as exceptions.
 */
using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>How much of some content still has to come over the network.</summary>
public sealed class DependencyResult
{
    /// <summary>Only when that is certain.</summary>
    public bool IsDownloaded { get; init; }

    /// <summary>
    /// Also 0 when the check failed or ran late, so read it together with IsDownloaded.
    /// </summary>
    public long BytesToDownload { get; init; }
}

/// <summary>Asks how much there is to download, and downloads ahead of use.</summary>
public sealed partial class AddressableManager
{
    private const double LongestSizeCheck = 5;

    public IEnumerator CheckDependencies(AssetReference reference, Action<DependencyResult>? finished)
    {
        var check = Content.GetDownloadSize(reference.RuntimeKey);
        var end = Time.UnscaledNow + LongestSizeCheck;
        while (!check.IsDone && Time.UnscaledNow <= end)
            yield return null;
        // Noted before the callback runs, since the operation could still finish meanwhile and the
        // log would then name the wrong cause.
        var isLate = !check.IsDone;
        // A size of 0 gives IsDownloaded true and 2048 gives false with 2048 bytes; without a
        // success the result is false with 0 bytes.
        finished?.Invoke(check.IsSuccess ? new DependencyResult { BytesToDownload = check.Result, IsDownloaded = check.Result <= 0 } : new DependencyResult());
        if (check.IsSuccess)
            yield break;
        Log.Info($"CheckDependencies {(isLate ? "timed out" : "failed")} for reference: {reference}");
        Log.Error($"Unable to check  AssetReference dependencies, operation {(isLate ? "timeout" : "failed")}");
    }

    public Task<DependencyResult> CheckDependenciesAsync(AssetReference reference)
    {
        var answer = new TaskCompletionSource<DependencyResult>();
        RoutineInvoker.Run(CheckDependencies(reference, result => answer.TrySetResult(result)));
        return answer.Task;
    }

    /// <summary>Ends alike after a failure, of which the log tells.</summary>
    public IEnumerator Download(AssetReference reference, Action? finished, ProgressCallback? progress)
    {
        var download = Content.DownloadDependencies(reference);
        yield return Follow(download, () => Report(download, progress));
        if (download.IsSuccess)
        {
            Log.Info($"Download of AssetReference has finished, reference: {reference}");
            Report(download, progress);
        }
        else
        {
            Log.Info("Error: " + download.Error);
            Log.Error($"Failed to download asset reference: {reference}");
        }

        // Called after success and failure alike; DownloadAsync relies on it to complete its task,
        // which therefore doesn't tell the two apart.
        finished?.Invoke();
    }

    public Task DownloadAsync(AssetReference reference, ProgressCallback? progress = null)
    {
        var end = new TaskCompletionSource();
        RoutineInvoker.Run(Download(reference, () => end.TrySetResult(), progress));
        return end.Task;
    }
}
