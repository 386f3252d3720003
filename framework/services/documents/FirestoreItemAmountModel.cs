using OrrisKit.InventoryModule;

namespace OrrisKit;

/// <summary>An amount of an item as a document stores it.</summary>
public sealed record FirestoreItemAmountModel
{
    public int Id { get; init; }

    public double Amount { get; init; }

    /// <summary>Left empty: the database fills in its own time.</summary>
    [ServerTimestamp]
    public object? UpdateTs { get; init; }
}

public static class FirestoreModelsExtensions
{
    public static ItemAmountModel ToItemAmount(this FirestoreItemAmountModel m) => new() { Id = m.Id, Amount = m.Amount };

    public static FirestoreItemAmountModel ToFirestoreItemAmount(this ItemAmountModel m) => new() { Id = m.Id, Amount = m.Amount };

    public static List<FirestoreItemAmountModel> ToFirestoreItemAmounts(this IEnumerable<ItemAmountModel> list) => [.. list.Select(ToFirestoreItemAmount)];

    public static List<ItemAmountModel> ToItemAmounts(this IEnumerable<FirestoreItemAmountModel> list) => [.. list.Select(ToItemAmount)];
}

/// <summary>A moment as the document database counts it.</summary>
public sealed class OrriskitFirestoreTimestampWrapper(double seconds, double nanoseconds)
{
    public double Seconds => seconds;

    public double Nanoseconds => nanoseconds;
}
