namespace OrrisKit;

/// <summary>A component that wants to know when its object was made from a template, even while that object is switched off.</summary>
public interface ISpawnCallbackReceiver
{
    void OnSpawned();
}
