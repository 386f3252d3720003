using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>Lets a thing swell for a moment: it has done something, or was given something.</summary>
internal sealed class Bounce : Component
{
    private const float Seconds = 0.25f;

    private Tween? _tween;

    /// <param name="strength">The share by which it grows at most.</param>
    public void Play(float strength)
    {
        if (!IsRunning)
            return;
        _tween?.StopAndDestroy();
        _tween = new TweenFloat(at => Box.Scale = new Vector2(1 + (strength * MathF.Sin(at * MathF.PI))), 0, 1)
        {
            Creator = this, Time = Seconds, OnFinished = () => Box.Scale = Vector2.One,
        };
        _tween.Play();
    }

    protected override void OnDisable()
    {
        _tween?.StopAndDestroy();
        Box.Scale = Vector2.One;
    }
}
