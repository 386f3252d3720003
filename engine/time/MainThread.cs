using System.Collections.Concurrent;

namespace Engine;

/// <summary>Brings work from any thread to the frame loop. Posted work never runs inside the posting call.</summary>
public static class MainThread
{
    private static readonly PerGame<ConcurrentQueue<Action>> Posted = new(static () => new ConcurrentQueue<Action>());
    private static int _threadId = Environment.CurrentManagedThreadId;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == _threadId;

    public static void Post(Action action) => Posted.Value.Enqueue(action);

    /// <summary>Makes the calling thread the main one, and "await" on it come back to it.</summary>
    internal static void Claim()
    {
        _threadId = Environment.CurrentManagedThreadId;
        SynchronizationContext.SetSynchronizationContext(new Context());
    }

    /// <summary>Runs what was posted before this frame, in order; what fails does not stop the others.</summary>
    internal static void Drain()
    {
        var queue = Posted.Value;
        for (var left = queue.Count; left > 0 && queue.TryDequeue(out var action); left--)
            EngineLog.Shield("Work posted to the main thread failed", action);
    }

    private sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback callback, object? state) => MainThread.Post(() => callback(state));

        public override void Send(SendOrPostCallback callback, object? state)
        {
            if (IsCurrent)
            {
                callback(state);
                return;
            }

            using var done = new ManualResetEventSlim();
            MainThread.Post(() =>
            {
                try
                {
                    callback(state);
                }
                finally
                {
                    done.Set();
                }
            });
            done.Wait();
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
