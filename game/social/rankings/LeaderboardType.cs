/*
 * Names the kinds of player ranking; their numbers key the cache.
 */
namespace TarvelLogic;

public enum LeaderboardType
{
    Unknown = 0,
    Experience = 1,
    WeeklyExperience = 2,
    Event = 3,
    Mine = 4,
    MineFriendsAndGuild = 5,
}
