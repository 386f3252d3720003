/*
 * Carries out the steps of guild membership: founding, joining, applying, leaving and donating.
 * The public methods first check what they can locally, then send a request through Ask and read
 * the reply. Founding and joining both end in Join, which takes over the guild from the answer,
 * while joining and applying share the entry test MayEnter. Prices are only checked before the
 * request; TakeFounding and TakeDonation, which get the answer and the call, take the money. Both
 * are static and so work without the method that asked.
 */
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>Getting in and out, and giving.</summary>
public sealed partial class Guilds
{
    public async void CreateGuild(string name, string description, string tag, GuildEmblemModel emblem, GuildSettingsModel settings, Action? onFinish)
    {
        // The description is put on one line within the condition, so the check and the request
        // see the same text.
        if (!IsLoggedInWithAlert() || IsInGuildAlready() || !ValidateName(name) || !ValidateDescription(description = GuildTextRule.InOneLine(description)) || !ValidateTag(tag))
        {
            onFinish?.Invoke();
            return;
        }

        if (!GameManager.Pocket.Premium.IsEnoughWithAlert(Config.GuildCreatePriceV2))
            return;
        // What it costs is taken together with the answer, see TakeFounding.
        Join(await Ask(new CreateGuildRequest(name, description, emblem, tag, settings)), false);
        onFinish?.Invoke();
    }

    public async void JoinGuild(MiniGuild? guild, Action? onFinish)
    {
        // MayEnter returns true only for a guild that isn't null, which is what guild! relies on.
        if (await MayEnter(guild, true))
            Join(await Ask(new JoinGuildRequest(guild!.GuildId)), true);
        onFinish?.Invoke();
    }

    public async void ApplyToGuild(MiniGuild? guild, Action? onFinish)
    {
        if (!await MayEnter(guild, false))
        {
            onFinish?.Invoke();
            return;
        }

        // JoinGuild has no such test and learns of a level that is too low from the server's
        // reply, see TellRefusal.
        if (GameManager.Player.GetCurrentLevel() < guild!.Settings.MinLevel)
        {
            onFinish?.Invoke();
            AlertManager.Show("REQUAIRED_LEVEL", guild.Settings.MinLevel);
            return;
        }

        var reply = await Ask(new ApplyGuildRequest(guild.GuildId));
        if (reply is not { Status: ResponseStatus.Ok })
            TellRefusal(reply);
        else if (User is { } user && !user.Data.GuildApplications.Contains(guild.GuildId))
            user.Data.GuildApplications.Add(guild.GuildId);
        onFinish?.Invoke();
    }

    public async void DonateGuild(bool extraDonate, Action<bool>? onFinishWithResult)
    {
        if (User is not { } user)
        {
            onFinishWithResult?.Invoke(false);
            IsLoggedInWithAlert();
            return;
        }

        if (user.IsUserBanned())
        {
            AlertManager.Show("YOU_ARE_BANNED");
            onFinishWithResult?.Invoke(false);
            return;
        }

        if (await GetFreshConfig() is not { } config)
        {
            Log.Warning("Network configuration is null");
            onFinishWithResult?.Invoke(false);
            return;
        }

        var (watts, gems) = PriceOf(extraDonate, config);
        // With both currencies short only the first alert shows, as the condition stops at watts.
        if (!GameManager.Pocket.Watts.IsEnoughWithAlert(watts) || !GameManager.Pocket.Premium.IsEnoughWithAlert(gems))
        {
            onFinishWithResult?.Invoke(false);
            return;
        }

        // What it costs and brings is booked together with the answer, see TakeDonation.
        var isDone = await Ask(new DonateGuildRequest(extraDonate)) is { Status: ResponseStatus.Ok };
        if (!isDone)
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
        onFinishWithResult?.Invoke(isDone);
    }

    public async void LeaveGuild(Action? onFinish)
    {
        if (!IsLoggedInWithAlert() || !IsInGuild)
        {
            Log.Warning("User is not in guild so he cannot leave");
            onFinish?.Invoke();
            return;
        }

        if (await Ask(new LeaveGuildRequest()) is not { Status: ResponseStatus.Ok })
            return;
        User!.Data.GuildId = "";
        MyGuild = null;
        // Erases the place that GuildNews remembers. Its next look then finds another user id, ""
        // instead of the player's, and stores the new place without telling him that he is out.
        GuildNews.Forget();
        onFinish?.Invoke();
    }

    /// <summary>Also when the game was started anew before the answer came.</summary>
    internal static void TakeFounding(RequestResponse answer, OpenCall call) => Pay(GameManager.Pocket.Premium, Config.GuildCreatePriceV2);

