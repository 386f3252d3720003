using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>A lantern that flies off with a good wish, or because the string that held it has let go.</summary>
internal sealed class RisingLantern : Component
{
    private const float SecondsToSend = 0.6f;
    private const float SecondsToDrift = 2.4f;
    private const float Way = 190;
    private const float Drift = 40;

    private static readonly SoundSource Sound = new("enhance");

    private readonly CanvasGroup _group = new() { Alpha = 0, BlocksRaycasts = false };

    /// <param name="size">Of a lantern that hangs on an island.</param>
    public SceneObject Create(float size, string name) =>
        new SceneObject(name, this, _group) { PaperLantern.Loose(size).At(Anchor.Center) }.Size(PaperLantern.Width * size, PaperLantern.Height * size);

    /// <summary>A wish is on its way.</summary>
    public void Send(float delay)
    {
        Fly(SecondsToSend, delay, 0, static at => MathF.Sin(at * MathF.PI));
        if (delay == 0 && IsRunning)
            Sound.Play();
    }

    /// <summary>The blessing has ended.</summary>
    public void LetGo() => Fly(SecondsToDrift, 0, Drift, static at => 1 - at);

    private void Fly(float seconds, float delay, float drift, Func<float, float> shine)
    {
        if (!IsRunning)
            return;
        var start = Box.Position;
        new TweenFloat(at =>
        {
            Box.Position = start + new Vector2(drift * MathF.Sin(at * 5), Way * at);
            _group.Alpha = shine(at);
        }, 0, 1)
        {
            Creator = this, Delay = delay, Time = seconds, UnscaledTime = true, AnimationCurve = drift == 0 ? Curves.EaseOut : Curves.EaseIn,
            OnFinished = () => (Box.Position, _group.Alpha) = (start, 0),
        }.Play();
    }
}
