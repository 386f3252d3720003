namespace Engine;

/// <summary>Opacity and two separate switches for an object with everything below it. Opacities multiply down the tree, the switches must all be on.</summary>
public sealed class CanvasGroup : Component
{
    private float _alpha = 1;
    private bool _isInteractable = true;

    public float Alpha
    {
        get => _alpha;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_alpha == value)
                return;
            _alpha = value;
            Screen.MarkDirty();
        }
    }

    /// <summary>Off: buttons, toggles, sliders and fields below do not react and look disabled; plain pointer handlers still work.</summary>
    public bool IsInteractable
    {
        get => _isInteractable;
        set
        {
            if (_isInteractable == value)
                return;
            _isInteractable = value;
            Screen.MarkDirty();
        }
    }

    /// <summary>Off: the pointer passes through to what lies beneath.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    public static bool AreAllInteractable(SceneObject sceneObject)
    {
        for (var at = sceneObject; at != null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is { IsEnabled: true, IsInteractable: false })
                return false;
        }

        return true;
    }
}
