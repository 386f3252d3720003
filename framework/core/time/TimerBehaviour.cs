using Engine;

namespace OrrisKit;

/// <summary>A label that counts down to one moment and tells its owner once that it has come.</summary>
public sealed class TimerBehaviour : Component
{
    internal Label? _time;
    private double? _ts;
    private int _lastSec;
    private Action? _onTimeOut;
    private Component? _creator;

    /// <param name="creator">The owner; nobody is called back once it is gone.</param>
    public void StartTimer(double ts, Action? onFinish = null, Component? creator = null)
    {
        if (onFinish != null && creator == null)
            Log.Exception("Can't start timer without creator when onTimeOut is set");
        _ts = ts;
        _onTimeOut = onFinish;
        _creator = creator;
        _lastSec = int.MaxValue;
    }

    protected override void OnCreate() => _time ??= Get<Label>();

    protected override void OnUpdate()
    {
        if (_ts is not { } ts)
        {
            _time?.Text = "";
            return;
        }

        var left = Timer.GetSecondsLeft(ts);
        if (left == _lastSec)
            return;
        _lastSec = left;
        if (left > 0)
        {
            _time?.Text = Timer.GetSecLeftString(left);
            return;
        }

        _time?.Text = "";
        _ts = null;
        var onTimeOut = _onTimeOut;
        _onTimeOut = null;
        if (_creator is { IsDestroyed: false })
            onTimeOut?.Invoke();
    }
}
