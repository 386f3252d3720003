namespace Tarvello;

/// <summary>Shows the automatic tappers only while one of them works.</summary>
public sealed class AutobotDeactivator(SceneObject wrapper) : Component
{
    internal readonly List<SwitchBehaviour> _botSlots = [];

    protected override void OnUpdate() => wrapper.ChangeActive(_botSlots.Exists(static slot => slot.Value));
}
