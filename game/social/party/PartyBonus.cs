namespace Tarvello;

/// <summary>Events may put something of their own beside the rewards of a party. They say here what.</summary>
internal static class PartyBonus
{
    /// <summary>An event that does so can be entered now.</summary>
    public static Func<bool> IsActive { get; set; } = static () => false;

    /// <summary>By the milestone's id; none where the event has nothing for it.</summary>
    public static Func<int, List<Item>?> Of { get; set; } = static _ => null;
}
