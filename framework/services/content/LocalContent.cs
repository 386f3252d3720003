/*
 * Answers the content system's calls from registered data and the game's own resources. Later
 * posts the work to the main thread and hands back an operation that ends with the result, so
 * callers wait for it as they would for a download. Loading assets and scenes both look up their
 * key through Find.
 */
using Engine;

namespace OrrisKit;

/// <summary>Everything ships with the game, so its own content is the catalogue and there is never anything to fetch.</summary>
public sealed class LocalContent : IContentSystem
{
    /// <summary>
    /// Functions, not objects: each load calls one anew. Registering a key again replaces the
    /// earlier function.
    /// </summary>
    private readonly Dictionary<string, Func<object?>> _assets = [];

    public Func<ResourceLocation, string>? InternalIdTransformFunc { get; set; }

    /// <summary>For data; templates are found by their names in the game's resources.</summary>
    public void Register(string key, Func<object?> asset) => _assets[key] = asset;

    public ContentOperation<bool> Initialize() => Later(static () => true);

    /// <summary>
    /// An empty list is a success, so the manager neither repeats the check nor downloads
    /// catalogues.
    /// </summary>
    public ContentOperation<IReadOnlyList<string>> CheckForCatalogUpdates() => Later<IReadOnlyList<string>>(static () => []);

    public ContentOperation<bool> UpdateCatalogs(IReadOnlyList<string> catalogs) => Later(static () => true);

    public ContentOperation<object> LoadAsset(AssetReference reference) => Later(() => Find(reference));

    /// <summary>The garbage collector does it.</summary>
    public void Release(object asset)
    {
    }

    /// <summary>
    /// A key that leads to data instead of a template gives null, and the operation fails.
    /// </summary>
    public ContentOperation<SceneInstance> LoadScene(AssetReference reference, SceneLoadMode mode) =>
        Later(() => Find(reference) is Template template ? new SceneInstance(template(), mode) : null);

    public ContentOperation<bool> UnloadScene(SceneInstance scene) => Later(() =>
    {
        scene.Root.Destroy();
        return true;
    });

    public ContentOperation<long> GetDownloadSize(string runtimeKey) => Later(static () => 0L);

    public ContentOperation<bool> DownloadDependencies(AssetReference reference) => Later(static () => true);

    private static ContentOperation<T> Later<T>(Func<T?> work)
    {
        var operation = new ContentOperation<T>();
        MainThread.Post(() =>
        {
            try
            {
                // Tests only for null, so the 0 of GetDownloadSize succeeds.
                if (work() is { } result)
                    operation.Succeed(result);
                else
                    operation.Fail("The game has no such content.");
            }
            catch (Exception exception)
            {
                operation.Fail(exception.Message);
            }
        });
        return operation;
    }

    /// <summary>
    /// Registered data goes before a template of the same name, even when its function returns
    /// null.
    /// </summary>
    private object? Find(AssetReference reference) =>
        _assets.TryGetValue(reference.RuntimeKey, out var asset) ? asset() : ResourceLoader.Load<Template>(reference.RuntimeKey);
}
