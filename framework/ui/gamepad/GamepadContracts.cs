using Engine;

namespace OrrisKit;

/// <summary>A place through which the player moves with the gamepad, such as a popup.</summary>
public interface IGamepadController
{
    IReadOnlyList<IGamepadOverrideDragDestination>? DropZones { get; }

    /// <summary>Places on top of this one, the nearest last.</summary>
    List<IGamepadController> OverrideControllers { get; set; }

    /// <summary>Only its own buttons work.</summary>
    bool MuteOtherButtons { get; set; }

    /// <summary>What each button does now, by the button's number.</summary>
    GamepadButtonConfig?[] OverridenButtons { get; }

    List<IGamepadSelectableController>? Selectables { get; }

    IGamepadController CurrentTopController { get; }

    void RegisterOverrideController(IGamepadController? controller);

    void UnregisterOverrideController(IGamepadController? controller);

    bool IsThisControllerOverriden(IGamepadController controller);

    void RegisterSelectables(List<IGamepadSelectableController>? selectables, bool isGrid, int slotsInRow);

    void RegisterSelectablesAsync<T>(List<T> selectables, bool isGrid, int slotsInRow) where T : Component;

    int GetOriginalId();

    void RegisterPreRegisteredSelectables();

    void ClearCache();

    void StopAllRoutines();
}

/// <summary>Something that can be chosen in such a place. While it is, its own buttons come first.</summary>
public interface IGamepadSelectableController : IGamepadController
{
    /// <summary>Its number in the list that follows it.</summary>
    int SnapIndex { get; set; }

    bool IsSelected { get; set; }

    void ChangeSelected(bool isSelected, bool invokeOnSelectedAction);
}

public interface IOverrideControlsClickableButton
{
    GamePadButton GetButton();

    Action? GetClickAction();

    void ChangeState(bool show);
}

/// <summary>Takes what is dropped with the gamepad.</summary>
public interface IGamepadOverrideDragDestination
{
    SceneObject? DraggableDestinationSelectionGraphics { get; }

    bool IsAbleToBeDropped(IGamepadOverrideDraggable draggable);

    void GamepadOverrideTryDrop(IGamepadOverrideDraggable draggable);

    void ChangeSelected(bool isSelected);
}

public interface ITypedDragDestination<T> : IGamepadOverrideDragDestination where T : class
{
    bool IsAbleToBeDropped(T draggable);

    void GamepadOverrideTryDrop(T draggable);
}

public static class TypedDragDestinationInterfaceExtenstions
{
    /// <summary>None when it is of another kind.</summary>
    public static T? GetDraggable<T>(this ITypedDragDestination<T> destination, object? draggable) where T : class => draggable as T;
}

public interface IGamepadOverrideDraggable
{
    void TryDrop();
}

public interface IDragDestinationsRegister
{
    List<IGamepadOverrideDragDestination> GetDropZones();
}

public interface ISelectableController
{
    IGamepadSelectableController? Selectable { get; }
}

public interface ISelectableRegisterer
{
    void RegisterSelectables();
}
