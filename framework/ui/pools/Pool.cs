/*
 * Fills itself in the constructor, lends objects through Get and takes them back through Return. A
 * prepared object stays in _preparedObjects while it is lent and is in _freeObjects only while
 * idle; an extra one is held only in _extraObjects. Return goes by these collections to destroy,
 * refuse, replace or park what it is handed. Failures are logged and come back as null or false.
 */
using Engine;

namespace OrrisKit.PoolingSystem;

/// <summary>
/// A fixed number of objects made up front. When all are in use it makes extra ones, which end when they come back.
/// </summary>
public sealed class Pool
{
    private readonly string _poolName;
    private readonly SceneObject _parent;
    private readonly Template? _template;
    private readonly HashSet<IPoolObject> _freeObjects = [];
    /// <summary>
    /// Keyed by GetInstanceID, so an object's id must not change while the pool knows it.
    /// </summary>
    private readonly Dictionary<int, IPoolObject> _preparedObjects = [];
    private readonly HashSet<IPoolObject> _extraObjects = [];

    public Pool(string poolName, SceneObject poolParent, int poolObjectsCount, Template? template)
    {
        _poolName = poolName;
        _parent = poolParent;
        _template = template;
        if (template == null)
            LogError("There is no template to fill the pool from.");
        else
            IsInitialized = InitializePool(poolObjectsCount);
    }

    public bool IsInitialized { get; }

    public int FreeObjectsCount() => _freeObjects.Count;

    /// <summary>All that were made and still exist, the extra ones too.</summary>
    public int WholeCount() => _preparedObjects.Count + _extraObjects.Count;

    /// <summary>
    /// With two prepared objects both lent, a third call makes an extra one and WholeCount is 3;
    /// returning that one destroys it and the count is 2 again. Null means the template gave
    /// nothing usable.
    /// </summary>
    public IPoolObject? Get()
    {
        if (_freeObjects.Count == 0)
        {
            if (Instantiate() is not { } extra)
                return null;
            _extraObjects.Add(extra);
            return extra;
        }

        var taken = _freeObjects.First();
        _freeObjects.Remove(taken);
        taken.OnTakenFromPool();
        return taken;
    }

    public bool Return(IPoolObject? obj)
    {
        if (obj == null)
        {
            LogError("Cannot return null object");
            return false;
        }

        if (_extraObjects.Remove(obj))
        {
            Log("Didn't find object by instance id in pool. DESTROING, it can be additional object");
            Destroy(obj);
            return true;
        }

        // An extra object returned twice ends here, because its first return took it out of
        // _extraObjects.
        if (!_preparedObjects.TryGetValue(obj.GetInstanceID(), out var prepared))
        {
            LogError("Object is not from this pool, or it has come back before");
            return false;
        }

        // The dead object leaves both collections before Prepare adds a new one, so the number of
        // prepared objects holds if the template delivers. The result is false even then.
        if (prepared is Component { IsDestroyed: true })
        {
            LogError("Object has ended with its parent, another one takes its place");
            _freeObjects.Remove(prepared);
            _preparedObjects.Remove(obj.GetInstanceID());
            _ = Prepare();
            return false;
        }

        prepared.OnReturnedToPool();
        // Back under the pool's own object, it no longer ends with the borrower's parent.
        SetParent(prepared, _parent, worldPositionStays: true);
        if (_freeObjects.Add(prepared))
            return true;
        LogError("Object was already in pool of free objects!");
        return false;
    }

    public void SetParent(IPoolObject poolObj, SceneObject parent, bool worldPositionStays)
    {
        if (poolObj is Component component)
            component.SceneObject.SetParent(parent, worldPositionStays);
        else
            LogError($"{poolObj.GetType().Name} is no component, so it can't be put under '{parent.Name}'.");
    }

    /// <summary>
    /// Stops at the first failure but keeps what was made so far. A count of zero succeeds, and
    /// then each Get makes an extra object.
    /// </summary>
    private bool InitializePool(int count)
    {
        Log("initializing pool system");
        for (; count > 0; count--)
        {
            if (!Prepare())
                return false;
        }

        return true;
    }

    private bool Prepare()
    {
        if (Instantiate() is not { } made)
        {
            LogError("Pool wrongly initialized, object after instantiate is null");
            return false;
        }

        if (!_freeObjects.Add(made))
        {
            LogError("Pool wrongly initialized, object can't be added to _freeObjects pool");
            Destroy(made);
            return false;
        }

        _preparedObjects[made.GetInstanceID()] = made;
        return true;
    }

    private IPoolObject? Instantiate()
    {
        var copy = _template?.Invoke();
        if (copy == null)
        {
            LogError("Instantioned object is null");
            return null;
        }

        if (copy.Get<IPoolObject>() is not { } made)
        {
            LogError("Can't find component that implement IPoolObject");
            return null;
        }

        _parent.Add(copy);
        return made;
    }

    private void Destroy(IPoolObject obj)
    {
        // An extra object may already have ended with its parent, so it is not destroyed again.
        if (obj is not Component component)
            LogError($"{obj.GetType().Name} is no component, so it can't be destroyed.");
        else if (!component.IsDestroyed)
            component.SceneObject.Destroy();
    }

    /// <summary>
    /// Inside this class the plain name Log means this method, so the logger needs its namespace.
    /// </summary>
    private void Log(string text) => OrrisKit.Log.Info("!- POOL (" + _poolName + "):" + text);

    private void LogError(string text) => OrrisKit.Log.Error("!- POOL (" + _poolName + "):" + text);
}
