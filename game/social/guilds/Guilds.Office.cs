/*
 * Runs the player's own guild: members and applications, texts, settings and emblem, roles and
 * skill points. The public methods check login, rank and arguments here first, and alter the held
 * guild only after the server's Ok. Accepting and kicking get a whole guild back and hand it to
 * Take, which replaces MyGuild; the edits of texts, settings and roles go through Change, which
 * patches the held data and raises the refresh event. Being async void, the requests can't be
 * awaited, so callers follow them through the callback.
 */
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>What the leader and his officers decide.</summary>
public sealed partial class Guilds
{
    /// <summary>
    /// True also proves that MyGuild isn't null, since both halves read the held guild. The
    /// MyGuild! that follows such a check relies on it.
    /// </summary>
    private bool IsRunByPlayer => IsLeader || IsOfficer;

    public async void InviteUserToGuild(string reciverId, Action<bool>? onFinish)
    {
        if (User == null)
        {
            onFinish?.Invoke(false);
            IsLoggedInWithAlert();
        }
        else if (!IsRunByPlayer)
        {
            Log.Error("user is not a leader, only leaders can send invites");
        }
        else if (MyGuild!.IsUserAlreadyInvited(reciverId))
        {
            Log.Info("Invitation has already been send to this user");
        }
        else
        {
            onFinish?.Invoke(await Ask(new SendGuildInvitationRequest(reciverId)) is { Status: ResponseStatus.Ok });
        }
    }

    public async void AcceptMember(string memberId, Action? onFinish)
    {
        if (!MayDecide(memberId, onFinish))
            return;
        // The member limit is worked out from the configuration, so a fresh one is fetched before
        // the guild is called full. Without it no acceptance is sent.
        if (await GetFreshConfig() is not { } config)
        {
            Log.Warning("Network configuration is null");
        }
        else if (MyGuild!.IsFull(config))
        {
            AlertManager.Show("ALERT_GUILD_IS_FULL");
        }
        else if (await Ask(new AcceptMemberGuildRequest(memberId)) is { Status: ResponseStatus.Ok } reply && reply.GetData<GuildModel>() is { } model)
        {
            // The reply holds the whole guild, so nothing is patched by hand. Take still keeps the
            // held one if its Number is higher than the reply's.
            Take(model);
            Report(model);
        }

        onFinish?.Invoke();
    }

    public async void DismissMember(string memberId, Action? onFinish)
    {
        if (!MayDecide(memberId, onFinish))
            return;
        if (await Ask(new DismissMemberGuildRequest(memberId)) is { Status: ResponseStatus.Ok })
        {
            // Only the status of this answer is used, so the application is struck from the held
            // list here. RemoveApplication raises no event itself, hence the next line.
            RemoveApplication(memberId);
            EventManager.OnGuildRefreshed.Invoke();
        }

        onFinish?.Invoke();
    }

    public void RemoveApplication(string memberId)
    {
        // FindLastIndex gives -1 when nobody matches, which the pattern rejects, as it does a
        // missing guild or list. With applications a1, a2, a3, the id a2 gives place 1 and that
        // entry goes; a second call finds -1 and changes nothing.
        if (MyGuild?.PendingApplications is { } applications && applications.FindLastIndex(user => user.UserId == memberId) is >= 0 and var place)
            applications.RemoveAt(place);
    }

    public async void KickMember(string memberId, Action? onFinish)
    {
        if (!IsLoggedInFirst(onFinish))
            return;
        // The first reason that fits wins, and the rank comes first because the later tests need
        // MyGuild. The leader can't be kicked by anyone, himself included; an officer can kick
        // plain members but no officer, while the leader can kick both.
        var fault = !IsRunByPlayer ? "user is not a leader and is not officer but could accept a member"
            : MyGuild!.IsUserAnLeader(memberId) ? "Can't kick leader"
            : MyGuild.IsUserAnOfficer(memberId) && !IsLeader ? "user is not a leader but could kick a officer"
            : null;
        if (fault != null)
            Log.Error(fault);
        else if (await Ask(new KickMemberGuildRequest(memberId)) is { Status: ResponseStatus.Ok } reply && reply.GetData<GuildModel>() is { } model)
            Take(model);
        onFinish?.Invoke();
    }

    /// <param name="onFinish">Hears whether the name is the new one.</param>
    public async void ChangeGuildName(string name, Action<bool>? onFinish) => onFinish?.Invoke(
        MayChange("name", "the name") && ValidateName(name)
        && await Change(Ask(new ChangeGuildNameRequest(name)), "ALERT_PROBLEM_WITH_CHANGING_GUILD_NAME", guild => guild.Name = name));

