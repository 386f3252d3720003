namespace Tarvello.Benchmarks;

/// <summary>When a player has time for the game.</summary>
/// <param name="Visits">The hour of the day at which the game is opened, and for how many minutes.</param>
/// <param name="TrophiesADay">So many the plan of all goods lets him craft.</param>
/// <param name="MinutesBetweenLooks">The game stays open, but he looks at it only now and then; 0 is always.</param>
internal sealed record Habit(string Name, (double Hour, double Minutes)[] Visits, double TrophiesADay, double MinutesBetweenLooks = 0)
{
    public static readonly Habit Evening = new("evening", [(20, 120)], 0.4);

    public static readonly Habit[] All =
    [
        Evening,
        new("visitor", [(8, 10), (12.5, 10), (17, 10), (21.5, 10)], 0.4),
        new("daily", [(20, 10)], 0.19),
        new("marathon", [(8, 960)], 0.7, MinutesBetweenLooks: 20),
    ];
}

/// <summary>When a player ends a run.</summary>
/// <param name="Growth">As soon as it multiplies his experience by this much,</param>
/// <param name="Days">and the next eon, or after the last one the next research, is this far away.</param>
internal sealed record Patience(double Growth, double Days)
{
    /// <summary>Nobody knows the best moment, so the pace is an average of these.</summary>
    public static readonly Patience[] All = [new(2.5, 0.1), new(5, 0.1), new(2.5, 0.3), new(5, 0.3), new(5, 1)];

    public static readonly Patience Endless = new(double.PositiveInfinity, 0);
}

/// <summary>What a player leaves out, to see what it is worth, or takes on top.</summary>
internal enum Difference
{
    None,
    NoSpecies,
    NoSkills,
    NoTrophies,
    NoExtraLevels,
    NoPotions,

    /// <summary>Every video and free offer.</summary>
    AllOffers,

    /// <summary>Among nine like him, see <see cref="GuildLife"/>.</summary>
    InGuild,

    /// <summary>Digs in the mine and enhances his soul, see <see cref="Underground"/>.</summary>
    InMine,

    /// <summary>Takes part in every event, see <see cref="EventLife"/>.</summary>
    InEvents,
}
