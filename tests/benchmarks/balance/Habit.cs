namespace Tarvello.Benchmarks;

/// <summary>When a player has time for the game. All hours are those of a day.</summary>
/// <param name="Visits">The hour at which the game is opened, and for how many minutes.</param>
/// <param name="MinutesBetweenLooks">The game stays open, but he looks at it only now and then; 0 is always.</param>
internal sealed record Habit(string Name, (double Hour, double Minutes)[] Visits, double MinutesBetweenLooks = 0)
{
    public static readonly Habit[] All =
    [
        new("evening", [(20, 120)]),
        new("visitor", [(8, 10), (12.5, 10), (17, 10), (21.5, 10)]),
        new("daily", [(20, 10)]),
        new("marathon", [(8, 960)], MinutesBetweenLooks: 20),
    ];

    public static Habit Get(string name) => Array.Find(All, habit => habit.Name == name) ?? throw new ArgumentException($"No player is called {name}.");
}
