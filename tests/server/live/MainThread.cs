/*
 * Runs actions on a single thread that takes them from a queue. Post only hands an action over,
 * while Run and Ask wait until it has run and bring its result or exception back to the caller.
 * Until repeats Ask until a condition holds.
 */
using System.Collections.Concurrent;

namespace Tarvello.Server.Tests.Live;

/// <summary>Stands in for the game's main thread: one action after another, in their order.</summary>
internal sealed class MainThread : IDisposable
{
    private readonly BlockingCollection<Action> _actions = [];
    private readonly Thread _thread;

    public MainThread()
    {
        _thread = new Thread(() =>
        {
            // Waits while the queue is empty, and ends when adding is completed and the rest has
            // been run.
            foreach (var action in _actions.GetConsumingEnumerable())
                action();
        });
        _thread.Start();
    }

    public void Post(Action action)
    {
        // What the network still brings after Dispose is dropped.
        if (!_actions.IsAddingCompleted)
            _actions.Add(action);
    }

    public void Run(Action action) => Ask(() =>
    {
        action();
        return true;
    });

    /// <summary>
    /// Must not be called from an action on this thread, which would then wait for itself.
    /// </summary>
    public T Ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>();
        _actions.Add(() =>
        {
            try
            {
                answer.SetResult(question());
            }
            catch (Exception error)
            {
                answer.SetException(error);
            }
        });
        // GetResult throws the exception of the question itself, not wrapped in an
        // AggregateException.
        return answer.Task.GetAwaiter().GetResult();
    }

    /// <summary>Waits for something that the network brings.</summary>
    public void Until(Func<bool> condition, string what)
    {
        // The condition is checked on the main thread, so it may read what callbacks write without
        // a lock.
        for (var end = DateTime.UtcNow.AddMinutes(3); !Ask(condition); Thread.Sleep(5))
            Assert.True(DateTime.UtcNow < end, "Not within three minutes: " + what);
    }

    public void Dispose()
    {
        // Without this the thread would wait for more actions and Join would not return.
        _actions.CompleteAdding();
        _thread.Join();
    }
}
