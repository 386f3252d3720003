/*
 * Tells guild rankings apart; 0 also stands for a name not found.
 */
namespace TarvelLogic;

public enum GuildLeaderboardType
{
    Unknown = 0,
    Experience = 1,
    Party = 2,
}
