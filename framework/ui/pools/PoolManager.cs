using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>
/// One pool for each template: objects that come and go often are copied once, parked, and handed out again. It outlives
/// every scene and stands ready from the first use on.
/// </summary>
public sealed class PoolManager : Component
{
    private static PoolManager? _instance;

    private readonly Dictionary<Template, NewPool> _pools = new(TemplateComparer.Instance);
    private PoolConfigs? _poolConfigs;
    private bool _isInitialized;

    public static PoolManager Instance
    {
        get
        {
            if (_instance.IsDestroyed())
                Scenes.Keep(new SceneObject("Pools", _instance = new PoolManager()));
            return _instance;
        }
    }

    public IReadOnlyDictionary<Template, NewPool> Pools => _pools;

    private PoolConfigs PoolConfigs => _poolConfigs ??= GameMaster.OrriskitConfig?.PoolConfigs ?? new PoolConfigs();

    /// <summary>Fills the pools that the configuration names, one copy a frame.</summary>
    public IEnumerator Initialize(PoolConfigs poolConfigs)
    {
        if (_isInitialized)
        {
            Log.Exception("Pool manager was already initialized");
            yield break;
        }

        _isInitialized = true;
        yield return InitConfig(poolConfigs);
    }

    public IEnumerator InitConfig(PoolConfigs poolConfigs)
    {
        _poolConfigs = poolConfigs;
        foreach (var config in poolConfigs.Configs)
        {
            if (!_pools.TryGetValue(config.Template, out var pool))
                pool = _pools[config.Template] = NewPool(config.Template);
            yield return pool.InitEnumerated();
        }
    }

    public NewPool GetPool(Template template) => _pools.TryGetValue(template, out var pool) ? pool : CreateNewPool(template);

    public NewPool CreateNewPool(Template template)
    {
        var pool = _pools[template] = NewPool(template);
        pool.Init();
        return pool;
    }

    /// <summary>A copy of the template, switched on; it stays parked in the tree unless a parent is given. None when the template has no such component.</summary>
    public T? Spawn<T>(Template? template, SceneObject? parent = null) where T : Component
    {
        if (template == null)
        {
            Log.Error("template is null cannot spawn pooled object");
            return null;
        }

        var copy = GetPool(template).Spawn();
        if (copy.Get<T>() is not { } wanted)
        {
            copy.Get<PoolObject>()!.ReturnToPool();
            return null;
        }

        if (parent != null)
            copy.SetParent(parent);
        copy.Activate();
        return wanted;
    }

    /// <summary>From now on the copy returns to its pool when the parent is switched off or destroyed.</summary>
    public void SpawnUnderParent(Component spawnedObject, SceneObject parent)
    {
        if (spawnedObject.GetCachedPoolObject() is { } marker)
            (parent.Get<PoolObjectsParent>() ?? parent.AddComponent<PoolObjectsParent>()).Register(marker);
    }

    public void RemoveUnderParent(Component spawnedObject) => spawnedObject.Get<PoolObject>()?.LeaveParent();

    public void ReturnToPool(Component obj)
    {
        if (obj.GetCachedPoolObject() is { } marker)
            marker.ReturnToPool();
        else
            Log.Error($"'{obj.SceneObject.Name}' can't return to a pool: it carries no {nameof(PoolObject)}, so it was not spawned from one.");
    }

    private NewPool NewPool(Template template) => new(template, () => PoolConfigs, SceneObject);
}
