using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a scene with measures of its own inside this object's rectangle: in the middle, as large as it fits, cut at its
/// edges. The scene really stands there, so the pointer reaches it. <c>Scenes.Load("flight", frame.Place)</c> fills it with a registered one.
/// </summary>
public sealed class SceneFrame : Component, IArranged
{
    public Vector2 SceneSize { get; init; } = Screen.DesignSize;

    /// <summary>The scene fills the whole rectangle, and what has no room in it is cut off.</summary>
    public bool Covers { get; init; }

    /// <summary>The scene's own ground, of its own size.</summary>
    public SceneObject Place { get; } = new("Scene", new Mask());

    public SceneFrame(SceneObject? scene = null)
    {
        if (scene != null)
            Place.Add(scene);
    }

    protected internal override void OnCreate()
    {
        Place.Size(SceneSize.X, SceneSize.Y).At(Anchor.Center);
        SceneObject.Add(Place);
        if (Covers)
            SceneObject.Add(new Mask());
    }

    protected internal override void OnEnable()
    {
        Box.ChildrenAltered += Follow;
        Fit();
    }

    protected internal override void OnDisable()
    {
        Box.ChildrenAltered -= Follow;
        Layout.Forget(this);
    }

    void IArranged.ArrangeNow() => Fit();

    private void Follow() => Layout.Mark(this);

    private void Fit()
    {
        var scale = Box.ActualSize / SceneSize;
        Place.Box.Scale = new Vector2(Covers ? Math.Max(scale.X, scale.Y) : Math.Min(scale.X, scale.Y));
    }
}
