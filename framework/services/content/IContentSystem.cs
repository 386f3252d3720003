using Engine;

namespace OrrisKit;

/// <summary>Names something in the content system.</summary>
public sealed record AssetReference(string RuntimeKey)
{
    public bool RuntimeKeyIsValid => !string.IsNullOrWhiteSpace(RuntimeKey);

    public override string ToString() => $"[{RuntimeKey}]";
}

/// <summary>Where a part of the content lies.</summary>
/// <param name="InternalId">The address or file from which it comes.</param>
public sealed record ResourceLocation(string PrimaryKey, string InternalId);

/// <summary>Brings content that does not ship with the game: catalogues name it, and it is fetched when it is asked for.</summary>
/// <remarks>Whoever fetches files compares them with the hashes of their catalogue, and never runs what is in them.</remarks>
public interface IContentSystem
{
    /// <summary>Gives the address from which each location is really fetched.</summary>
    Func<ResourceLocation, string>? InternalIdTransformFunc { get; set; }

    ContentOperation<bool> Initialize();

    ContentOperation<IReadOnlyList<string>> CheckForCatalogUpdates();

    ContentOperation<bool> UpdateCatalogs(IReadOnlyList<string> catalogs);

    /// <summary>A <see cref="Template"/> or a record with data.</summary>
    ContentOperation<object> LoadAsset(AssetReference reference);

    void Release(object asset);

    /// <summary>The scene stays out of the game until its <see cref="SceneInstance.Activate"/>.</summary>
    ContentOperation<SceneInstance> LoadScene(AssetReference reference, SceneLoadMode mode);

    ContentOperation<bool> UnloadScene(SceneInstance scene);

    ContentOperation<long> GetDownloadSize(string runtimeKey);

    ContentOperation<bool> DownloadDependencies(AssetReference reference);
}

public enum SceneLoadMode
{
    /// <summary>Takes the place of all other scenes.</summary>
    Single,
    Additive,
}

/// <summary>A loaded scene.</summary>
public sealed class SceneInstance(SceneObject root, SceneLoadMode mode)
{
    public SceneObject Root => root;

    public void Activate()
    {
        if (mode == SceneLoadMode.Single)
            foreach (var name in Scenes.LoadedNames.ToList())
                Scenes.Unload(name);
        Scenes.Keep(root);
    }
}

/// <summary>Something that the content system is busy with. It ends once, and what comes later changes nothing.</summary>
public class ContentOperation
{
    public bool IsDone { get; private set; }

    public bool IsSuccess { get; private set; }

    public string? Error { get; private set; }

    /// <summary>0 to 1.</summary>
    public float Percent { get; set; }

    public long DownloadedBytes { get; set; }

    public long TotalBytes { get; set; }

    public void Fail(string error) => End(false, error);

    protected bool End(bool isSuccess, string? error)
    {
        if (IsDone)
            return false;
        (IsSuccess, Error, IsDone) = (isSuccess, error, true);
        return true;
    }
}

public sealed class ContentOperation<T> : ContentOperation
{
    public T? Result { get; private set; }

    public void Succeed(T result)
    {
        if (End(true, null))
            Result = result;
    }
}
