using System.Numerics;

namespace Tarvello;

/// <summary>
/// While it is there, the player gets what a screen has just shown to him: it only flies home. What has to wait for him still comes into the light.
/// <code>using (ShownGains.On(row)) quest.Claim();</code>
/// </summary>
/// <param name="from">Where a thing was shown, and how it leaves.</param>
internal sealed class ShownGains : IDisposable
{
    /// <summary>First everything else flies home.</summary>
    private const double SecondsToLeave = 0.6;

    private static readonly PerGame<(Vector2 Place, Vector2 Pointer)?> PressedByKey = new(static () => null);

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

    /// <summary>Each thing stands in the row under its own name. Jules come in numbers.</summary>
    public static ShownGains On(SceneObject row) => new((item, index) => (row.Find(item.GetName())?.Box.WorldCenter ?? row.Box.WorldCenter, WayOf(item, index)));

    /// <summary>The page shows them somewhere around what the player has just pressed.</summary>
    public static ShownGains AtFinger()
    {
        var finger = PressedByKey.Value is var (place, pointer) && pointer == Input.PointerPosition ? place : Input.TapPosition;
        return new ShownGains((item, index) => (finger, WayOf(item, index)));
    }

    /// <summary>A key has pressed the button there. Until the pointer moves, that is where the player looks.</summary>
    internal static void PressAt(Vector2 place) => PressedByKey.Value = (place, Input.PointerPosition);

    public static ShownGains? Current { get; private set; }

    /// <summary>Not even a box stands before what comes now; it can be opened where it lies.</summary>
    public bool NothingWaits { get; init; }

    private static FlightHome.Way WayOf(Item item, int index) => GameManager.Items.GetCurrencyOfItem(item.Id)?.Type == CurrencyType.Basic
        ? new FlightHome.Way(46, 0.46f, 0.06f, Pieces: 9, TellsAmount: true)
        : new FlightHome.Way(72, 0.5f, 0.1f + (0.06f * index), TellsAmount: true);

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
