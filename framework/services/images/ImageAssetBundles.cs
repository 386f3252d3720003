using SkiaSharp;

namespace OrrisKit;

/// <summary>How a picture is to look when it is shown larger than it is.</summary>
public enum FilterMode
{
    Point,
    Bilinear,
}

/// <summary>
/// The pictures that were loaded from data or from the web. All screens that show the same one share it, and the last that
/// leaves ends it. The news use it; the game's own pictures lie in its content.
/// </summary>
public sealed class ImageAssetBundles : IDisposable
{
    public UniqueObjectsStorage<string, LoadedImageBundle> LoadedBundles { get; } = new();

    /// <summary>Calls back once, with none for a picture that can't be had. Each call needs its <see cref="UnloadAsset"/>.</summary>
    public void LoadAsset(ImageBundle bundle, Action<SKImage?>? onLoaded, FilterMode filterMode = FilterMode.Bilinear)
    {
        var key = LoadedImageBundle.GetMd5(bundle);
        if (!LoadedBundles.TryGetValue(key, out var loaded))
            LoadedBundles.Add(key, loaded = new LoadedImageBundle(bundle, filterMode));
        loaded.Load(onLoaded);
    }

    /// <summary>Whoever loads a picture first says how all are to see it.</summary>
    public FilterMode FilterModeOf(ImageBundle bundle) => LoadedBundles.TryGetValue(LoadedImageBundle.GetMd5(bundle), out var loaded) ? loaded.FilterMode : FilterMode.Bilinear;

    public void UnloadAsset(ImageBundle bundle)
    {
        var key = LoadedImageBundle.GetMd5(bundle);
        if (!LoadedBundles.TryGetValue(key, out var loaded))
        {
            Log.Error("This asset doesn't exists in the loaded bundles");
            return;
        }

        loaded.Unload();
        if (!loaded.IsUsed)
            LoadedBundles.Remove(key, dispose: true);
    }

    public void Dispose() => LoadedBundles.Dispose();
}