    internal static void TakeDonation(RequestResponse answer, OpenCall call)
    {
        // The choice comes from the parameters of the call, as the asker may be gone by now.
        // Without the entry it counts as a normal donation.
        var isExtra = call.Params?.GetValueOrDefault("isBoosted") == "True";
        var (watts, gems) = PriceOf(isExtra, Config);
        Pay(GameManager.Pocket.Premium, gems);
        Pay(GameManager.Pocket.Watts, watts);
        if (answer.GetData<GuildModel>() is { } model)
            GameManager.Backend.Guilds.Take(model);
        GameManager.Player.IncrementTaskProgress(TaskType.Donate, 1);
        if (GameManager.Items.TryGetTemplateById(Config.GuildCoinItemTemplateId) == null)
            return;
        new Reward { ItemIdsAmount = { [Config.GuildCoinItemTemplateId] = isExtra ? Config.GuildCoinsForExtraDonate : Config.GuildCoinsForNormalDonate } }
            .Claim(false, 1, false);
        GameManager.Player.IncrementGuildDonationStatisticsValue();
    }

    /// <summary>A late answer may find less than there was.</summary>
    private static void Pay(Currency currency, double price) => currency.Spend(Math.Min(price, currency.Amount));

    /// <summary>
    /// A normal donation costs no gems, so TakeDonation then asks Pay for 0 of them.
    /// </summary>
    private static (double Watts, double Gems) PriceOf(bool isExtra, NetworkConfig config) =>
        isExtra ? (config.GuildExtraPowderDonateCost, config.GuildExtraGemsDonateCost) : (config.GuildPowderDonateCost, 0);

    private bool IsInGuildAlready()
    {
        if (IsInGuild)
            Log.Error("User is already in guild, he can't create 2nd guild");
        return IsInGuild;
    }

    /// <param name="isFree">Whether the guild lets everybody in, or asks for an application.</param>
    private static async Task<bool> MayEnter(MiniGuild? guild, bool isFree)
    {
        if (!IsLoggedInWithAlert())
            return false;
        if (guild == null)
        {
            Log.Warning("Given mini guild is null");
            return false;
        }

        // IsFull needs the configuration, and so a fresh one is fetched before the guild is
        // judged. A guild with the wrong kind of entry is only logged, while the first two cases
        // alert the player.
        if (await GetFreshConfig() is not { } config)
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER");
        else if (guild.IsFull(config))
            AlertManager.Show("ALERT_GUILD_IS_FULL");
        else if (guild.Settings.IsFreeToJoin != isFree)
            Log.Error(isFree ? "guild is not free to join" : "guild is free to join");
        else
            return true;
        return false;
    }

    private void Join(RequestResponse? reply, bool isReported)
    {
        if (reply is not { Status: ResponseStatus.Ok })
        {
            TellRefusal(reply);
            return;
        }

        // An Ok without guild data changes nothing here.
        if (reply.GetData<GuildModel>() is not { } model)
            return;
        User!.Data.GuildId = model.GuildId;
        Take(model);
        GuildNews.Forget();
        // False for a founder, so join_group is sent only for guilds entered through JoinGuild.
        if (isReported)
            Report(model);
    }

    private static void Report(GuildModel guild) => GameMaster.Analytics?.SendEvent("join_group", new Parameter("group_id", guild.GuildId));

    /// <summary>The guild was shown as it is no more: somebody else has taken the last place, or its leader has closed the door.</summary>
    private static void TellRefusal(RequestResponse? reply)
    {
        // Without RawData even LevelRequired gets the general message; no reply at all is told as
        // a lost connection.
        if (reply is { Status: ResponseStatus.LevelRequired, RawData: { } level })
            AlertManager.Show("REQUAIRED_LEVEL", level);
        else
            AlertManager.Show(reply == null ? "WE_CANT_CONNECT_TO_SERVER" : "ALERT_GUILD_HAS_CHANGED");
    }

    /// <summary>
    /// Turns the callback of GetConfiguration into a task that can be awaited. SetResult throws on
    /// a second call, so the callback has to come just once; a null passes through, and the callers
    /// test for it.
    /// </summary>
    private static Task<NetworkConfig?> GetFreshConfig()
    {
        var answer = new TaskCompletionSource<NetworkConfig?>();
        GameManager.Backend.GetConfiguration<NetworkConfig>(Backend.ConfigType.NetworkConfig, answer.SetResult);
        return answer.Task;
    }
}
