using Engine;

namespace OrrisKit.PoolingSystem;

/// <summary>A component that is kept in a named pool and told when it comes and goes.</summary>
public interface IPoolObject
{
    void OnReturnedToPool();

    void OnTakenFromPool();

    /// <summary>An object above this one is about to end and would take it along.</summary>
    void OnParentIsAboutToDestroy();

    int GetInstanceID();
}

/// <summary>Warns the pooled objects below it before its own object ends.</summary>
public sealed class PoolObjectsSaver : Component, IBeforeDestroy
{
    public void GetAllIIpoolObjects(SceneObject t, List<IPoolObject> list)
    {
        foreach (var child in t.Children)
        {
            if (child.Get<IPoolObject>() is { } found)
                list.Add(found);
            else
                GetAllIIpoolObjects(child, list);
        }
    }

    public void OnBeforeDestroy()
    {
        var components = new List<IPoolObject>();
        GetAllIIpoolObjects(SceneObject, components);
        foreach (var component in components)
            component.OnParentIsAboutToDestroy();
    }
}
