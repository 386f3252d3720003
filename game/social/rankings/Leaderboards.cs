namespace TarvelLogic;

public sealed class Leaderboards;

public sealed class GuildLeaderboards;
