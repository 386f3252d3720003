namespace Tarvello;

/// <summary>The row of shortcuts that the player chose.</summary>
public sealed class QuickAccessMenuBehaviour : Component
{
    public enum QuickAccessButton
    {
        Chat = 0,
        Inventory = 1,
        Trophies = 2,
        Guild = 3,
        Events = 4,
        Achievements = 5,
        Species = 6,
        Skills = 7,
    }
}
