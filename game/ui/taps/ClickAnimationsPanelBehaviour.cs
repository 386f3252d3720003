using System.Numerics;

namespace Tarvello;

/// <summary>Lets icons fly from a place on the screen to a balance. They are made once and used in turn.</summary>
public abstract class ClickAnimationsPanelBehaviour : Component
{
    internal Template _animationObjectTemplate = null!;
    internal SceneObject _parentTransform = null!;
    internal Box _target = null!;
    internal int _maxNumberOfObjs = 24;

    private readonly Dictionary<int, ClickAnimationBehaviour> _spawnedAnimationObjects = [];
    private long _currentSlot;

    /// <summary>The next icon's index; each reading counts on.</summary>
    public int CurrentSlot => (int)(_currentSlot++ % _maxNumberOfObjs);

    public virtual void LaunchEnergyAnimationObject(Vector3 screenPosition)
    {
        if (GetEnergyObject(CurrentSlot) is not { } icon)
            return;
        icon.Reset();
        icon.LaunchAnimation(GetAnchoredPosition(new Vector2(screenPosition.X, screenPosition.Y)), GetAnchoredPosition(_target.WorldCenter), GetOnFinishAnimationEvent().Invoke);
    }

    public void PrepareObjects()
    {
        for (var i = 0; i < _maxNumberOfObjs; i++)
            GetEnergyObject(i)?.Reset();
    }

    public ClickAnimationBehaviour? GetEnergyObject(int index) =>
        ResourceLoader.Instantiate(_animationObjectTemplate, _parentTransform, index, _spawnedAnimationObjects);

    /// <summary>A place on the screen, seen from the middle of the panel.</summary>
    public Vector2 GetAnchoredPosition(Vector2 screenPosition)
    {
        var panel = _parentTransform.Box;
        return panel.FromWorld(screenPosition) - (panel.ActualSize * panel.Pivot);
    }

    /// <summary>The news of its landing.</summary>
    protected abstract Notice GetOnFinishAnimationEvent();

    protected override void OnCreate() => PrepareObjects();
}

/// <summary>Jules on their way from a tap.</summary>
public sealed class EnergyClickAnimationsPanelBehaviour : ClickAnimationsPanelBehaviour
{
    protected override Notice GetOnFinishAnimationEvent() => EventManager.OnEnergyAnimationFinished;

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen(EventManager.OnEnergyAnimationLaunched, LaunchEnergyAnimationObject);
    }
}

/// <summary>Watts on their way from an income object.</summary>
public sealed class PowderClickAnimationBehaviour : ClickAnimationsPanelBehaviour
{
    public void LaunchAnimation(double value) => LaunchEnergyAnimationObject(new Vector3(Input.PointerPosition, 0));

    protected override Notice GetOnFinishAnimationEvent() => EventManager.OnWattsAnimationFinished;

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen(EventManager.OnWattsAnimationLaunched, LaunchAnimation);
    }
}
