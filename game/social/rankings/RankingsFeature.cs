/*
 * Registers the popups that show rankings, scores of cooks and rewards, and adds a menu place for
 * the players' ranking.
 */
namespace Tarvello;

internal sealed class RankingsFeature : Feature
{
    public override IEnumerable<PopupToLoad> Popups =>
    [
        new(PopAbleType.Leaderboard, LeaderboardsPopupBehaviour.Create),
        new(PopAbleType.UserScores, UserScoresPopup.Create),
        new(PopAbleType.GuildLeaderboard, GuildsLeaderboardPopupBehaviour.Create),
        new(PopAbleType.GuildLeaderboardParty, GuildPartyLeaderboardPopup.Create),
        new(PopAbleType.RankingRewards, RankingRewardsPopupBehaviour.Create),
    ];

    /// <summary>
    /// It opens on Experience, as the function hands that type to the popup as its parameter.
    /// </summary>
    public override IEnumerable<MenuPlace> Places => [MenuPlace.To(PopAbleType.Leaderboard, 70, "Leaderboard", "MENU_LEADERBOARD", "leaderboard", static () => LeaderboardType.Experience)];
}
