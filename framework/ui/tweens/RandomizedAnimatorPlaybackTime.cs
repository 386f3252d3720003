using Engine;

namespace CaskmereHoldings;

/// <summary>
/// Begins an animation somewhere in its middle, so that many copies of one thing don't move in step. Stands on the same object as
/// its <see cref="ClipPlayer"/>, behind it.
/// </summary>
public sealed class RandomizedAnimatorPlaybackTime : Component
{
    /// <summary>Seconds.</summary>
    internal float Min;

    internal float Max;

    private ClipPlayer? _animator;

    protected override void OnCreate() => _animator = Get<ClipPlayer>();

    protected override void OnEnable() => _animator?.Advance(Min + (Luck.Dice.NextSingle() * (Max - Min)));
}
