/*
 * Turns the nested lists of the models into vectors of the engine. BezierPath makes one
 * BezierCurve for each curve model, and each refresh clears the lists and fills them anew from
 * Data.
 */
using System.Numerics;
using OrrisKit.Networking;

namespace OrrisKit.DataObjects;

/// <summary>One curve of a path, by its control points.</summary>
public sealed class BezierCurve(BezierCurveModel model) : DataObject<BezierCurveModel>(model, false, true)
{
    private readonly List<Vector3> _points = [];

    /// <summary>
    /// A view of the live list: a refresh or a release changes what its holder sees.
    /// </summary>
    public IReadOnlyList<Vector3> Points => _points;

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        _points.Clear();
        // Missing Data or a missing list leaves the curve without points.
        _points.AddRange((Data?.Points ?? []).Select(static point => point.GetEngineVector3()));
    }

    protected override void ReleaseUnmanagedResources()
    {
        _points.Clear();
        base.ReleaseUnmanagedResources();
    }
}

/// <summary>A path made of curves.</summary>
public sealed class BezierPath(BezierPathModel model) : DataObject<BezierPathModel>(model, false, true)
{
    private readonly List<BezierCurve> _curves = [];

    public IReadOnlyList<BezierCurve> Curves => _curves;

    protected override void OnDataRefreshed()
    {
        base.OnDataRefreshed();
        _curves.Clear();
        // A refresh makes new curves instead of updating the old ones, so a curve taken from here
        // earlier no longer belongs to the path.
        _curves.AddRange((Data?.Curves ?? []).Select(static curve => new BezierCurve(curve)));
    }

    protected override void ReleaseUnmanagedResources()
    {
        _curves.Clear();
        base.ReleaseUnmanagedResources();
    }
}
