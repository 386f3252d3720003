using System.Numerics;
using Engine;

namespace OrrisKit;

/// <summary>Hears that the tile on which it stands came in again at the other end, or was reset.</summary>
public interface ISlideableItemPositionChangeCallbackReceiver
{
    void OnTilePositionChanged();
}

/// <summary>
/// An endless strip of tiles. It moves in fixed steps; whoever leaves at one end comes in at the other, as far beyond it as he had got,
/// so that no gap opens.
/// </summary>
public sealed class SlideableTilesBehaviour : Component
{
    private const float Nothing = 0.000001f;

    internal SlideableBackgroundTileBehaviour[] _toSlide = [];
    internal Vector2 _maxPosVector;
    internal Vector2 _minPosVector;
    internal Vector2 _direction = -Vector2.UnitX;

    /// <summary>Units a second, at a multiplier of 1.</summary>
    internal float _speed;

    public float SpeedMul { get; set; } = 1;

    public float Speed => _speed * SpeedMul;

    public void UpdateSpeedMul(float mul) => SpeedMul = mul;

    /// <summary>Every tile back to its place, with something new on it.</summary>
    public void Reset()
    {
        foreach (var tile in _toSlide)
            tile.Reset();
    }

    protected override void OnFixedUpdate()
    {
        if (Math.Abs(Speed) <= Nothing)
            return;
        var move = _direction * Speed * (float)Time.FixedDelta;
        foreach (var tile in _toSlide)
            tile.Slide(move, _minPosVector, _maxPosVector);
    }

    protected override void OnLateUpdate()
    {
        if (Math.Abs(Speed) <= Nothing)
            return;
        var stage = Stage.Of(this);
        foreach (var tile in _toSlide)
            tile.Show(stage);
    }
}

/// <summary>One tile of a strip. Each time it comes in again it may show another of its things.</summary>
public sealed class SlideableBackgroundTileBehaviour(Vector2 start) : Component
{
    internal SceneObject[] _possibleSceneObjects = [];
    internal ISlideableItemPositionChangeCallbackReceiver[] _callbackReceivers = [];

    /// <summary>After a reset it shows <see cref="_forcedSceneObject"/> so many times, and only then what chance says.</summary>
    internal int _forcedCount;
    internal SceneObject? _forcedSceneObject;

    private Glide _glide;
    private int _forcedLeft;

    /// <summary>Strips that are played on throw the same dice for the same round.</summary>
    internal Random? Chance { get; set; }

    public void Reset()
    {
        _glide.Put(Box, start);
        _forcedLeft = _forcedCount;
        OnTilePositionChanged();
    }

    public void OnTilePositionChanged()
    {
        SwapGo();
        foreach (var receiver in _callbackReceivers)
            receiver.OnTilePositionChanged();
    }

    internal void Slide(Vector2 move, Vector2 min, Vector2 max)
    {
        var (next, span) = (_glide.Place + move, max - min);
        var turn = new Vector2(Turn(next.X, min.X, max.X, span.X), Turn(next.Y, min.Y, max.Y, span.Y));
        if (turn != Vector2.Zero)
        {
            _glide.Put(Box, _glide.Place + turn);
            OnTilePositionChanged();
        }

        _glide.Move(Box, move);
    }

    internal void Show(Stage? stage) => _glide.Show(Box, stage);

    protected override void OnEnable() => Reset();

    private static float Turn(float at, float min, float max, float span) => span <= 0 ? 0 : at >= max ? -span : at <= min ? span : 0;

    private void SwapGo()
    {
        if (_possibleSceneObjects.Length == 0)
            return;
        var isForced = _forcedLeft > 0;
        var shown = isForced ? _forcedSceneObject : _possibleSceneObjects[(Chance ?? Luck.Dice).Next(_possibleSceneObjects.Length)];
        _forcedLeft--;
        foreach (var one in _possibleSceneObjects)
            one.ChangeActive(one == shown);
        // It may be something that chance never brings.
        _forcedSceneObject.ChangeActive(_forcedSceneObject == shown);
    }
}
