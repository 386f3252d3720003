namespace Engine;

/// <summary>
/// Keeps a picture of its object with all below it: moving, fading and scaling the whole is cheap and fades it as one
/// piece. For windows that fly in, long lists and rich backgrounds. A group's opacity on the same object counts for the whole.
/// </summary>
public sealed class Layer : Component
{
    internal bool IsTooLarge { get; set; }

    protected internal override void OnEnable() => Screen.MarkDirty();

    protected internal override void OnDisable() => Screen.MarkDirty();
}
