using Microsoft.Data.Sqlite;

namespace Tarvello.Server.Live;

/// <summary>What others see of a player beside his words, and where he belongs.</summary>
/// <param name="Frame">0 unless he is VIP.</param>
/// <param name="Rank">In his guild: 0 member, 1 officer, 2 leader.</param>
public sealed record LivePlayer(string UserId, string GuildId, string NickName, int Avatar, int Frame, int Rank);

/// <summary>What the live database asks the rest of the server about players.</summary>
public interface ILivePlayers
{
    /// <summary>The user who sent the request; null when user, device and token do not belong together.</summary>
    string? Identify(HttpContext request);

    LivePlayer? Find(SqliteConnection connection, string userId);
}
