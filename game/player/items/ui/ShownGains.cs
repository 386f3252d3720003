using System.Numerics;

namespace Tarvello;

/// <summary>
/// While it is there, the player gets what a screen has just shown to him: it only flies home. What has to wait for him still comes into the light.
/// <code>using (new ShownGains(_ => new(place, new FlightHome.Way(60)))) quest.Claim();</code>
/// </summary>
/// <param name="from">Where a thing was shown, and how it leaves.</param>
internal sealed class ShownGains : IDisposable
{
    /// <summary>First everything else flies home.</summary>
    private const double SecondsToLeave = 0.6;

    private readonly Func<Item, int, (Vector2 Place, FlightHome.Way Way)>? _from;
    private readonly Action<List<Gain>>? _show;
    private readonly ShownGains? _outer = Current;
    private readonly List<Gain> _gains = [];

    public ShownGains(Func<Item, int, (Vector2 Place, FlightHome.Way Way)> from)
    {
        _from = from;
        Current = this;
    }

    /// <param name="show">Whoever gives it shows it in his own way.</param>
    public ShownGains(Action<List<Gain>> show)
    {
        _show = show;
        Current = this;
    }

    public static ShownGains? Current { get; private set; }

    /// <summary>Not even a box stands before what comes now; it can be opened where it lies.</summary>
    public bool NothingWaits { get; init; }

    public void Take(Gain gain) => _gains.Add(gain);

    public void Dispose()
    {
        Current = _outer;
        RewardPopupBehaviour.DontPlayAudioHack = false;
        _show?.Invoke(_gains);
        if (_from == null)
            return;
        foreach (var (index, gain) in Gain.AddUp(_gains).Index())
        {
            if (gain.Kind != GainKind.Passing && !NothingWaits)
            {
                RewardPopupBehaviour.DisplayLater(gain, SecondsToLeave);
                continue;
            }

            var (place, way) = _from(gain.Item, index);
            FlightHome.Begin(gain, place, way);
        }
    }
}
