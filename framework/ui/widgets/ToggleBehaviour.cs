/*
 * Turns over the boolean of the SwitchBehaviour beside it and keeps no copy, so the two can't
 * disagree.
 */
using Engine;

namespace OrrisKit;

/// <summary>Flips the switch on the same object, always at once.</summary>
public sealed class ToggleBehaviour : Component
{
    private SwitchBehaviour? _switch;

    public bool Value => Switch.Value;

    private SwitchBehaviour Switch => _switch ??= Get<SwitchBehaviour>()
        ?? throw new InvalidOperationException($"The toggle '{SceneObject.Path}' needs a {nameof(SwitchBehaviour)} on the same object.");

    public void Toggle() => SetValue(!Value);

    /// <summary>
    /// This also leaves the switch without fading for values set on it directly afterwards.
    /// </summary>
    public void SetValue(bool value) => Switch.SetValue(value, animate: false);
}
