using System.Numerics;
using Engine;

namespace OrrisKit;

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

    /// <summary>All tiles follow the first at steps of exactly <see cref="_tileSize"/>, which leads against the strip's direction.</summary>
    internal bool _usePixelPerfectPosition;

    internal Vector2 _tileSize;

    /// <summary>The same tiles in the order in which they leave.</summary>
    private readonly List<SlideableBackgroundTileBehaviour> _slideable = [];

    public float SpeedMul { get; set; } = 1;

    public float Speed => _speed * SpeedMul;

    public void UpdateSpeedMul(float mul) => SpeedMul = mul;

    /// <summary>Every tile back to its place, with something new on it.</summary>
    public void Reset()
    {
        _slideable.Clear();
        foreach (var tile in _toSlide)
            tile.Reset();
    }

    public void MovePixelPerfect(Vector2 move)
    {
        if (_slideable.Count == 0)
            _slideable.AddRange(_toSlide);
        var leaving = _slideable[0];
        var leaves = leaving.FindTurn(move, _minPosVector, _maxPosVector) != Vector2.Zero;
        if (leaves)
        {
            _slideable.RemoveAt(0);
            _slideable.Add(leaving);
        }

        var first = _slideable[0].Place;
        for (var i = 0; i < _slideable.Count; i++)
            _slideable[i].SlideFrom(first + (i * _tileSize), move);
        if (leaves)
            leaving.OnTilePositionChanged();
    }

    protected override void OnFixedUpdate()
    {
        if (Math.Abs(Speed) <= Nothing || _toSlide.Length == 0)
            return;
        var move = _direction * Speed * (float)Time.FixedDelta;
        if (_usePixelPerfectPosition)
        {
            MovePixelPerfect(move);
            return;
        }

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
