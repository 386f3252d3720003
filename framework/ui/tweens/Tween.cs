using Engine;

namespace OrrisKit.Tweens;

/// <summary>
/// One animation driven by code. It belongs to a component and goes on only while that component's object exists and is
/// switched on; otherwise it ends without <see cref="OnFinished"/>. It runs once: to animate again, make a new one.
/// </summary>
public class Tween
{
    private const float Nothing = 0.0001f;

    private float _currentTime;
    private bool _isRegistered;
    private bool _isDestroyed;
    private bool _isStarted;
    private bool _isPaused;
    private bool _isFinished;

    public Action<float>? OnDoProgress { get; set; }

    public Action? OnFinished { get; set; }

    /// <summary>The owner.</summary>
    public Component? Creator { get; set; }

    public AnimationCurve? AnimationCurve { get; set; }

    /// <summary>Seconds from the end of the delay to the end.</summary>
    public float Time { get; set; }

    /// <summary>Goes on while the game's time stands still.</summary>
    public bool UnscaledTime { get; set; }

    public float Delay { get; set; }

    public float TimeSpeedMultiplier { get; set; } = 1;

    public float CurrentTime => Math.Max(0, _currentTime - Delay);

    /// <summary>Not held to 1: on the last frame it may lie beyond.</summary>
    public float Progress => Math.Abs(Time) <= Nothing ? 0 : CurrentTime / Time;

    /// <summary>Starts, or goes on after a pause.</summary>
    public void Play()
    {
        if (Creator.IsDestroyed())
        {
            Log.Warning("Creator is null ");
            return;
        }

        _isStarted = true;
        _isPaused = false;
        if (_isRegistered)
            return;
        _isRegistered = true;
        TweensManager.RegisterTween(this);
    }

    public void Pause() => _isPaused = true;

    public void StopAndDestroy(bool dontInvokeOnFinishDelegate = false)
    {
        _isDestroyed = true;
        if (dontInvokeOnFinishDelegate)
            OnFinished = null;
    }

    /// <summary>Sets the speed; it does not add to an earlier one.</summary>
    public void MultiplySpeed(float timeToSpeedUp) => TimeSpeedMultiplier = timeToSpeedUp;

    public bool IsPaused() => _isPaused;

    public bool IsFinished() => _isFinished;

    public bool IsWaitingToBeDestroyed() => _isDestroyed;

    public void Update(float scaledDelta, float unscaledDelta)
    {
        if (_isDestroyed || _isFinished || _isPaused || !_isStarted || Creator.IsDestroyed())
            return;
        _currentTime += TimeSpeedMultiplier * (UnscaledTime ? unscaledDelta : scaledDelta);
        DoProgress(AnimationCurve?.Invoke(Progress) ?? Progress);
        if (CurrentTime >= Time)
            _isFinished = true;
    }

    public void InvokeOnFinishDelegate()
    {
        if (OnFinished == null || Creator.IsDestroyed())
            return;
        try
        {
            OnFinished();
        }
        catch (Exception exception)
        {
            Log.Exception($"Something went wrong when tried to call OnFinished callback: {exception}");
        }
    }

    /// <summary>The owner was switched off or destroyed.</summary>
    internal virtual void Abandon()
    {
    }

    protected virtual void DoProgress(float progress)
    {
        try
        {
            OnDoProgress?.Invoke(progress);
        }
        catch (Exception exception)
        {
            Log.Info(exception.Message);
            Log.Info("Creator: " + (Creator?.SceneObject.Name ?? "null"));
            Log.Error("There was an error in OnDoProgress");
        }
    }

    protected static float Lerp(float from, float to, float progress) => from + (Limit(progress) * (to - from));

    protected static float Limit(float progress) => Math.Clamp(progress, 0, 1);
}
