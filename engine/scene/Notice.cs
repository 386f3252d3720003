namespace Engine;

/// <summary>
/// News that anybody may listen to. Keep it in a static field; whoever has news calls <c>Invoke</c>. Each listener
/// runs in a guard of its own: one that fails is reported and harms neither the others nor the caller.
/// </summary>
/// <remarks>Components listen by <see cref="Component.Listen(Notice, Action)"/>, which ends by itself. models keep a <see cref="Listening"/>.</remarks>
public sealed class Notice : NoticeBase<Action>
{
    public void Invoke()
    {
        var listeners = Listeners;
        foreach (var listener in listeners)
        {
            if (!IsStillThere(listeners, listener))
                continue;
            try
            {
                listener();
            }
            catch (Exception exception)
            {
                Faults.Report(listener, exception);
            }
        }
    }
}

/// <inheritdoc cref="Notice"/>
public sealed class Notice<T> : NoticeBase<Action<T>>
{
    public void Invoke(T news)
    {
        var listeners = Listeners;
        foreach (var listener in listeners)
        {
            if (!IsStillThere(listeners, listener))
                continue;
            try
            {
                listener(news);
            }
            catch (Exception exception)
            {
                Faults.Report(listener, exception);
            }
        }
    }
}

/// <inheritdoc cref="Notice"/>
public sealed class Notice<T1, T2> : NoticeBase<Action<T1, T2>>
{
    public void Invoke(T1 first, T2 second)
    {
        var listeners = Listeners;
        foreach (var listener in listeners)
        {
            if (!IsStillThere(listeners, listener))
                continue;
            try
            {
                listener(first, second);
            }
            catch (Exception exception)
            {
                Faults.Report(listener, exception);
            }
        }
    }
}

/// <summary>What all notices share: their listeners, in the order in which they came.</summary>
public abstract class NoticeBase<TListener> : INotice where TListener : Delegate
{
    protected NoticeBase() => Notices.Register(this);

    /// <summary>Replaced at every change, so that a running call keeps its own.</summary>
    protected TListener[] Listeners { get; private set; } = [];

    public bool HasListeners => Listeners.Length > 0;

    public void operator +=(TListener listener) => Listeners = [.. Listeners, listener];

    /// <summary>Takes off the listener that came last, as with delegates; one that isn't there is no fault.</summary>
    public void operator -=(TListener listener)
    {
        var index = Array.LastIndexOf(Listeners, listener);
        if (index >= 0)
            Listeners = [.. Listeners[..index], .. Listeners[(index + 1)..]];
    }

    /// <summary>Hears the news before all who listen already.</summary>
    public void AddFirst(TListener listener) => Listeners = [listener, .. Listeners];

    void INotice.Clear() => Listeners = [];

    /// <summary>Who was taken off by an earlier listener of the same news hears it no more.</summary>
    protected bool IsStillThere(TListener[] called, TListener listener) => ReferenceEquals(called, Listeners) || Array.IndexOf(Listeners, listener) >= 0;
}

/// <summary>What one listener hears, so that it can stop listening in one call. Components have <see cref="Component.Listen(Notice, Action)"/>.</summary>
public sealed class Listening
{
    private readonly List<Action> _ends = [];

    public void Add<TListener>(NoticeBase<TListener> notice, TListener listener) where TListener : Delegate
    {
        notice += listener;
        _ends.Add(() => notice -= listener);
    }

    /// <summary>As <see cref="Add"/>, before all who listen already.</summary>
    public void AddFirst<TListener>(NoticeBase<TListener> notice, TListener listener) where TListener : Delegate
    {
        notice.AddFirst(listener);
        _ends.Add(() => notice -= listener);
    }

    public void End()
    {
        foreach (var end in _ends)
            end();
        _ends.Clear();
    }
}

internal interface INotice
{
    void Clear();
}

/// <summary>All notices of the program. A game that ends in a process that goes on, as in tests, leaves its listeners behind.</summary>
public static class Notices
{
    private static readonly List<INotice> All = [];

    /// <summary>Nobody listens to anything any more.</summary>
    public static void Clear()
    {
        lock (All)
        {
            foreach (var notice in All)
                notice.Clear();
        }
    }

    internal static void Register(INotice notice)
    {
        lock (All)
            All.Add(notice);
    }
}
