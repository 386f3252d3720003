/*
 * Describes calls to the server about players and rankings: looking up profiles, blessing,
 * removing and reporting people, sending a score and reading a leaderboard. Each class only fills
 * in what the base Request takes through overrides, such as a route, parameters and sometimes a
 * method or a Keeping, and hands onFinish on to it unchanged. Users awaits the two profile
 * requests and GuildLeaderboards the leaderboard one, and both leave onFinish empty. Only the
 * score is sent with a method named here, Post.
 */
using System.Globalization;

namespace TarvelLogic;

public sealed class GetProfileRequest(string userId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/getSafeUser/";

    public override Params GetParams() => new() { ["userToGet"] = userId };
}

/// <summary>
/// Asks for many players in one call, so the ids go out as a list through GetParamsList.
/// Users.GetProfiles passes only those that its cache can't give.
/// </summary>
public sealed class GetSafeUsersRequest(List<string> userIds, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/getSafeUsers/";

    public override ParamLists GetParamsList() => new() { ["usersToGet[]"] = userIds };
}

public sealed class BlessFriendRequest(string friendId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "/users/blessFriend/";

    public override Params GetParams() => new() { ["friendId"] = friendId };
}

public sealed class BlessAllFriendsRequest(Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override Keeping Keeping => Keeping.Wish;

    public override string Route() => "/users/blessFriends/";
}

public sealed class RemoveFriendRequest(string friendId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "/users/removeFriend/";

    public override Params GetParams() => new() { ["friendId"] = friendId };
}

public sealed class ReportUserRequest(string reportedUserId, Action<RequestResponse?>? onFinish = null) : Request(onFinish)
{
    public override string Route() => "users/newchat/report/";

    public override Params GetParams() => new() { ["reportedUserId"] = reportedUserId };
}

/// <summary>
/// The constructor has a body because it logs. The log line therefore tells that a report was made,
/// not that it arrived.
/// </summary>
public sealed class ReportScoreRequest : Request
{
    private readonly string _rankType;
    private readonly double _score;
    private readonly double _extraExpModifier;
    private readonly double _powder;

    public ReportScoreRequest(string rankType, double score, double extraExpModifier, double powder, Action<RequestResponse?>? onFinish)
        : base(onFinish)
    {
        (_rankType, _score, _extraExpModifier, _powder) = (rankType, score, extraExpModifier, powder);
        // The invariant culture keeps a point in the number whatever the player's language is:
        // 12.5, not 12,5.
        Log.Info(string.Format(CultureInfo.InvariantCulture, "Reporting score: {0} for rank type: ${1}", score, rankType));
    }

    public override Method GetMethod() => Method.Post;

    /// <summary>It brings levels past the table.</summary>
    public override Keeping Keeping => Keeping.Report;

    public override string Route() => "users/reportScore/";

    public override Params GetParams() => new()
    {
        ["score"] = Text(_score),
        ["rankType"] = _rankType,
        ["extraExpModifier"] = Text(_extraExpModifier),
        ["powder"] = Text(_powder),
    };
}

public sealed class GetLeaderboardRequest(string rankType, Action<RequestResponse?>? onFinish, int? partySeason = null) : Request(onFinish)
{
    public override string Route() => "leaderboards/getLeaderboard/";

    public override Params GetParams()
    {
        var values = new Params { ["rankType"] = rankType };
        // Without a season the key is left out altogether. Season 0 would still be sent, since the
        // test is for null and not for zero.
        if (partySeason is { } season)
            values["partySeason"] = Text(season);
        return values;
    }
}
