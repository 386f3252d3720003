/*
 * Loads one picture and shares it among callers, counting them in _refCount. The first Load starts
 * Fetch, which takes the picture from UrlImageCache or decodes the bundle's data and then tells
 * the callbacks gathered in _onLoaded; calls made meanwhile join that list. Each Load is paired
 * with an Unload. Neither frees the picture: the owner checks IsUsed and calls Dispose.
 */
using Engine;
using SkiaSharp;

namespace OrrisKit;

/// <summary>One picture for all who show it.</summary>
public sealed class LoadedImageBundle(ImageBundle bundle, FilterMode filterMode) : IDisposable
{
    /// <summary>The frame that is being drawn may still show the picture when its last user leaves.</summary>
    private const double SecondsToKeep = 1;

    private Action<SKImage?>? _onLoaded;
    private SKImage? _loadedTexture;
    private int _refCount;
    private bool _isDisposed;

    public FilterMode FilterMode => filterMode;

    public bool IsUsed => _refCount > 0;

    /// <summary>Names the picture: by its address, else by its content.</summary>
    public static string GetMd5(ImageBundle? imageBundle)
    {
        if (imageBundle == null)
            return "";
        // The address wins over a given Md5, so bundles with the same address share one picture.
        if (imageBundle.HasImageUrl)
            return ImageBundle.CreateMD5(imageBundle.ImageUrl ?? "");
        return string.IsNullOrEmpty(imageBundle.Md5) ? ImageBundle.CreateMD5(imageBundle.Encoded ?? "") : imageBundle.Md5;
    }

    public void Load(Action<SKImage?>? onLoaded)
    {
        if (_isDisposed)
        {
            Log.Error("Calling load on disposed bundle");
            return;
        }

        _refCount++;
        // Even a caller without a callback needs one here, because a non-null _onLoaded is the
        // sign that a fetch is running.
        onLoaded ??= static _ => { };
        if (_onLoaded != null)
        {
            _onLoaded += onLoaded;
            return;
        }

        // Reached with a picture too: Fetch then skips the loading and answers before Load
        // returns. After a failed load it tries again.
        _onLoaded = onLoaded;
        Fetch();
    }

    public void Unload()
    {
        if (--_refCount < 0)
            Log.Error($"_refCount: < 0 for bundle {bundle} ");
    }

    public void Dispose()
    {
        if (_isDisposed)
            return;
        _isDisposed = true;
        if (_refCount > 0)
            Log.Warning("Ref count is > 0, but dispose was called. ");
        Release(_loadedTexture);
        _loadedTexture = null;
        _onLoaded = null;
    }

    private static void Release(SKImage? picture)
    {
        if (picture != null)
            Routine.Start(RoutineInvoker.WaitSeconds(SecondsToKeep, picture.Dispose));
    }

    private async void Fetch()
    {
        if (_loadedTexture == null)
        {
            var picture = await LoadPicture();
            // Dispose may have come during the wait. Nobody has seen this picture, so it is freed
            // at once, without the delay of Release.
            if (_isDisposed)
            {
                picture?.Dispose();
                return;
            }

            _loadedTexture = picture;
            if (picture == null)
                Log.Error("_loaded texture is null right after load task");
        }

        var waiting = _onLoaded;
        // Cleared before the callbacks run, so that one which calls Load starts a new Fetch
        // instead of joining a list that has been taken already.
        _onLoaded = null;
        foreach (var onLoaded in waiting?.GetInvocationList().Cast<Action<SKImage?>>() ?? [])
            Tell(onLoaded);
    }

    /// <summary>Who fails over the picture doesn't keep it from the others.</summary>
    private void Tell(Action<SKImage?> onLoaded)
    {
        try
        {
            onLoaded(_loadedTexture);
        }
        catch (Exception exception)
        {
            Log.Exception($"A picture could not be taken over: {exception}");
        }
    }

    private async Task<SKImage?> LoadPicture()
    {
        using var work = OutsideWork.Begin();
        try
        {
            if (bundle.HasImageUrl)
                return await UrlImageCache.GetAsync(bundle.ImageUrl);
            if (bundle.Type != ImageBundleType.Undefined)
                return await Task.Run(() => ImageBundle.GetTexture(bundle));
            Log.Error("Bundle type is undefined");
        }
        catch (Exception exception)
        {
            Log.Exception($"There was exception during loading of the texture: ${exception}");
        }

        return null;
    }
}
