using Engine;

namespace Tarvello;

/// <summary>A number that runs up to its new value, so that the player sees it grow.</summary>
internal sealed class CountingNumber(Label label, Func<double, string> write) : Component
{
    private const float Seconds = 0.4f;

    private double _from;
    private double _to;
    private float _passed = Seconds;

    /// <param name="atOnce">Set for another thing than before, whose number has not grown.</param>
    public void Show(double value, bool atOnce = false)
    {
        if (atOnce || !IsRunning || !double.IsFinite(value))
        {
            _passed = Seconds;
        }
        else if (value != _to)
        {
            _from = Current;
            _passed = 0;
        }

        _to = value;
        label.Text = write(Current);
    }

    protected override void OnUpdate()
    {
        if (_passed >= Seconds)
            return;
        _passed += Time.Delta;
        label.Text = write(Current);
    }

    protected override void OnDisable() => Show(_to, atOnce: true);

    private double Current
    {
        get
        {
            if (_passed >= Seconds)
                return _to;
            var left = 1 - (_passed / Seconds);
            return _to + ((_from - _to) * left * left);
        }
    }
}
