namespace Engine;

/// <summary>A button. Listeners are called in the order in which they were added.</summary>
public class Button : Control, IPointerClick
{
    public Button()
    {
    }

    public Button(Action onClick) => Clicked += onClick;

    public event Action? Clicked;

    /// <summary>With it one only taps on, as through rewards: every tap counts, however quickly they come.</summary>
    public bool TakesEveryTap { get; init; }

    /// <summary>A second click from habit would undo the first, or close what lies below, too.</summary>
    public bool IsMeantOnce { get; set; }

    public virtual ClickMeaning? Meaning => TakesEveryTap ? null : new ClickMeaning(SceneObject.Name, Look) { IsMeantOnce = IsMeantOnce };

    /// <summary>Some button was clicked, and has done its work.</summary>
    public static event Action<Button>? AnyClicked;

    public void RemoveAllListeners() => Clicked = null;

    /// <summary>Does what a tap does, when the button may be used.</summary>
    public void Click()
    {
        if (!CanInteract)
            return;
        Clicked?.Invoke();
        AnyClicked?.Invoke(this);
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    public virtual void OnPriceHeldBack()
    {
    }
}
