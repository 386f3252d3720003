namespace Tarvello;

/// <summary>An amount that runs to its new value instead of jumping there.</summary>
internal sealed class CountingLabel(Label label) : Component
{
    private const float Seconds = 0.35f;

    private double _from;
    private double _to;
    private float _left;

    public void Write(double amount)
    {
        _left = 0;
        _from = _to = amount;
        label.Text = StringFormat.FormatCurrency(amount);
    }

    public void CountTo(double amount)
    {
        _from = Shown;
        _to = amount;
        _left = Seconds;
    }

    protected override void OnLateUpdate()
    {
        if (_left <= 0)
            return;
        _left -= Time.UnscaledDelta;
        label.Text = StringFormat.FormatCurrency(Shown);
    }

    private double Shown
    {
        get
        {
            var rest = Math.Max(0, _left / Seconds);
            return rest == 0 ? _to : _to - ((_to - _from) * rest * rest);
        }
    }
}
