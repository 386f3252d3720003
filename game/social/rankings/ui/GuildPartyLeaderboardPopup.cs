/*
 * Adds seasons to the guild ranking: arrows turn from one to the next, and a button opens the
 * rewards. Setup starts at the running season; Turn changes _season, which Refresh hands to the
 * base class's Load. When the answer comes, the base calls SetupTitle, which lights the fires for
 * the running season or celebrates one that has finished.
 */
namespace Tarvello;

/// <summary>What the guilds have cooked in a season, this one or an earlier one.</summary>
public sealed class GuildPartyLeaderboardPopup : GuildsLeaderboardPopupBehaviour
{
    /// <summary>
    /// The latest finished season that has had its fireworks. Seasons count from 1, so 0 is none.
    /// </summary>
    private readonly Setting<int> _celebrated = new("celebrated_party_season", 0);
    private int _season;
    private string _finished = "";

    private GuildPartyLeaderboardPopup()
        : base(hasPots: true, foot: 104)
    {
    }

    public int ChosenSeason
    {
        // The inner Max keeps the upper bound at 1 or more; Math.Clamp throws when it is below the
        // lower one.
        set => _season = Math.Clamp(value, 1, Math.Max(1, Party.Season));
    }

    private static GuildParty Party => GameManager.Backend.GuildParty;

    public static new SceneObject Create()
    {
        var popup = new GuildPartyLeaderboardPopup();
        return popup.Make("Party Season",
            RankingPieces.Arrow("Earlier", isForward: false, popup.OnClickPrevSeason).At(Anchor.Top, -180, -30),
            RankingPieces.Arrow("Later", isForward: true, popup.OnClickNxtSeason).At(Anchor.Top, 180, -30),
            new SceneObject("Rewards", new ButtonLoader("RANKING_REWARDS", ButtonColor.Gold, popup.OnClickShowRewards))
            {
                Look.Icon("leaderboard", 38).At(Anchor.Left, 74, 2),
            }.Size(360, 74).At(Anchor.Bottom, 0, 16));
    }

    public override void Setup(object? parameter)
    {
        // Looked up once, because UpdateTimer writes it every frame.
        _finished = GameManager.Language.Get("GUILD_PARTY_SEASON_FINISHED");
        ChosenSeason = Party.Season;
        _type = GuildLeaderboardType.Party;
        Refresh();
    }

    public override void Refresh() => Load(_season);

    public override void SetupTitle()
    {
        _leaderboardTitleLabel.Text = _leaderboard == null
            ? GameManager.Language.Get("LEADERBOARDS_MISSING")
            : GameManager.Language.Get("GUILD_PARTY_LEADERBOARD_HEADER", StringFormatter.ToRoman(_season));
        Light(_season >= Party.Season);
        // Whose season it was is news only once.
        if (_leaderboard == null || _season >= Party.Season || _season <= _celebrated.Value)
            return;
        // With season 7 running and 5 stored, looking at 6 celebrates and stores 6. After that 6
        // and all before it stay quiet.
        _celebrated.Value = _season;
        _fireworks.PlayFinale();
    }

    private protected override void WriteTitle() => _leaderboardTitleLabel.Text = GameManager.Language.Get("GUILD_PARTY_LEADERBOARD_HEADER", StringFormatter.ToRoman(_season));

    /// <summary>
    /// Only the running season is still counted, so a finished one has no countdown.
    /// </summary>
    public override void UpdateTimer()
    {
        if (_season >= Party.Season)
            base.UpdateTimer();
        else
            _leaderboardRefreshLabel.Text = _finished;
    }

    public void OnClickNxtSeason() => Turn(1, _season >= Party.Season ? "ALERT_GUILD_PARTY_LEADERBOARD_SEASON_MAX" : null);

    public void OnClickPrevSeason() => Turn(-1, _season < 2 ? "ALERT_GUILD_PARTY_LEADERBOARD_SEASON_MIN" : null);

    public void OnClickShowRewards() => Screens.Open(PopAbleType.RankingRewards, Party.RankingRewards);

    /// <summary>
    /// All seasons have the same type, so the base class's check of the type can't tell a late
    /// answer for another season.
    /// </summary>
    private protected override bool IsWanted(int? season) => season == _season;

    private void Turn(int by, string? alert)
    {
        if (alert != null)
        {
            AlertManager.Show(alert);
            return;
        }

        ChosenSeason = _season + by;
        // Set before Refresh, as a ranking that is already known may be shown within that call.
        _turnedTo = by;
        Refresh();
    }
}
