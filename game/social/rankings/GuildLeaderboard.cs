namespace TarvelLogic;

/// <summary>A ranking of guilds as the server counted it.</summary>
public sealed class GuildLeaderboard(GuildLeaderboardModel? model) : DataObject<GuildLeaderboardModel>(model)
{
    public string Type => Data.Type;

    public double LastRefreshTs => Data.LastRefreshTs;

    public double NextRefreshTs => Data.NextRefreshTs;

    public double NextMonthTs => Data.NextMonthTs;

    public List<GuildRank> Ranking => field ??= GuildRank.GetList(Data.Ranking);

    /// <summary>Its season was over when it was asked for.</summary>
    internal bool IsResult { get; init; }

    /// <summary>What is over doesn't change any more.</summary>
    public bool IsValid(int? season) =>
        (IsResult && season != null && season != GameManager.Backend.GuildParty.Season && GetLeaderboardType() == GuildLeaderboardType.Party) || Timer.ServerTimestamp() <= NextRefreshTs;

    public int SecondsLeftTillRefresh() => Timer.GetSecondsLeft(NextRefreshTs, true);

    public GuildLeaderboardType GetLeaderboardType() => GameManager.Backend.GuildLeaderboards.GetLeaderboardType(Type);
}

/// <summary>A guild's place in a ranking.</summary>
public sealed class GuildRank(GuildRankModel? model) : MiniGuild(model)
{
    public override string GuildId => model?.Guild ?? "";

    /// <summary>From 1.</summary>
    public int Rank => model?.Rank ?? 0;

    public ulong Score => model?.Score ?? 0;

    public static List<GuildRank> GetList(List<GuildRankModel>? data) => data?.ConvertAll(static model => new GuildRank(model)) ?? [];
}
