namespace Engine;

/// <summary>
/// Counts work that the game waits for while it runs outside the frame loop: requests, JSON on worker threads. A game that
/// plays on a clock of its own lets no time pass meanwhile, so that a reply never seems to take minutes. Nobody waits for the
/// work of a game that has ended: its answers go nowhere.
/// </summary>
public static class OutsideWork
{
    private static readonly PerGame<Work> Present = new(static () => new Work());

    public static bool IsUnderWay => Volatile.Read(ref Present.Value.Count) > 0;

    public static Token Begin() => new(Present.Value);

    /// <summary>
    /// The task is such work to its very end. What ends within the task itself ends a moment before it, and on a busy machine that moment
    /// may last for many frames, which then pass without the reply.
    /// </summary>
    public static Task<T> During<T>(Task<T> task)
    {
        var work = Begin();
        task.ContinueWith(_ => work.Dispose(), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return task;
    }

    /// <summary>Waits, in real time, until nothing is under way; answers false when the limit ran out.</summary>
    public static bool Settle(TimeSpan limit) => !IsUnderWay || SpinWait.SpinUntil(static () => !IsUnderWay, limit);

    public sealed class Token : IDisposable
    {
        private readonly Work _work;
        private int _isEnded;

        internal Token(Work work)
        {
            _work = work;
            Interlocked.Increment(ref work.Count);
        }

        public void Dispose()
        {
            if (Interlocked.Exchange(ref _isEnded, 1) == 0)
                Interlocked.Decrement(ref _work.Count);
        }
    }

    internal sealed class Work
    {
        public int Count;
    }
}
