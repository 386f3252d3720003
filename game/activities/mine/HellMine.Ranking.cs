/*
 * Feeds the small floor ranking from two sources, the friends list and the members of the player's
 * guild. DownloadMiniSocialRanking merges them once the friends arrive; GetSortedMiniRanking takes
 * that list, adds the player, then sorts and numbers it. Both hand over their result through a
 * callback.
 */
namespace TarvelLogic;

/// <summary>Who of the player's friends and guild mates is down there, too.</summary>
public sealed partial class HellMine
{
    /// <param name="result">Gets everybody once, friends first, without the player.</param>
    public void DownloadMiniSocialRanking(Action<List<SafeUser>> result) => GameManager.Backend.Friends.GetAllFriends(friends =>
    {
        var members = GameManager.Backend.Guilds is { IsInGuild: true, MyGuild: { } guild } ? guild.Data.Members : null;
        // DistinctBy keeps the first of equal ids, so a guild mate who is also a friend stays as
        // the friend.
        result([.. (friends ?? []).Concat((members ?? []).Select(static member => new SafeUser(member)))
            .Where(static user => user.Data.MineFloor > 0 && user.UserId != LoggedInUser?.UserId).DistinctBy(static user => user.UserId)]);
    });

    /// <summary>The same with the player, the deepest first.</summary>
    public void GetSortedMiniRanking(Action<List<UserScoreModel>> action) => DownloadMiniSocialRanking(users =>
    {
        if (LoggedInUser?.GetAsSafeUser() is { } self)
            users.Add(self);
        // The sort is stable and the player was added last, so he stands behind others on his
        // floor: 9, 7 and 7 get ranks 1, 2 and 3.
        action([.. users.Where(static user => user.Data.MineFloor > 0).OrderByDescending(static user => user.Data.MineFloor).Select(static (user, place) => new UserScoreModel
        {
            UserId = user.UserId,
            NickName = user.Data.NickName,
            Avatar = user.Data.Avatar,
            Experience = Math.Truncate(user.Data.Experience),
            Frame = user.Data.VipValidity > Timer.ServerTimestamp() ? user.Data.Frame : 0,
            VipValidity = user.Data.VipValidity,
            Score = user.Data.MineFloor,
            Rank = place + 1,
        })]);
    });
}
