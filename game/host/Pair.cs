namespace Tarvello;

/// <summary>An id with the time or amount that belongs to it, as saves hold it.</summary>
public sealed class Pair<T, V>
{
    public T Key { get; set; } = default!;
    public V Value { get; set; } = default!;
}
