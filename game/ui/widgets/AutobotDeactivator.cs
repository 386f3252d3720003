namespace Tarvello;

/// <summary>Shows the automatic tappers only while one of them works.</summary>
public sealed class AutobotDeactivator : Component
{
    internal List<SwitchBehaviour> _botSlots = [];
    internal SceneObject _wrapper = null!;

    protected override void OnUpdate() => _wrapper.ChangeActive(_botSlots.Exists(static slot => slot.Value));
}
