using System.Collections;
using System.Numerics;
using Engine;

namespace OrrisKit;

/// <summary>The copies of one template: parked, switched off, until somebody wants them.</summary>
public sealed class NewPool(Template template, Func<PoolConfigs> configs, SceneObject parking)
{
    private readonly Queue<PoolObject> _pooledItemsQueue = [];

    public int ParkedCount => _pooledItemsQueue.Count;

    private int InitialSize => configs().GetPoolConfig(template)?.InitialTemplatesChunkSize ?? configs().BaseLoadingInitialTemplatesChunkSize;

    private int AdditionalSize => configs().GetPoolConfig(template)?.LoadingAdditionalTemplatesChunkSize ?? configs().BaseLoadingAdditionalTemplatesChunkSize;

    public void Init() => ExtendPool(InitialSize);

    /// <summary>Some copies may be there already, because somebody was quicker than the loading.</summary>
    public IEnumerator InitEnumerated() => ExtendPoolEnumerated(InitialSize - ParkedCount);

    public void ExtendPool(int chunkSize)
    {
        for (; chunkSize > 0; chunkSize--)
            SpawnObject();
    }

    /// <summary>One copy a frame, so that no frame is long.</summary>
    public IEnumerator ExtendPoolEnumerated(int chunkSize)
    {
        for (; chunkSize > 0; chunkSize--)
        {
            yield return null;
            SpawnObject();
        }
    }

    /// <summary>Makes one more copy and parks it.</summary>
    public void SpawnObject()
    {
        var copy = template();
        copy.SetActive(false);
        var marker = new PoolObject(this, copy.Box.Scale);
        copy.Add(marker);
        parking.Add(copy);
        _pooledItemsQueue.Enqueue(marker);
    }

    /// <summary>The copy that has been parked longest, at the template's size.</summary>
    public SceneObject Spawn()
    {
        PoolObject? marker;
        while (!_pooledItemsQueue.TryDequeue(out marker) || marker.IsDestroyed)
        {
            if (_pooledItemsQueue.Count == 0)
                ExtendPool(Math.Max(1, AdditionalSize));
        }

        marker.IsParked = false;
        marker.Box.Scale = marker.TemplateScale;
        return marker.SceneObject;
    }

    /// <summary>A copy can come back twice, by hand and with its parent; the second time changes nothing.</summary>
    public void ReturnToPool(PoolObject marker)
    {
        if (marker.IsParked || marker.IsDestroyed)
            return;
        marker.IsParked = true;
        marker.LeaveParent();
        marker.SceneObject.Deactivate();
        marker.SceneObject.SetParent(parking);
        _pooledItemsQueue.Enqueue(marker);
    }
}

/// <summary>Marks a pooled copy and knows its way home.</summary>
public sealed class PoolObject(NewPool pool, Vector2 templateScale) : Component
{
    public bool IsParked { get; internal set; } = true;

    /// <summary>The parent with which the copy returns, if it was registered under one.</summary>
    public SceneObject? MyParent { get; internal set; }

    internal Vector2 TemplateScale { get; } = templateScale;

    public void ReturnToPool() => pool.ReturnToPool(this);

    /// <summary>It returns with nobody any more.</summary>
    public void LeaveParent()
    {
        MyParent?.Get<PoolObjectsParent>()?.Remove(this);
        MyParent = null;
    }
}

/// <summary>Sends the copies that were registered under its object back to their pools when that object is switched off or destroyed.</summary>
public sealed class PoolObjectsParent : Component, IBeforeDestroy
{
    private readonly List<PoolObject> _objects = [];

    public void Register(PoolObject copy)
    {
        copy.LeaveParent();
        copy.MyParent = SceneObject;
        _objects.Add(copy);
    }

    public void Remove(PoolObject copy) => _objects.Remove(copy);

    protected override void OnDisable() => ReturnAll();

    public void OnBeforeDestroy() => ReturnAll();

    private void ReturnAll()
    {
        var copies = _objects.ToArray();
        _objects.Clear();
        foreach (var copy in copies)
            copy.ReturnToPool();
    }
}