    /// <summary>
    /// The text is put in one line inside the condition, so the same string is checked, sent and
    /// stored. The closure sees the new value because it captures the parameter itself.
    /// </summary>
    public async void ChangeGuildDescription(string desc, Action<bool>? onFinish) => onFinish?.Invoke(
        MayChange("description", "a desc") && ValidateDescription(desc = GuildTextRule.InOneLine(desc))
        && await Change(Ask(new ChangeGuildDescriptionRequest(desc)), "ALERT_PROBLEM_WITH_CHANGING_GUILD_DESC", guild => guild.Description = desc));

    public async void ChangeGuildSettings(GuildSettingsModel settings, Action<bool>? onFinish)
    {
        if (!IsLoggedInWithAlert() || !IsLeaderWithWarning("settings"))
        {
            onFinish?.Invoke(false);
            return;
        }

        // Unchanged settings count as a success and cost no request.
        if (!MyGuild!.AreSettingsChanged(settings))
        {
            Log.Info("Settings are not changed");
            onFinish?.Invoke(true);
            return;
        }

        onFinish?.Invoke(await Change(new ChangeGuildSettingsRequest(settings).AskAsync(), "ALERT_PROBLEM_WITH_CHANGING_GUILD_SETTINGS", guild => guild.Settings = settings));
    }

    public async void ChangeGuildFlag(GuildEmblemModel emblem, Action<bool>? updateGuildData) => updateGuildData?.Invoke(
        User != null && IsLeaderWithWarning("flag")
        && await Change(new ChangeGuildFlagRequest(emblem).AskAsync(), "ALERT_PROBLEM_WITH_CHANGING_GUILD_FLAG", guild => (guild.EmblBg, guild.EmblSymb) = (emblem.B, emblem.S)));

    public async void ChangeGuildTag(string tag, Action<bool>? updateGuildData)
    {
        var isChanged = User != null && IsLeaderWithWarning("flag") && ValidateTag(tag)
            && await Change(new SetGuildTagRequest(tag).AskAsync(), "ALERT_PROBLEM_WITH_CHANGING_GUILD_TAG", static _ => { });
        // The change passed above is empty, so the held record doesn't get the tag. The emblem
        // cache is told to refresh this guild instead, before the caller hears of it.
        if (isChanged)
            GameManager.Backend.GuildEmblems.RefreshGuildEmblemCache(MyGuild!.GuildId);
        updateGuildData?.Invoke(isChanged);
    }

    public async void AssignNewLeader(SafeUser? user, Action<bool>? onResult)
    {
        if (!IsLoggedInWithAlert() || !IsGiven(user?.UserId, "Can't assign new leader, given user is null"))
        {
            onResult?.Invoke(false);
            return;
        }

        if (user!.UserId == User!.UserId)
        {
            Log.Info("Skipping request current user want to change guild leader for himself");
            onResult?.Invoke(false);
            return;
        }

        onResult?.Invoke(IsLeaderWithWarning("leader") && await Change(new AssignNewGuildLeaderRequest(user.UserId).AskAsync(), "ALERT_PROBLEM_WITH_CHANGING_GUILD_LEADER", guild =>
        {
            // Runs only after the server's yes. The new leader leaves the officers, so he doesn't
            // hold two roles or fill an officer's place; the former leader isn't made an officer
            // here. ForgetLeader follows once the data names the new one.
            guild.Leader = user.Data;
            guild.GuildOfficerIds?.Remove(user.UserId);
            MyGuild?.ForgetLeader();
        }));
    }

    /// <summary>
    /// The checks run left to right: IsLeaderWithWarning proves that MyGuild is there for the two
    /// after it, and the request is created only when all have passed. With a limit of 3, two
    /// officers leave room for one more and three are refused.
    /// </summary>
    public async void AssignOfficerRole(string userId, Action<bool>? onResult) => onResult?.Invoke(
        IsLoggedInWithAlert() && IsGiven(userId, "Can't assign new officer, given user is null") && IsLeaderWithWarning("leader")
        && Is(!MyGuild!.IsUserAnOfficer(userId), "User is already an officer")
        && Is(MyGuild.GuildOfficerIds.Count < Config.GuildMaximumOfficersCount, "Can't assign new officer, the officer limit has been reached")
        && await Change(Ask(new AssignOfficerRoleRequest(userId)), "ALERT_PROBLEM_WITH_CHANGING_GUILD_OFFICER", guild => AddOnce(guild.GuildOfficerIds, userId)));

