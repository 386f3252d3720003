namespace Tarvello;

/// <summary>An amount that runs to its new value instead of jumping there.</summary>
internal sealed class CountingLabel(Label label, Func<double, string>? format = null) : Component
{
    private double _from;
    private double _to;
    private float _left;
    private Wording _wording;

    /// <summary>Longer for what is worth watching.</summary>
    public float Seconds { get; init; } = 0.35f;

    public void Write(double amount)
    {
        _left = 0;
        _from = _to = amount;
        _wording = Wording.Now;
        label.Text = Format(amount);
    }

    public void CountTo(double amount)
    {
        var wording = Wording.Now;
        if (amount == _to && wording == _wording)
            return;
        _from = Shown;
        (_to, _wording) = (amount, wording);
        _left = Seconds;
    }

    protected override void OnLateUpdate()
    {
        if (_left <= 0)
            return;
        _left -= Time.UnscaledDelta;
        label.Text = Format(Shown);
    }

    /// <summary>Nobody sees it count while its screen is closed.</summary>
    protected override void OnDisable() => Write(_to);

    private string Format(double amount) => format?.Invoke(amount) ?? StringFormat.FormatCurrency(amount);

    private double Shown
    {
        get
        {
            var rest = Math.Max(0, _left / Seconds);
            return rest == 0 ? _to : _to - ((_to - _from) * rest * rest);
        }
    }
}
