namespace Engine;

/// <summary>
/// What belongs to one game and not to the process, with the way in which it begins. Keep it in a static field: it enters itself
/// into the list that <see cref="Runtime.Start"/> goes through, so whoever plays several games one
/// after the other, such as a test, needs to know of none of it.
/// </summary>
/// <param name="begin">None begins with the type's own default.</param>
/// <param name="end">Takes leave of the last game's value.</param>
public sealed class PerGame<T>(Func<T>? begin = null, Action<T>? end = null) : PerGame
{
    public T Value = begin == null ? default! : begin();

    protected override void BeginAnew()
    {
        end?.Invoke(Value);
        Value = begin == null ? default! : begin();
    }
}

/// <inheritdoc cref="PerGame{T}"/>
public abstract class PerGame
{
    private static readonly List<PerGame> All = [];

    protected PerGame()
    {
        lock (All)
            All.Add(this);
    }

    /// <summary>The last game's state is gone.</summary>
    internal static void BeginAllAnew()
    {
        PerGame[] all;
        lock (All)
            all = [.. All];
        foreach (var one in all)
            one.BeginAnew();
    }

    protected abstract void BeginAnew();
}
