using Engine;

namespace OrrisKit;

/// <summary>Tells once that its object is gone.</summary>
public sealed class DestroyNotifierBehaviour : Component
{
    public event Action? OnDestroyed;

    protected override void OnDestroy()
    {
        OnDestroyed?.Invoke();
        OnDestroyed = null;
    }
}
