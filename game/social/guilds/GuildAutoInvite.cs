/*
 * Suggests guilds to a player who has none, from a list kept in memory. TryShowAutoInvitation
 * draws from that list; while it is empty, the call only starts a download, so a suggestion comes
 * at the earliest with a later call. The download passes through SelectAvaiableGuilds, which
 * filters the guilds and keeps a single tier. AddToDeclined and AddToAttendedGuilds record ids
 * that this filter then leaves out. SetNewAutoInviteSetting is the other side: it lets a leader or
 * officer change whether their own guild takes part.
 */
namespace TarvelLogic;

/// <summary>Suggests guilds to players without one: lively ones first, and each only once.</summary>
public sealed class GuildAutoInvite
{
    private readonly List<string> _listOfIdsOfDeclinedGuildInvitations = [];
    private List<MiniGuild>? _cashedMiniGuilds;

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private static NetworkConfig Config => GameManager.Backend.NetworkConfiguration;

    /// <summary>Raises <see cref="EventManager.OnShowGuildAutoInvite"/> when there is a guild to suggest.</summary>
    public void TryShowAutoInvitation()
    {
        if (GameManager.Backend.LoggedInUser is not { } user || user.IsUserBanned() || GameManager.Player.GetCurrentLevel() < Config.GuildsUnlockLevelV2
            || Guilds.IsInGuild || !Guilds.IsGuildAutoInviteEnabled)
            return;
        // Null before the first download, and empty when nothing fitted or the last candidate is
        // gone; both lead to a new download.
        if (_cashedMiniGuilds is not { Count: > 0 } candidates)
        {
            GetMiniGuildsForAutoInvite();
            return;
        }

        var candidate = candidates[Luck.Dice.Next(candidates.Count)];
        Guilds.GetGuild(candidate.GuildId, guild =>
        {
            if (guild == null)
            {
                Log.Warning("Downloaded guild is null");
                return;
            }

            // Only a guild that was really received is taken out, so one that failed to load can
            // be drawn again. The field is read anew, because another list may have arrived since
            // the draw.
            _cashedMiniGuilds?.Remove(candidate);
            EventManager.OnShowGuildAutoInvite.Invoke(guild);
        }, forceRefresh: false, isQuiet: true);
    }

    public void GetMiniGuildsForAutoInvite()
    {
        if (!GameManager.Backend.IsLoggedIn)
            return;
        Guilds.ListGuilds(false, false, true, null, guilds =>
        {
            if (guilds == null)
            {
                Log.Warning("guild for autoinvite not found");
                return;
            }

            _cashedMiniGuilds = SelectAvaiableGuilds(guilds);
            Log.Info($"list of miniguilds downloaded, number of selected guilds : {_cashedMiniGuilds.Count}");
        }, isQuiet: true);
    }

    /// <summary>The best of three tiers that holds any, in the received order.</summary>
    public List<MiniGuild> SelectAvaiableGuilds(List<MiniGuild> guilds)
    {
        var level = GameManager.Player.GetCurrentLevel();
        var joined = GameManager.Settings.ListOfGuildIdsThatBeenMemberOfSinceLast24HByAutoInviteByAutoInvite;
        // The filter runs before TierOf sees a guild, so only guilds whose leader was active
        // within the last day get a tier. Without any match MaxBy returns null and the result is
        // an empty list.
        return guilds
            .Where(guild => level >= guild.Settings.MinLevel && !guild.IsAlreadyApplied && guild.IsAcceptingAutoInvite
                && !_listOfIdsOfDeclinedGuildInvitations.Contains(guild.GuildId) && !joined.Contains(guild.GuildId)
                && guild.Data.Leader is { } leader && Timer.ServerTimestamp() < leader.LastActive + Timer.DayLenghtInSeconds)
            .GroupBy(TierOf)
            .MaxBy(static tier => tier.Key)?.ToList() ?? [];
    }

    public void AddToDeclined(Guild guild)
    {
        _listOfIdsOfDeclinedGuildInvitations.Add(guild.GuildId);
        // The pattern fails on null, when there is no list yet, as well as on -1, when the guild
        // isn't in it.
        if (_cashedMiniGuilds?.FindIndex(candidate => candidate.GuildId == guild.GuildId) is >= 0 and var place)
            _cashedMiniGuilds!.RemoveAt(place);
    }

    public void AddToAttendedGuilds(string guildId)
    {
        var settings = GameManager.Settings;
        settings.ListOfGuildIdsThatBeenMemberOfSinceLast24HByAutoInviteByAutoInvite =
            [.. settings.ListOfGuildIdsThatBeenMemberOfSinceLast24HByAutoInviteByAutoInvite, guildId];
    }

    /// <summary>Whether the player's guild takes part.</summary>
    public async void SetNewAutoInviteSetting(bool switchBehaviourValue, Action? onFinish)
    {
        if (!Guilds.IsInGuild || !(Guilds.IsLeader || Guilds.IsOfficer))
            return;
        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await new GuildChangeAutoInviteSettingRequest(switchBehaviourValue).AskAsync();
        if (reply is not { Status: ResponseStatus.Ok })
            AlertManager.Show("CONNECTION_PROBLEMS");
        else if (Guilds.MyGuild is { } guild)
            guild.Data.IsAcceptingAutoInvite = switchBehaviourValue;
        onFinish?.Invoke();
    }

    /// <summary>
    /// With limits of 20 members and leader level 50, 25 members under a leader of level 60 give 2,
    /// under one of level 40 they give 1, and 10 members give 0. SelectAvaiableGuilds keeps the
    /// highest number.
    /// </summary>
    private static int TierOf(MiniGuild guild)
    {
        var leaderLevel = PlayersMath.GetCurrentLevel(guild.Leader.Experience);
        if (guild.MembersCount >= Config.GuildAutoInviteMidPriorityMemberCount && leaderLevel > Config.GuildAutoInviteHighPriorityLeaderLevel)
            return 2;
        return guild.MembersCount > Config.GuildAutoInviteMidPriorityMemberCount ? 1 : 0;
    }
}
