using Engine;

namespace OrrisKit;

/// <summary>Stands on everything that was made from downloadable content and tells when it is gone.</summary>
public sealed class AddressableSystemNotifier : Component
{
    public event Action<AddressableSystemNotifier>? OnSceneObjectDestroyed;

    public AssetReference? Reference { get; set; }

    protected override void OnDestroy() => OnSceneObjectDestroyed?.Invoke(this);
}
