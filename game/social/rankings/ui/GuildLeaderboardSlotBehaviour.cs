/*
 * Shows one guild as a row in a list that uses its rows again. ScrollCellIndex takes the config
 * for the new place and writes every label from it, and the emblem follows by a callback when it
 * is known. The static methods that write scores and facts, set up emblems and open a guild serve
 * the podium in GuildsLeaderboardPopupBehaviour as well, so both say the same about a guild.
 */
namespace Tarvello;

/// <summary>A guild's place in a ranking.</summary>
public sealed class GuildLeaderboardSlotBehaviour : Component, IListCell
{
    /// <summary>
    /// Seven groups hold 21 digits, enough for the largest ulong, which has 20. A "#" writes
    /// nothing for a zero.
    /// </summary>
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
        // The emblem, not the whole row, catches the click that opens the guild.
        emblem.Add(new HitArea());
        emblem.Add(new Button(OnClickEmblem));
        _row = RankingPieces.Row(_rankLabel, emblem, _nameLabel, _membersCount, _scoreText, _scoreTypeLabel);
    }

    public static SceneObject Create()
    {
        var slot = new GuildLeaderboardSlotBehaviour();
        return HeadPlace.Around(slot._row, slot);
    }

    /// <summary>
    /// Data that is no Config empties the row. Each text is set in that case, too, or the guild
    /// shown here before would remain.
    /// </summary>
    public void ScrollCellIndex(int index, object data)
    {
        _config = data as Config;
        var guild = _config?.GuildRank;
        SceneObject.Name = guild?.Name ?? "Place";
        _nameLabel.Text = guild?.Name ?? "";
        _rankLabel.Text = guild == null ? "" : $"{guild.Rank}.";
        _membersCount.Text = guild == null ? "" : FactsOf(guild, _config!.Type);
        // What is said about a guild that has cooked fills the line, and its score stands above.
        var isLong = _config is { Type: not GuildLeaderboardType.Experience };
        // The right margin shrinks from 262 to 14, which is possible only because the score and
        // its sign move up from -3 to 11.
        _membersCount.SceneObject.FillBottom(26, 10, 176, isLong ? 14 : 262);
        _scoreText.SceneObject.At(Anchor.Right, -59, isLong ? 11 : -3);
        _scoreTypeLabel.SceneObject.At(Anchor.Right, -14, isLong ? 11 : -3);
        // The function reads _config when the emblem arrives, not now, and so tells which guild
        // the row shows by then.
        SetupEmblem(_emblem, guild?.GuildId, () => _config?.GuildRank.GuildId);
        _scoreText.Text = guild == null ? "" : WriteScore(guild.Score);
        _scoreTypeLabel.Text = guild == null ? "" : RankingPieces.SignOf(_config!.Type);
        RankingPieces.MarkOwn(_rankLabel, _scoreText, _config != null && RankingPieces.IsOwn(_config));
    }

    public void OnClickEmblem() => Open(_config?.GuildRank);

    /// <summary>
    /// Without a guild or its id there is neither a click to hear nor a popup.
    /// </summary>
    internal static void Open(GuildRank? guild)
    {
        if (guild is not { GuildId.Length: > 0 })
            return;
        AudioManagerBehaviour.PlayButtonClick();
        Screens.Open(PopAbleType.GuildPopup, guild.GuildId);
    }

    internal static string WriteScore(ulong score) => RankingPieces.Write(score, SCORE_FORMAT);

    /// <summary>Each on a line of its own, since a block is narrow. Where its experience is not its score, that stands there, too.</summary>
    internal static string Describe(GuildRank guild, GuildLeaderboardType type) => FactsOf(guild, type).Replace(" · ", "\n");

    /// <summary>
    /// In a ranking by experience the score says it already, so it is left out. Describe splits the
    /// line at the same " · ", so the two must change together. Zero is written by hand, as the
    /// format has no digit for it.
    /// </summary>
    private static string FactsOf(GuildRank guild, GuildLeaderboardType type) =>
        GameManager.Language.Get("RANKING_GUILD", guild.GetCurrentLevel(), guild.MembersCount) + (type == GuildLeaderboardType.Experience
            ? ""
            : " · " + GameManager.Language.Get("RANKING_GUILD_EXPERIENCE", guild.Experience == 0 ? "0" : WriteScore(guild.Experience)));

    /// <summary>The emblem may come later than the row; one for a guild that isn't shown any more is dropped.</summary>
    internal static void SetupEmblem(GuildEmblemBehaviour view, string? guildId, Func<string?> shown)
    {
        // Done before the id is looked at, so that a view used again is reset even if no emblem
        // follows.
        view.SetupBasic();
        if (string.IsNullOrEmpty(guildId))
            return;
        GameManager.Backend.GuildEmblems.GetGuildEmblem(guildId, emblem =>
        {
            // A guild for which no emblem comes gets the base one.
            if (!view.IsDestroyed && shown() == guildId)
                view.Setup(emblem ?? GuildEmblems.BaseEmblem);
        });
    }

    public sealed record Config(GuildRank GuildRank, GuildLeaderboardType Type);
}
