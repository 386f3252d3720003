namespace Engine;

/// <summary>
/// Counts work that the game waits for while it runs outside the frame loop: requests, JSON on worker threads. A game that
/// plays on a clock of its own lets no time pass meanwhile, so that a reply never seems to take minutes.
/// </summary>
public static class OutsideWork
{
    private static int _count;

    public static bool IsUnderWay => Volatile.Read(ref _count) > 0;

    public static Token Begin()
    {
        Interlocked.Increment(ref _count);
        return new Token();
    }

    /// <summary>Waits, in real time, until nothing is under way; answers false when the limit ran out.</summary>
    public static bool Settle(TimeSpan limit) => !IsUnderWay || SpinWait.SpinUntil(static () => !IsUnderWay, limit);

    public sealed class Token : IDisposable
    {
        private int _isEnded;

        public void Dispose()
        {
            if (Interlocked.Exchange(ref _isEnded, 1) == 0)
                Interlocked.Decrement(ref _count);
        }
    }
}
