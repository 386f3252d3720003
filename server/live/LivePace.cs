namespace Tarvello.Server.Live;

/// <summary>
/// How much one player is told on all his lines together. A game needs a small part of it. Whoever listens to more, or listens to the same
/// many times over, hears more rarely and then only the newest state: however often others change it, it costs the server no more.
/// </summary>
internal sealed class LivePace
{
    private const long BytesEachSecond = 64 << 10;

    /// <summary>All that a game follows comes at once when it connects, and again when it has lost the line.</summary>
    private const long BytesAtOnce = 256 << 10;

    /// <summary>To look whether a listener has any news takes as long as to send that much.</summary>
    private const long BytesOfLook = 1 << 10;

    /// <summary>When all that he was told will have had its time.</summary>
    private long _rested;

    public bool IsRested => Interlocked.Read(ref _rested) <= Environment.TickCount64;

    /// <summary>Waits until he may hear more: for nearly everybody not at all.</summary>
    public Task RestAsync(CancellationToken end)
    {
        var rest = Interlocked.Read(ref _rested) - Environment.TickCount64 - TimeOf(BytesAtOnce);
        return rest > 0 ? Task.Delay(TimeSpan.FromMilliseconds(rest), end) : Task.CompletedTask;
    }

    /// <param name="looks">How many listeners may have news.</param>
    /// <param name="bytes">What they are told.</param>
    public void Add(int looks, long bytes)
    {
        var now = Environment.TickCount64;
        // He owes no time that has passed already.
        if (Interlocked.Read(ref _rested) is var rested && rested < now)
            Interlocked.CompareExchange(ref _rested, now, rested);
        Interlocked.Add(ref _rested, TimeOf((looks * BytesOfLook) + bytes));
    }

    private static long TimeOf(long bytes) => bytes * 1000 / BytesEachSecond;
}
