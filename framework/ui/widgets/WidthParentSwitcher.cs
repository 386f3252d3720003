using Engine;

namespace OrrisKit.ScreenWidthParentSwitcher;

/// <summary>Moves elements to another parent where the screen is wide enough. It looks once, shortly after it was created.</summary>
public sealed class WidthParentSwitcher : Component
{
    private const double Delay = 0.05;

    internal SceneObject _parentWidth = null!;
    internal List<ControledElement> _elements = [];

    /// <param name="MinWidthToSwitch">From this width on the element lies under <paramref name="TargetParent"/>.</param>
    /// <param name="SetAsLast">The element becomes the last child of its new parent, else the first.</param>
    public readonly record struct ControledElement(SceneObject Element, float MinWidthToSwitch, SceneObject BaseParent, SceneObject TargetParent, bool SetAsLast);

    public void SetParentNextFrame()
    {
        if (IsDestroyed)
            return;
        foreach (var (element, minWidth, baseParent, targetParent, setAsLast) in _elements)
        {
            var parent = _parentWidth.Box.Width >= minWidth ? targetParent : baseParent;
            if (element.Parent == parent)
                continue;
            element.SetParent(parent, keepsWorldPosition: true);
            if (!setAsLast)
                element.MakeFirstSibling();
        }
    }

    protected override void OnCreate() => RoutineInvoker.RunAfterSeconds(Delay, SetParentNextFrame);
}
