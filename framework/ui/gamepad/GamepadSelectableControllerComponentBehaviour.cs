using Engine;

namespace OrrisKit;

/// <summary>Something that the player can choose with the gamepad.</summary>
public class GamepadSelectableControllerComponentBehaviour : GamepadOverrideComponentBehaviour, IGamepadSelectableController
{
    /// <summary>Shown while it is chosen.</summary>
    internal SceneObject? _selected;

    /// <summary>Runs when it is chosen, and when it no longer is.</summary>
    internal Action? OnSelectedAction;

    public virtual int SnapIndex { get; set; }

    public virtual bool IsSelected { get; set; }

    public virtual void ChangeSelected(bool isSelected, bool invokeOnSelectedAction)
    {
        IsSelected = isSelected;
        _selected?.SetActive(isSelected);
        foreach (var button in _baseButtons)
            button.ChangeState(isSelected);
        if (invokeOnSelectedAction)
            OnSelectedAction?.Invoke();
    }

    protected override void OnEnable() => ChangeSelected(false, false);
}

/// <summary>Also knows places where things can be dropped.</summary>
public sealed class GamepadSelectableControllerWithDropZonesComponentBehaviour : GamepadSelectableControllerComponentBehaviour
{
    private List<IGamepadOverrideDragDestination>? _zones;

    public override IReadOnlyList<IGamepadOverrideDragDestination>? DropZones => _zones;

    protected override void OnCreate()
    {
        base.OnCreate();
        _zones = Get<IDragDestinationsRegister>()?.GetDropZones();
        if (_zones == null && IsGamepadConnected)
            Log.Exception("Can't get IDragDestinationRegisterer Componen");
    }
}

/// <summary>Can be dropped into the place in front.</summary>
public sealed class GamepadSelectableDraggableComponent : GamepadSelectableControllerComponentBehaviour
{
    private IGamepadOverrideDraggable? _draggable;

    private IEnumerable<IGamepadOverrideDragDestination> Accepting => _draggable is { } draggable
        ? GameMaster.GamepadControlsOverrideManager?.CurrentTopController.DropZones?.Where(zone => zone.IsAbleToBeDropped(draggable)) ?? []
        : [];

    /// <summary>The first place that takes it gets it.</summary>
    public void TryDrop() => Accepting.FirstOrDefault()?.GamepadOverrideTryDrop(_draggable!);

    public bool IsAbleToDropDraggable() => Accepting.Any();

    protected override void OnCreate()
    {
        base.OnCreate();
        _draggable = Get<IGamepadOverrideDraggable>();
    }
}
