namespace TarvelLogic;

/// <summary>
/// Prices of one income object that were worked out before. They hold until it is enhanced. A rich player's purchase adds up a
/// thousand of them at once, again for every change of his balance.
/// </summary>
internal sealed class PriceList(Func<int, int, double> calculate)
{
    private readonly List<double> _prices = [];
    private int _first = -1;
    private int _step;

    /// <param name="amount">Objects owned.</param>
    /// <param name="step">Enhancements done.</param>
    public double Get(int amount, int step)
    {
        if (_first < 0 || step != _step || amount < _first || amount > _first + _prices.Count)
        {
            _prices.Clear();
            _first = amount;
            _step = step;
        }

        if (amount == _first + _prices.Count)
            _prices.Add(calculate(amount, step));
        return _prices[amount - _first];
    }
}
