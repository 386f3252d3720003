/*
 * Keeps a dictionary of pools under the pair of an object type and a name, and passes requests to
 * take or return objects on to the matching pool. InitializePool has to run first for a pair, with
 * the same type argument that later calls use. While IsInitialized is false, creating, taking and
 * returning are refused with a logged error, and a refused return destroys the object.
 */
using Engine;

namespace OrrisKit.PoolingSystem;

/// <summary>Pools by the type of their objects and a name.</summary>
public sealed class PoolsManager(SceneObject parent)
{
    private readonly Dictionary<(Type Type, string Name), Pool> _pools = [];

    public bool IsInitialized { get; set; } = true;

    /// <summary>A pool of the same name is replaced; its objects stay as they are.</summary>
    public bool InitializePool<T>(string poolName, Template? template, int poolCapacity) where T : IPoolObject
    {
        if (!IsInitialized)
        {
            LogError("Can't initialize pool because Pools Manager was not initialized correctly " + typeof(T).Name);
            return false;
        }

        var pool = new Pool(poolName, parent, poolCapacity, template);
        // Stored even when the pool reports that it is not initialized, so GetPool can find a pool
        // for which IsPoolInitialized is false.
        _pools[(typeof(T), poolName)] = pool;
        return pool.IsInitialized;
    }

    public T? GetTemplate<T>(string poolName) where T : class, IPoolObject
    {
        if (!IsInitialized)
        {
            LogError("Can't get a template because Pools Manager was not initialized correctly");
            return null;
        }

        if (GetPool<T>(poolName) is not { } pool)
        {
            LogError("Can't get objects pool it's need to be registered first, pool type: " + typeof(T).Name);
            return null;
        }

        var taken = pool.Get();
        // The match is exact: an object of a class derived from T is refused, and so is null,
        // because its type then compares as null.
        if (taken?.GetType() == typeof(T))
            return (T)taken;
        LogError("The object taken from the pool is not of the expected type " + typeof(T).Name);
        return null;
    }

    /// <summary>
    /// The key is typeof(T) itself, so a pool registered for a class is not found through its base
    /// class or an interface.
    /// </summary>
    public Pool? GetPool<T>(string poolName) where T : IPoolObject => _pools.GetValueOrDefault((typeof(T), poolName));

    public bool IsPoolInitialized<T>(string name) where T : IPoolObject => GetPool<T>(name) is { IsInitialized: true };

    /// <summary>An object that can't go back is destroyed, so that it does not stay on the screen.</summary>
    public bool ReturnToPool<T>(string name, IPoolObject obj) where T : IPoolObject
    {
        if (IsInitialized && GetPool<T>(name) is { IsInitialized: true } pool)
            return pool.Return(obj);
        LogError(IsInitialized
            ? "Can't return the object because its pool was not initialized yet; it is destroyed instead: " + name
            : "Can't return the object because Pools Manager was not initialized correctly; it is destroyed instead");
        Destroy(obj);
        return false;
    }

    public void Destroy(IPoolObject obj)
    {
        if (obj is Component component)
            component.SceneObject.Destroy();
        else
            LogError($"{obj.GetType().Name} is no component, so it can't be destroyed.");
    }

    public int GetPoolsCount() => _pools.Count;

    private static void LogError(string text) => Log.Error("POOL MANAGER: " + text);
}
