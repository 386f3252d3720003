namespace Tarvello;

/// <summary>A guild's place in a ranking.</summary>
public sealed class GuildLeaderboardSlotBehaviour : Component, IListCell
{
    private const string SCORE_FORMAT = "### ### ### ### ### ### ###";

    internal readonly Label _nameLabel = new();
    internal readonly Label _membersCount = new();
    internal readonly Label _scoreText = new();
    internal readonly Label _scoreTypeLabel = new();
    internal readonly Label _rankLabel = new();
    internal readonly GuildEmblemBehaviour _emblem = new();

    private readonly SceneObject _row;
    private Config? _config;

    private GuildLeaderboardSlotBehaviour()
    {
        var emblem = _emblem.Create("Emblem", 60);
        emblem.Add(new HitArea());
        emblem.Add(new Button(OnClickEmblem));
        _row = RankingPieces.Row(_rankLabel, emblem, _nameLabel, _membersCount, _scoreText, _scoreTypeLabel);
    }

    public static SceneObject Create()
    {
        var slot = new GuildLeaderboardSlotBehaviour();
        return HeadPlace.Around(slot._row, slot);
    }

    public void ScrollCellIndex(int index, object data)
    {
        _config = data as Config;
        var guild = _config?.GuildRank;
        SceneObject.Name = guild?.Name ?? "Place";
        _nameLabel.Text = guild?.Name ?? "";
        _rankLabel.Text = guild == null ? "" : $"{guild.Rank}.";
        _membersCount.Text = guild == null ? "" : Describe(guild, _config!.Type);
        SetupEmblem(_emblem, guild?.GuildId, () => _config?.GuildRank.GuildId);
        _scoreText.Text = guild == null ? "" : WriteScore(guild.Score);
        _scoreTypeLabel.Text = guild == null ? "" : ScoreTypeOf(_config!.Type);
        RankingPieces.MarkOwn(_row, _rankLabel, guild != null && guild.GuildId == GameManager.Backend.LoggedInUser?.GuildId);
    }

    public void OnClickEmblem() => Open(_config?.GuildRank);

    internal static void Open(GuildRank? guild)
    {
        if (guild is not { GuildId.Length: > 0 })
            return;
        AudioManagerBehaviour.PlayButtonClick();
        Screens.Open(PopAbleType.GuildPopup, guild.GuildId);
    }

    internal static string WriteScore(ulong score) => RankingPieces.Write(score, SCORE_FORMAT);

    internal static string ScoreTypeOf(GuildLeaderboardType type) => GameManager.Language.Get(type == GuildLeaderboardType.Party ? "RANKING_POINTS" : "EXPERIENCE_SCORE_TYPE");

    /// <summary>Its experience only where that is not its score.</summary>
    /// <param name="between">Stands between its size and its experience.</param>
    internal static string Describe(GuildRank guild, GuildLeaderboardType type, string between = " · ")
    {
        var size = GameManager.Language.Get("RANKING_GUILD", guild.GetCurrentLevel(), guild.MembersCount);
        return type == GuildLeaderboardType.Experience ? size : size + between + GameManager.Language.Get("RANKING_GUILD_EXPERIENCE", guild.Experience == 0 ? "0" : WriteScore(guild.Experience));
    }

    /// <summary>The emblem may come later than the row; one for a guild that isn't shown any more is dropped.</summary>
    internal static void SetupEmblem(GuildEmblemBehaviour view, string? guildId, Func<string?> shown)
    {
        view.SetupBasic();
        if (string.IsNullOrEmpty(guildId))
            return;
        GameManager.Backend.GuildEmblems.GetGuildEmblem(guildId, emblem =>
        {
            if (!view.IsDestroyed && shown() == guildId)
                view.Setup(emblem ?? GuildEmblems.BaseEmblem);
        });
    }

    public sealed record Config(GuildRank GuildRank, GuildLeaderboardType Type);
}
