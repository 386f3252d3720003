using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>Something in an event for which he has tapped: once, or as often as he grew impatient.</summary>
internal sealed class Wish
{
    private readonly Dictionary<string, bool> _calls = [];
    private bool _isQuick;

    public required string Name { get; init; }

    public required int EventId { get; init; }

    /// <summary>The call that asks for it, and the first thing that it says.</summary>
    public required (string Route, double What) Call { get; init; }

    /// <summary>What he has read on the button each time, in what lies on the server.</summary>
    public required List<(int Item, double Amount)[]> Agreed { get; init; }

    /// <summary>While he waited for this one.</summary>
    public Queue<Wish> TappedAgain { get; } = new();

    /// <summary>What he pays with on his own computer.</summary>
    public double Gems { get; init; }

    /// <summary>All of it, or so many draws.</summary>
    public required (int Item, double Amount)[] Things { get; init; }

    public int Draws { get; init; }

    /// <summary>The server has no reason to refuse it.</summary>
    public required Func<bool> IsPossible { get; init; }

    /// <summary>The game has written it down and not heard of it at once, so it was to follow.</summary>
    public bool IsPromised { get; private set; }

    public bool IsAnswered => _calls.ContainsValue(false) || (_calls.Count == 0 && _isQuick);

    public bool IsRefused => _calls.Count > 0 && !_calls.ContainsValue(true);

    public bool IsLost => IsPromised && GameManager.Backend.NewEvents.GetEventById(EventId)?.IsActive == true && IsPossible();

    /// <param name="open">Calls without an answer.</param>
    /// <param name="isLate">The line is broken, or the game was started anew.</param>
    /// <param name="isQuick">A call has come and gone that nobody has seen open.</param>
    public void Follow(List<OpenCall> open, bool isLate, bool isQuick)
    {
        _isQuick = isQuick;
        foreach (var id in _calls.Keys.ToArray())
            _calls[id] = open.Exists(call => call.Id == id);
        var mine = open.FindAll(call => call.EventId == $"{EventId}" && call.Route.EndsWith(Call.Route, StringComparison.Ordinal)
            && call.Params?.First().Value == $"{Call.What}" && call.Params.GetValueOrDefault("gems", "0") == $"{Gems}");
        foreach (var call in mine)
            _calls[call.Id] = true;
        if (mine.DistinctBy(static call => string.Join('&', call.Params!)).Count() < mine.Count)
            throw new Difference($"He has tapped for {Name} again while he waited, and the game asks twice.");
        IsPromised |= isLate && _calls.ContainsValue(true);
    }

    public double Come(Belongings mine, Belongings seen, Moment before, double now)
    {
        mine["gems"] = Math.Max(0, mine["gems"] - Gems);
        if (Draws > 0)
            Ripening.TakeDrawn(mine, seen, Things, Draws, now);
        foreach (var (item, amount) in Draws > 0 ? [] : Things)
            mine.Receive(item, amount, seen, now);
        return 0;
    }
}
