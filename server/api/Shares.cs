using Tarvello.Contract;

namespace Tarvello.Server;

/// <summary>What each may hold at once, such as connections or memory. A share is given back when it is disposed.</summary>
internal sealed class Shares(long most)
{
    private readonly Dictionary<string, long> _held = [];

    /// <returns>Null when there is not that much left for him.</returns>
    public IDisposable? Take(string who, long amount)
    {
        lock (_held)
        {
            var held = _held.GetValueOrDefault(who) + amount;
            if (held > most)
                return null;
            _held[who] = held;
        }
        return new Share(this, who, amount);
    }

    private void Return(string who, long amount)
    {
        lock (_held)
        {
            if (_held[who] == amount)
                _held.Remove(who);
            else
                _held[who] -= amount;
        }
    }

    private sealed class Share(Shares shares, string who, long amount) : IDisposable
    {
        private int _isReturned;

        public void Dispose()
        {
            if (Interlocked.Exchange(ref _isReturned, 1) == 0)
                shares.Return(who, amount);
        }
    }
}

/// <summary>How fast the players of one network may do something together: a few at once, then one after another. Only the thread that writes counts here.</summary>
internal sealed class Pace(int atOnce, TimeSpan rest)
{
    private const int MostRemembered = 1000;

    /// <summary>When each of them will have rested from all that he did.</summary>
    private readonly Dictionary<string, DateTimeOffset> _rested = [];

    public bool Take(string who, DateTimeOffset now)
    {
        if (_rested.Count > MostRemembered)
            foreach (var (name, end) in _rested)
                if (end <= now)
                    _rested.Remove(name);
        var rested = _rested.GetValueOrDefault(who);
        // Nobody owes more than that: the clock was set back.
        if (rested <= now || rested > now + (atOnce * rest))
            rested = now;
        if (rested + rest > now + (atOnce * rest))
            return false;
        _rested[who] = rested + rest;
        return true;
    }
}

/// <summary>What each network may use up in a day, such as new accounts. Only the thread that writes counts here, and no restart has to remember it.</summary>
internal sealed class DailyAllowance(double most)
{
    private readonly Dictionary<string, double> _used = [];
    private double _day;

    /// <summary>False, and nothing is counted, when there is not that much left for today.</summary>
    /// <param name="who">Whose it is; otherwise the caller's network's.</param>
    public bool Take(Call call, double amount, string? who = null)
    {
        who ??= call.Caller.Address;
        if (OnceADay.BeginOf(call.Now) is var today && today != _day)
        {
            _used.Clear();
            _day = today;
        }
        var used = _used.GetValueOrDefault(who) + amount;
        if (used > most)
            return false;
        _used[who] = used;
        return true;
    }
}
