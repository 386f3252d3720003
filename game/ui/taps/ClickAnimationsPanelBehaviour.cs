using System.Numerics;

namespace Tarvello;

/// <summary>Lets icons fly from a place on the screen to a balance. They are made once and used in turn.</summary>
public abstract class ClickAnimationsPanelBehaviour(string picture, Box target) : Component
{
    internal readonly Template _animationObjectTemplate = () => ClickAnimationBehaviour.Create(picture);
    internal readonly SceneObject _parentTransform = new SceneObject("Icons").Fill();
    internal readonly int _maxNumberOfObjs = 24;

    private readonly Dictionary<int, ClickAnimationBehaviour> _spawnedAnimationObjects = [];
    private long _currentSlot;

    /// <summary>The next icon's index; each reading counts on.</summary>
    public int CurrentSlot => (int)(_currentSlot++ % _maxNumberOfObjs);

    internal SceneObject Create(string name) => new SceneObject(name, this) { _parentTransform }.Fill();

    public virtual void LaunchEnergyAnimationObject(Vector3 screenPosition)
    {
        if (GetEnergyObject(CurrentSlot) is not { } icon)
            return;
        icon.Reset();
        icon.LaunchAnimation(GetAnchoredPosition(new Vector2(screenPosition.X, screenPosition.Y)), GetAnchoredPosition(target.WorldCenter), GetOnFinishAnimationEvent().Invoke);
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
public sealed class EnergyClickAnimationsPanelBehaviour(Box target) : ClickAnimationsPanelBehaviour("jules", target)
{
    protected override Notice GetOnFinishAnimationEvent() => EventManager.OnEnergyAnimationFinished;

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen(EventManager.OnEnergyAnimationLaunched, LaunchEnergyAnimationObject);
    }
}

/// <summary>Watts on their way from an income object.</summary>
public sealed class PowderClickAnimationBehaviour(Box target) : ClickAnimationsPanelBehaviour("watts", target)
{
    public void LaunchAnimation(double value) => LaunchEnergyAnimationObject(new Vector3(Input.PointerPosition, 0));

    protected override Notice GetOnFinishAnimationEvent() => EventManager.OnWattsAnimationFinished;

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen(EventManager.OnWattsAnimationLaunched, LaunchAnimation);
    }
}
