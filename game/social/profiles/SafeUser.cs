namespace TarvelLogic;

/// <summary>Another player, as everybody may see him. A sorted list begins with the player's own leader and officers, then the most experienced.</summary>
public sealed class SafeUser(SafeUserModel? model) : DataObject<SafeUserModel>(model), IComparable<SafeUser>
{
    private PlayerStatistics.Stats? _stats;
    private PlayerStatistics.Stats? _yesStats;

    public string UserId => Data.UserId;

    public int Avatar => Data.Avatar;

    /// <summary>As it is shown; the record has what he has chosen.</summary>
    public string NickName => ShownName.Of(Data.NickName);

    public string Stats => Data.Stats;

    public string YesterdayStats => Data.YesterdayStats;

    /// <summary>Server time in seconds. Who looks at himself is there, whatever a guild's record remembers of him.</summary>
    public double LastActive => UserId == GameManager.Backend.LoggedInUser?.UserId ? Timer.ServerTimestamp() : Data.LastActive;

    public double CreatedAt => Data.CreatedAt;

    public string GuildId => Data.GuildId;

    public double Experience => Data.Experience;

    public double DonatedExp => Data.DonatedExp;

    public double VipValidity => Data.VipValidity;

    public int MineFloor => Data.MineFloor;

    public int Frame => Data.Frame;

    public double ExtraExperience => Data.ExtraExperience;

    public List<int>? Enhances => Data.Enhances;

    public bool IsInGuild => !string.IsNullOrEmpty(GuildId);

    public int EnhanceLevel => Enhances?.Count ?? 0;

    public static List<SafeUser> GetList(List<SafeUserModel>? data) => GetList(data, static model => new SafeUser(model));

    /// <summary>What a guild remembers of somebody whom it has invited.</summary>
    public static SafeUserModel AsSafeUserModel(SafeUser user) => new()
    {
        UserId = user.UserId,
        Avatar = user.Avatar,
        NickName = user.Data.NickName,
        Stats = user.Stats,
        YesterdayStats = user.YesterdayStats,
        LastActive = user.LastActive,
        CreatedAt = user.CreatedAt,
        GuildId = user.GuildId,
        Experience = user.Experience,
        DonatedExp = user.DonatedExp,
    };

    public PlayerStatistics.Stats? GetStats() => BackendHelpers.Get(ref _stats, Stats);

    public PlayerStatistics.Stats? GetYesterdayStats() => BackendHelpers.Get(ref _yesStats, YesterdayStats);

    public int GetCurrentLevel() => PlayersMath.GetCurrentLevel(Experience);

    public bool IsMaxLevelReached() => PlayersMath.IsMaxLevelReached(Experience);

    public bool IsVip() => VipValidity > Timer.ServerTimestamp();

    public int GetVipSecondsLeft() => Timer.GetSecondsLeft(VipValidity, true);

    /// <summary>0 is no frame.</summary>
    public int GetFrame() => IsVip() ? Frame : 0;

    public int CompareTo(SafeUser? other)
    {
        if (other == null)
            return -1;
        if (GameManager.Backend.Guilds.MyGuild is { } guild && other.GuildId == GuildId && GuildId == guild.GuildId)
        {
            var byRank = RankIn(guild, other).CompareTo(RankIn(guild, this));
            if (byRank != 0)
                return byRank;
        }

        var byExperience = other.Experience.CompareTo(Experience);
        return byExperience != 0 ? byExperience : other.DonatedExp.CompareTo(DonatedExp);
    }

    private static int RankIn(Guild guild, SafeUser user) => guild.IsUserAnLeader(user.UserId) ? 2 : guild.IsUserAnOfficer(user.UserId) ? 1 : 0;
}
