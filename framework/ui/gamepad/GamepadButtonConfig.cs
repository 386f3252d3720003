/*
 * Ties one button to an action and to the icons that ChangeState shows or hides.
 */
namespace OrrisKit;

/// <summary>What one button does, and the icons that say so.</summary>
public sealed class GamepadButtonConfig(Action? buttonAction, List<GamepadControllerHelperBehaviour>? helpers, GamePadButton gamePadButton) : IOverrideControlsClickableButton
{
    /// <summary>
    /// RemoveBaseButtonsExtension finds an extension by this very reference, so it must stay the
    /// same while the extension is in.
    /// </summary>
    public Action? ButtonAction = buttonAction;
    public List<GamepadControllerHelperBehaviour>? Helpers = helpers;
    internal GamePadButton _gamePadButton = gamePadButton;

    /// <summary>The icons show whether <see cref="selectableDraggableComponent"/> can be dropped here.</summary>
    public bool IsDraggableOverrideHelper;

    public GamepadSelectableDraggableComponent? selectableDraggableComponent;

    public GamePadButton GetButton() => _gamePadButton;

    public Action? GetClickAction() => ButtonAction;

    public void ChangeState(bool show)
    {
        // A drop helper ignores the argument and asks the draggable; without one the comparison
        // gives false and the icons are hidden.
        var isShown = IsDraggableOverrideHelper ? selectableDraggableComponent?.IsAbleToDropDraggable() == true : show;
        foreach (var helper in Helpers ?? [])
        {
            if (helper is { IsDestroyed: false })
                helper.Setup(_gamePadButton, isShown);
        }
    }
}
