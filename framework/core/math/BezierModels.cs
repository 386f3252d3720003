/*
 * Holds the control points of a path as nested lists, from which BezierPath builds its curves, and
 * a component that keeps one built path until Setup replaces it or its object is destroyed.
 */
using Engine;
using OrrisKit.DataObjects;

namespace OrrisKit;

public sealed class BezierCurveModel
{
    public List<SerializableVector3> Points { get; set; } = [];
}

public sealed class BezierPathModel
{
    public List<BezierCurveModel> Curves { get; set; } = [];
}

/// <summary>Holds a path for whatever moves along it.</summary>
public sealed class BezierPathBehaviour : Component
{
    private BezierPath? _path;

    public BezierPath? Path => _path;

    public void Setup(BezierPath? path) => _path = path;

    protected override void OnDestroy() => _path = null;
}
