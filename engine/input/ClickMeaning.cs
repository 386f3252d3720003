namespace Engine;

/// <summary>
/// What a click does now, as far as a finger can tell that taps on without looking. A button that has come under it, or has changed what it
/// does, means something else.
/// </summary>
/// <param name="Name">Of the button, not of its row: a list shows its next thing in the same place.</param>
/// <param name="Look">A lit tab leads elsewhere than a dark one.</param>
/// <param name="Price">In what must never be spent by mistake; 0 costs nothing of that kind.</param>
public sealed record ClickMeaning(string Name, object? Look, string? Words = null, double Price = 0)
{
    /// <summary>A second click from habit would undo the first, or go on where nobody wanted to.</summary>
    public bool IsMeantOnce { get; init; }

    /// <summary>Since when the price has stood there.</summary>
    public double PricedSince { get; init; } = double.NegativeInfinity;

    /// <summary>Does no more than the other one did, and costs no more.</summary>
    public bool IsCoveredBy(ClickMeaning? other) =>
        other != null && Name == other.Name && Equals(Look, other.Look) && Words == other.Words && Price <= other.Price && (Price > 0 || other.Price == 0);
}
