namespace TarvelLogic;

/// <summary>
/// Finds guilds and holds the player's own. Each operation checks what can be known here, asks the server once and takes over its answer;
/// whatever else happens in the guild arrives by itself.
/// </summary>
public sealed partial class Guilds
{
    /// <summary>Other guilds are asked for again after so many seconds.</summary>
    private const double MAX_GUILD_CACHE_VALID = 60;

    private readonly Dictionary<string, Guild> _guildsCache = [];
    private readonly Dictionary<string, double> _guildsRefreshTime = [];
    private Guild? _myGuild;

    public Guild? MyGuild
    {
        get => _myGuild;
        set
        {
            if (_myGuild is { } old && old != value)
                old.StopListening();
            _myGuild = value;
            // First: whoever hears of the guild works out incomes, and its runes are part of them.
            GameManager.Items.ClearCached();
            EventManager.OnGuildRefreshed.Invoke();
        }
    }

    public bool IsInGuild => User is { GuildId.Length: > 0 };

    public bool IsLeader => IsInGuild && User is { } user && MyGuild?.Leader?.UserId == user.UserId;

    public bool IsOfficer => User is { } user && MyGuild?.IsUserAnOfficer(user.UserId) == true;

    public bool IsGuildAutoInviteEnabled => GameManager.Settings.IsAutoGuildInviteEnabled;

    public bool IsAbleToDonate
    {
        get
        {
            if (!IsInGuild)
                return false;
            if (MyGuild != null)
                return SecondsLeftToNextDonate <= 0;
            Log.Warning("MyGuild is null but Player is in guild");
            return false;
        }
    }

    public int SecondsLeftToNextDonate
    {
        get
        {
            if (MyGuild is not { MyLastDonation: { } last } guild)
                return 0;
            var modifiers = GameManager.Skills.GetModifier(SkillType.GuildDonateCooldownModifier) + GameManager.Items.GetDonateCooldownModifier();
            return Timer.GetRestLeft(last.DonationTimestamp, GuildSkillRule.DonationCooldown(modifiers, guild.Data.GuildSkills, Config), true);
        }
    }

    private static User? User => GameManager.Backend.LoggedInUser;

    private static NetworkConfig Config => GameManager.Backend.NetworkConfiguration;

    public bool ValidateName(string? name) => Tell(GuildTextRule.CheckName(name, out var argument), argument);

    public bool ValidateDescription(string? description) => Tell(GuildTextRule.CheckDescription(description, out var argument), argument);

    public bool ValidateTag(string? tag)
    {
        var longest = (int)GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.MAX_GUILD_TAG_CHARS);
        return Tell(GuildTextRule.CheckTag(tag, longest, out var argument), argument);
    }

    /// <summary>Calls back once, with none when the guild can't be had.</summary>
    /// <param name="isQuiet">Nobody has tapped, so nobody is told of a lost connection.</param>
    public async void GetGuild(string id, Action<Guild?>? onFinish, bool forceRefresh, bool isQuiet = false)
    {
        if (!IsLoggedInWithAlert())
        {
            onFinish?.Invoke(null);
            return;
        }

        if (!forceRefresh && id != MyGuild?.GuildId && _guildsCache.TryGetValue(id, out var cached)
            && _guildsRefreshTime.TryGetValue(id, out var time) && Timer.ServerTimestamp() - time < MAX_GUILD_CACHE_VALID)
        {
            onFinish?.Invoke(cached);
            return;
        }

        _guildsCache.Remove(id);
        _guildsRefreshTime.Remove(id);
        var reply = isQuiet ? await new GetGuildRequest(id).AskAsync() : await Ask(new GetGuildRequest(id));
        var guild = reply is { Status: ResponseStatus.Ok } && reply.GetData<GuildModel>() is { } model ? Take(model) : null;
        if (guild == null)
        {
            if (reply is { Status: ResponseStatus.Ok })
                Log.Error("guild after ok response is null");
            if (!isQuiet)
                AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
        }
        else
        {
            _guildsCache[id] = guild;
            _guildsRefreshTime[id] = Timer.ServerTimestamp();
        }

        onFinish?.Invoke(guild);
    }

    public async void ListGuilds(bool includeFull, bool experiencedFirst, bool onlyFreeToJoin, string? name, Action<List<MiniGuild>?> onFinish, bool isQuiet = false)
    {
        if (!IsLoggedInWithAlert())
            return;
        Request request = string.IsNullOrEmpty(name) ? new GetGuildsListRequest(null, includeFull, experiencedFirst) : new GetGuildsByNameRequest(name);
        if (await request.AskAsync<List<MiniGuildModel>>() is not { } models)
        {
            if (!isQuiet)
                AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
            onFinish(null);
            return;
        }

        if (onlyFreeToJoin)
            models.RemoveAll(static model => model.Settings is not { IsFreeToJoin: true });
        GameManager.Backend.GuildEmblems.Remember(models);
        onFinish(MiniGuild.GetList(models));
    }

    public void RefreshGuild(Action? onFinish = null)
    {
        if (IsInGuild)
            GetGuild(User!.GuildId, _ => onFinish?.Invoke(), true);
        else
            onFinish?.Invoke();
    }

    /// <summary>
    /// What the server sent. The player's own guild takes the place of the held one, unless that is newer: answers can overtake each other.
    /// </summary>
    internal Guild Take(GuildModel model)
    {
        GameManager.Backend.Users.Renew(model.Members);
        if (model.GuildId != User?.GuildId)
            return new Guild(model);
        if (MyGuild is { } held && held.GuildId == model.GuildId && held.Data.Number > model.Number)
            return held;
        return MyGuild = new Guild(model);
    }

    /// <summary>A record that came along with something else: whoever shows the guild goes on showing the same one.</summary>
    internal void Refresh(GuildModel model)
    {
        if (MyGuild is not { } held || held.GuildId != model.GuildId)
            Take(model);
        else if (held.Data.Number <= model.Number)
        {
            held.Refresh(model);
            EventManager.OnGuildRefreshed.Invoke();
        }
    }

    /// <summary>The player's record says where he belongs. Others may have let him in, or put him out.</summary>
    internal void Follow()
    {
        if (MyGuild is { } guild && User is { } user && user.GuildId != guild.GuildId)
            MyGuild = null;
    }

    /// <summary>In silence, for who was let in while nobody looked.</summary>
    internal async void FindOwn()
    {
        if (User is { } user && await new GetGuildRequest(user.GuildId).AskAsync<GuildModel>() is { } model)
            Take(model);
    }

    /// <summary>The server looks at it all once more. False, and the reason stands on the screen, when it would refuse anyway.</summary>
    private static bool Tell(string? fault, string argument)
    {
        if (fault != null)
            AlertManager.Show(fault, argument);
        return fault == null;
    }

    private static bool IsLoggedInWithAlert()
    {
        if (User != null)
            return true;
        AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
        return false;
    }

    private static Task<RequestResponse?> Ask(Request request) => request.AskAloneAsync();
}
