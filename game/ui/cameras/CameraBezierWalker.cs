using System.Numerics;

namespace Tarvello;

public enum LookAtMode
{
    None = 0,

    /// <summary>Ahead, along the way.</summary>
    SplineTangent = 1,

    /// <summary>As each point of the way says.</summary>
    SplineExtraData = 2,
}

/// <summary>A camera on a way through a scene: the player scrolls it along. It turns only while it moves, a little with each step.</summary>
public sealed class CameraBezierWalker
{
    internal LookAtMode lookAt = LookAtMode.SplineTangent;
    internal float _rotationLerpModifier = 10;

    private readonly Node _camera;
    private readonly ScrollView _scroll;
    private float _normalizedT;
    private bool _disableCallback;

    public CameraBezierWalker(Node camera, Spline spline, ScrollView scroll)
    {
        (_camera, Spline, _scroll) = (camera, spline, scroll);
        scroll.Scrolled += () => OnScrollValueChanged(scroll.VerticalPosition);
    }

    public Spline Spline { get; }

    public bool MovingForward => true;

    /// <summary>How far along the way it is; the scroll view goes with it.</summary>
    public float NormalizedT
    {
        get => _normalizedT;
        set
        {
            _disableCallback = true;
            _normalizedT = value;
            _scroll.VerticalPosition = value;
            Execute(0);
            UpdateLookAt();
            _disableCallback = false;
        }
    }

    /// <param name="deltaTime">It makes no difference: the player moves it.</param>
    public void Execute(float deltaTime) => _camera.Position = Spline.GetPoint(_normalizedT);

    public void OnScrollValueChanged(float value)
    {
        if (!_disableCallback)
            NormalizedT = Math.Clamp(value, 0, 1);
    }

    public void UpdateLookAt()
    {
        if (lookAt == LookAtMode.None)
            return;
        var goal = new Node { Rotation = lookAt == LookAtMode.SplineExtraData ? Spline.GetRotation(_normalizedT) : _camera.Rotation };
        if (lookAt == LookAtMode.SplineTangent)
            goal.LookAt(Spline.GetTangent(_normalizedT));
        _camera.Rotation = Quaternion.Lerp(_camera.Rotation, goal.Rotation, Math.Clamp((float)Time.Delta * _rotationLerpModifier, 0, 1));
    }
}

/// <summary>Whoever comes back to a scene finds its camera where he left it, until the game ends.</summary>
public sealed class CameraBezierRememberer(int id, CameraBezierWalker walker)
{
    private static readonly Dictionary<int, float> _idToVal = [];

    public void OnEnable()
    {
        if (_idToVal.TryGetValue(id, out var place))
            walker.NormalizedT = place;
    }

    public void OnDisable() => _idToVal[id] = walker.NormalizedT;
}