    public async void RemoveOfficerRole(string userId, Action<bool>? onResult) => onResult?.Invoke(
        IsLoggedInWithAlert() && IsGiven(userId, "Can't remove new officer, given user is null") && IsLeaderWithWarning("officer")
        && Is(MyGuild!.IsUserAnOfficer(userId), "User is not an officer")
        && await Change(Ask(new RemoveOfficerRoleRequest(userId)), "ALERT_PROBLEM_WITH_CHANGING_GUILD_OFFICER", guild => guild.GuildOfficerIds.Remove(userId)));

    public async void UpgradeSkill(GuildSkillType type, Action<bool>? onFinish)
    {
        if (User == null || MyGuild is not { } guild || !IsLeaderWithWarning("skill"))
        {
            onFinish?.Invoke(false);
            return;
        }

        if (guild.IsSkillOnMaxLevel(type))
        {
            AlertManager.Show("ALERT_MAX_GUILD_SKILL_LEVEL");
            onFinish?.Invoke(false);
            return;
        }

        if (!Is(guild.IsAbleToUpgradeGuildSkill, "Guild skill cannot be upgraded right now"))
        {
            onFinish?.Invoke(false);
            return;
        }

        // Taken before the request, to tell afterwards whether the answer already raised the
        // skill. From 3, a held level of 4 skips UpgradeSkill and raises the event; if it is still
        // 3, UpgradeSkill is called, and the event is raised here only when that returns false.
        var level = guild.GetSkillByType(type)?.CurrentLevel ?? 0;
        var isDone = await Ask(new UpgradeGuildSkillRequest(type)) is { Status: ResponseStatus.Ok };
        // The answer brings the guild as it is now; only without it the point is spent here.
        if (isDone && MyGuild is { } current && ((current.GetSkillByType(type)?.CurrentLevel ?? 0) > level || !current.UpgradeSkill(type)))
            EventManager.OnGuildSkillAssigned.Invoke();
        onFinish?.Invoke(isDone);
    }

    /// <summary>
    /// The guild held when the answer comes may already list the id. A second copy would count
    /// towards the officer limit and outlive a single Remove.
    /// </summary>
    private static void AddOnce(List<string> ids, string id)
    {
        if (!ids.Contains(id))
            ids.Add(id);
    }

    private static bool Is(bool condition, string warning)
    {
        if (!condition)
            Log.Warning(warning);
        return condition;
    }

    private static bool IsGiven(string? id, string warning) => Is(!string.IsNullOrEmpty(id), warning);

    private static bool IsLoggedInFirst(Action? onFinish)
    {
        if (User != null)
            return true;
        onFinish?.Invoke();
        return IsLoggedInWithAlert();
    }

    /// <summary>
    /// The missing guild is tested first, so it gets its own log line and callers may use MyGuild!
    /// after a true. It only logs; the player sees no alert.
    /// </summary>
    private bool IsLeaderWithWarning(string what) =>
        Is(MyGuild != null, $"Can't change guild {what} myGuild is null")
        && Is(IsLeader, $"User is not a leader or is not in guild and wanted to change {what} of the guild");

    private bool MayChange(string what, string whatShort)
    {
        if (!IsLoggedInWithAlert())
            return false;
        if (IsLeader)
            return true;
        Log.Error(IsInGuild ? $"user is not a leader but could change {whatShort}" : $"User is not in guild, he can't change {what}");
        return false;
    }

    private bool MayDecide(string memberId, Action? onFinish)
    {
        if (!IsLoggedInFirst(onFinish))
            return false;
        if (!IsRunByPlayer)
        {
            Log.Error("user is not a leader and is not officer but could accept a member");
            return false;
        }

        // Looks in the held list, so an application already settled and removed here stops before
        // a second request.
        if (MyGuild!.PendingApplications.Exists(user => user.UserId == memberId))
            return true;
        onFinish?.Invoke();
        Log.Warning("User application do not exists");
        return false;
    }

    /// <summary>Waits for the server's yes, and then brings the held record to the same state.</summary>
    /// <param name="alert">What the player hears when it says no.</param>
    private async Task<bool> Change(Task<RequestResponse?> answer, string alert, Action<GuildModel> change)
    {
        // The request was started when the caller built the argument, so checks must stand before
        // Change in the && chain. No reply counts as a no.
        if (await answer is not { Status: ResponseStatus.Ok })
        {
            AlertManager.Show(alert);
            return false;
        }

        // Read after the wait, because the guild may have been replaced or dropped meanwhile. With
        // none held the patch is skipped and the result is still true.
        if (MyGuild is { } guild)
            change(guild.Data);
        EventManager.OnGuildRefreshed.Invoke();
        return true;
    }
}
