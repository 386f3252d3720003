using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>How things come and answer a touch, the same on every screen.</summary>
internal static class Motions
{
    public const float Short = 0.2f;

    private const float Rise = 60;
    private const float SmallestDialog = 0.92f;

    /// <summary>Sheets come from below while they fade in.</summary>
    public static void RiseIn(this Component owner, Box sheet) =>
        Run(owner, height => sheet.Position = sheet.Position with { Y = height }, -Rise, 0);

    /// <summary>Dialogs come a little towards the player.</summary>
    public static void GrowIn(this Component owner, Box window) =>
        Run(owner, scale => window.Scale = new Vector2(scale), SmallestDialog, 1);

    /// <summary>What is switched off stands at its end at once.</summary>
    private static void Run(Component owner, Action<float> move, float from, float to)
    {
        move(owner.IsRunning ? from : to);
        if (owner.IsRunning)
            new TweenFloat(move, from, to) { Creator = owner, Time = Short, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }
}
