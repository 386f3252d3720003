/*
 * Turns loaded assets into scene objects, data records and scenes, and ties each loaded asset to a
 * release. InstantiateAsync is the core for objects: it loads a template, runs it, places the
 * result and attaches a notifier that reports its destruction. The variants with a component type
 * build on it, and those with a callback pass their task to HandOver. Failures are logged and come
 * back as null.
 */
using Engine;

namespace OrrisKit;

/// <summary>Objects, data and scenes made from downloadable content. Each holds its asset until it is gone.</summary>
public sealed partial class AddressableManager
{
    public async Task<SceneObject?> InstantiateAsync(AssetReference reference, SceneObject? parent = null, ProgressCallback? progress = null)
    {
        var template = await Load(reference, progress);
        if (template == null)
        {
            Log.Exception("Couldn't instantiate behaviour object as recieived addressable asset is null or undefined");
            // No template can also mean that an asset of another kind was loaded, which would stay
            // held without this.
            ReleaseIfLoaded(reference);
            return null;
        }

        SceneObject made;
        try
        {
            made = template();
        }
        catch (Exception exception)
        {
            Log.Exception($"Instantiating the downloaded template failed: {exception}");
            // No object exists whose destruction could release the asset later, so it is released
            // here.
            ReleaseReference(reference);
            return null;
        }

        // An object without a parent is handed to Scenes to keep.
        if (parent != null)
            parent.Add(made);
        else
            Scenes.Keep(made);
        // Links the asset's hold to the object's life: the destruction event carries the news to
        // OnSceneObjectDestroyed. It is attached before the receivers run, so it is in place even
        // if one of them destroys the object.
        var notifier = new AddressableSystemNotifier { Reference = reference };
        notifier.OnSceneObjectDestroyed += OnSceneObjectDestroyed;
        made.Add(notifier);
        // The receivers are copied to a list first, because OnSpawned may add or remove components
        // while the loop runs.
        foreach (var receiver in made.GetAll<ISpawnCallbackReceiver>().ToList())
            receiver.OnSpawned();
        return made;
    }

    public void Instantiate(AssetReference reference, SceneObject? parent, Action<SceneObject?>? finished) =>
        InstantiateSceneObject(reference, parent, finished, null);

    public void InstantiateSceneObject(AssetReference reference, SceneObject? parent, Action<SceneObject?>? finished, ProgressCallback? progress) =>
        HandOver(InstantiateAsync(reference, parent, progress), finished);

    public Task<T?> Instantiate<T>(AssetReference reference, SceneObject? parent = null)
        where T : Component =>
        InstantiateWith<T>(reference, parent, null);

    public void Instantiate<T>(AssetReference reference, SceneObject? parent, Action<T?>? finished, ProgressCallback? progress = null)
        where T : Component =>
        HandOver(InstantiateWith<T>(reference, parent, progress), finished);

    /// <summary>Whoever no longer needs the record disposes it, or releases the reference when it can't be disposed.</summary>
    public async Task<T?> LoadScriptableObjectAsync<T>(AssetReference reference, ProgressCallback? progress = null)
        where T : class
    {
        try
        {
            var asset = await LoadObject(reference, progress);
            // Null fails this test too, so a missing asset and one of the wrong type both end as
            // null, and whatever was loaded is released.
            if (asset is not T data)
            {
                ReleaseIfLoaded(reference);
                return null;
            }

            if (data is RemoteScriptableObject remote)
            {
                // Set before the record is handed out, so that it knows which asset it holds.
                // Other types are returned as well, but their caller has to keep the reference for
                // the release.
                remote.Reference = reference;
                Log.Info($"RemoteScriptableObject found in addressable, loading it. ({typeof(T).Name})");
            }
            else
            {
                Log.Info($"RemoteScriptableObject  not found in addressable scriptable object of type: {typeof(T).Name}");
            }

            return data;
        }
        catch (Exception exception)
        {
            Log.Info($"Exception while loading scriptable object: {exception}");
            Log.Exception("Unable to load scriptable object ASYNC because of error");
            return null;
        }
    }

    public void LoadScriptableObject<T>(AssetReference reference, Action<T?> finished, ProgressCallback? progress = null)
        where T : class =>
        HandOver(LoadScriptableObjectAsync<T>(reference, progress), finished);

    /// <summary>The caller activates the scene when it is to appear. None when it can't be loaded.</summary>
    public async Task<SceneInstance?> LoadSceneAsync(AssetReference reference, SceneLoadMode mode, ProgressCallback? progress = null)
    {
        var load = Content.LoadScene(reference, mode);
        await Run(load, progress);
        // The outcome is read from the operation itself; a success without a scene counts as a
        // failure.
        if (load is { IsSuccess: true, Result: { } scene })
        {
            Log.Info($"Download of scene has finished, reference: {reference}");
            // Listed until UnloadSceneAsync takes it out, so scenes from here should be unloaded
            // through that method.
            _sceneInstances.Add(scene);
            return scene;
        }

        Log.Info("Error: " + load.Error);
        Log.Error($"Failed to load scene asset reference: {reference}");
        return null;
    }

    public Task UnloadSceneAsync(SceneInstance scene)
    {
        _sceneInstances.Remove(scene);
        return Run(Content.UnloadScene(scene), null);
    }

    /// <summary>
    /// Nobody can await this method, so a failure of the work must be caught here; the callback
    /// then hears null.
    /// </summary>
    private static async void HandOver<T>(Task<T?> work, Action<T?>? finished)
        where T : class
    {
        T? result = null;
        try
        {
            result = await work;
        }
        catch (Exception exception)
        {
            Log.Exception($"Unable to load scriptable object because of error: {exception}");
        }

        // Posted to the main thread rather than called directly, as the work may have ended on
        // another one. It stands outside the try block, so that block covers only the work.
        if (finished != null)
            MainThread.Post(() => finished(result));
    }

    private async Task<T?> InstantiateWith<T>(AssetReference reference, SceneObject? parent, ProgressCallback? progress)
        where T : Component
    {
        if (await InstantiateAsync(reference, parent, progress) is not { } made)
            return null;
        if (made.Get<T>() is { } component)
            return component;
        // Destroying the object is enough: the notifier that InstantiateAsync attached reports it,
        // so the reference isn't released here a second time.
        made.Destroy();
        Log.Exception($"Destroing spawned addressable, it doesn't contain requested type: {typeof(T).Name}");
        return null;
    }

    /// <summary>An asset of another kind was loaded all the same, and is held.</summary>
    private void ReleaseIfLoaded(AssetReference reference)
    {
        // A load that failed may have left no entry, and then there is nothing to release.
        if (_loadedAssets.ContainsKey(reference))
            ReleaseReference(reference);
    }
}
