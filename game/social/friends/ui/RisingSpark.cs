/*
 * Shows a spark that rises 190 units while it fades in and out, then returns unseen to its place
 * for the next flight. Create builds it, and Play does nothing unless the component is running.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A golden spark that goes up into the light and is gone.</summary>
internal sealed class RisingSpark : Component
{
    private const float Seconds = 0.7f;
    private const float Way = 190;

    private static readonly SoundSource Sound = new("enhance");

    private readonly CanvasGroup _group = new() { Alpha = 0, BlocksRaycasts = false };

    public SceneObject Create() => new("Spark", this, _group, new Drawing(static (painter, bounds) => painter.Spark(bounds, SKColor.Parse("#FFE08A"))) { CatchesPointer = false });

    public void Play(float delay)
    {
        if (!IsRunning)
            return;
        var start = Box.Position;
        new TweenFloat(at =>
        {
            Box.Position = start + new Vector2(0, Way * at);
            // Half a sine wave: invisible at both ends and brightest at 0.5, 95 units up.
            _group.Alpha = MathF.Sin(at * MathF.PI);
        }, 0, 1)
        {
            Creator = this, Delay = delay, Time = Seconds, UnscaledTime = true, AnimationCurve = Curves.EaseOut,
            OnFinished = () => (Box.Position, _group.Alpha) = (start, 0),
        }.Play();
        // Of several sparks started with staggered delays, only one without a delay makes the
        // sound.
        if (delay == 0)
            Sound.Play();
    }
}
