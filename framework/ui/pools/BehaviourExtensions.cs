/*
 * Forwards to the one PoolManager and finds the PoolObject marker through which a copy knows its
 * pool.
 */
using Engine;

namespace OrrisKit;

/// <summary>Pooled copies in one call.</summary>
public static class BehaviourExtensions
{
    public static T? SpawnFromPool<T>(this Template template, SceneObject? parent = null) where T : Component =>
        PoolManager.Instance.Spawn<T>(template, parent);

    public static void ReturnToPool(this Component behaviour) => PoolManager.Instance.ReturnToPool(behaviour);

    /// <summary>
    /// Gives null when the marker is missing, which PoolManager.ReturnToPool and SpawnUnderParent
    /// check before going on.
    /// </summary>
    public static PoolObject? GetCachedPoolObject(this Component behaviour)
    {
        if (behaviour.Get<PoolObject>() is { } marker)
            return marker;
        Log.Exception("This is not pooled object " + behaviour.SceneObject.Name);
        return null;
    }
}
