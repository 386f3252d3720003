/*
 * Sends the player's actions at the guild party to the server: opening it, throwing in an
 * ingredient and claiming a milestone. Each checks first whether the action is allowed, then
 * awaits Ask and reports through onFinish, the one sign of the end a caller gets, since these
 * methods are async void. TakeInsertion and TakeClaim are the other half: they take an answer and
 * its call, and book the cost and the player's progress.
 */
using System.Globalization;
using Tarvello.Contract;

namespace TarvelLogic;

/// <summary>What the player does at the party. The pot and its score follow by themselves.</summary>
public sealed partial class GuildParty
{
    private static Guilds Guilds => GameManager.Backend.Guilds;

    public async void OpenParty(Action? onFinish)
    {
        if (WhyNotMember() is { } reason)
        {
            onFinish?.Invoke();
            AlertManager.Show(reason);
            return;
        }

        // The request goes out while SecondsLeftTillOpeningIsPossible is above 0; at 0 or below
        // the player gets an alert instead.
        if (!Guilds.IsLeader && !Guilds.IsOfficer)
            Log.Error("user is not a leader and is not officer but could open the guild");
        else if (IsOpened)
            AlertManager.Show(IsActive ? "ALERT_GUILD_PARTY_BEGUN" : "ALERT_GUILD_PARTY_ALREADY_OPENED");
        else if (SecondsLeftTillOpeningIsPossible <= 0)
            AlertManager.Show("ALERT_GUILD_PARTY_CAN_BE_OPENED_HOURS");
        else if (await Ask(new OpenGuildPartyRequest()))
            GameMaster.Analytics?.SendEvent("GuildPartyOpened");
        onFinish?.Invoke();
    }

    /// <summary>What keeps the player from the pot; none while he can throw something in.</summary>
    public string? WhyNotCooking() => WhyNotMember() ?? (!IsOpened ? "ALERT_GUILD_PARTY_NOT_OPENED" : !IsActive ? "ALERT_GUILD_PARTY_TIME_UP" : null);

    public async void InsertIngredient(int itemId, double amount, Action<bool>? onFinish)
    {
        // Without a user the test for a ban is false, and WhyNotMember then gives the missing
        // login as the reason.
        var reason = User?.IsUserBanned() == true ? "YOU_ARE_BANNED" : WhyNotCooking();
        if (reason != null)
        {
            onFinish?.Invoke(false);
            AlertManager.Show(reason);
            return;
        }

        // What it costs is taken together with the answer, see TakeInsertion.
        var isDone = IsAbleToInsertIngredient(itemId, amount) && await Ask(new InsertIngredientRequest(itemId, amount, IsBoosted));
        // Also false when IsAbleToInsertIngredient says no; then no request was sent.
        onFinish?.Invoke(isDone);
    }

    public async void ClaimMilestone(int milestoneId, Action<bool>? onFinish)
    {
        // IsActive isn't asked here, so a party whose time is up can still be claimed from while
        // it counts as opened.
        var reason = WhyNotMember() ?? (!IsOpened ? "ALERT_GUILD_PARTY_NOT_OPENED" : IsMilestoneClaimed(milestoneId) ? "ALERT_MILESTONE_ALREADY_CLAIMED" : null);
        if (reason != null)
        {
            onFinish?.Invoke(false);
            AlertManager.Show(reason);
            return;
        }

        // Sent without waiting for its answer, apart from the party's own claim below.
        if (GameManager.Backend.NewEvents.IsAnyPartyMilestoneEventActive())
            new ClaimGuildPartyEventMilestoneRewardRequest(milestoneId).Send();
        // Entered before the answer, so the milestone stands among the claims during the wait, and
        // taken out again if Ask returns false.
        Save.Claims.Add(milestoneId);
        var isClaimed = await Ask(new ClaimGuildPartyMilestoneRequest(milestoneId));
        if (!isClaimed)
        {
            Save.Claims.Remove(milestoneId);
            EventManager.GuildPartyMilestoneClaimsStateChanged.Invoke();
        }

        onFinish?.Invoke(isClaimed);
    }

    /// <summary>Also when the game was started anew before the answer came.</summary>
    internal static void TakeInsertion(RequestResponse answer, OpenCall call)
    {
        // Read from the call and not from a field, because nothing InsertIngredient knew is left
        // after a restart.
        var (id, amount) = ((int)Number("itemId"), Number("itemAmount"));
        // Pay lowers just its own copy of the amount, so the points below are reckoned from the
        // amount in the call.
        Pay(id, amount);
        if (GameManager.Backend.GuildParty.Save.Config?.Ingredients.Find(ingredient => ingredient.ItemId == id) is { } model)
            GameManager.Player.IncrementTaskProgress(TaskType.DonateGuildParty, GuildPartyRule.Points(model, amount, call.Params?["isBoosted"] == "true"));

        // Invariant, so that 2.5 is read alike whatever decimal sign the device's language uses.
        double Number(string name) => double.Parse(call.Params![name]!, CultureInfo.InvariantCulture);
    }

    internal static void TakeClaim(RequestResponse answer, OpenCall call) => GameManager.Player.IncrementClaimedGuildPartyMilestonesStatistics();

    /// <summary>A late answer may find less than there was.</summary>
    internal static void Pay(int itemId, double amount)
    {
        if (Item.Create(1, itemId) is not { } item)
            return;
        // With 5 asked and 3 owned, 3 are spent. With none left Pay ends without spending or
        // raising the event.
        amount = Math.Min(amount, item.GetOwnedAmount());
        if (amount <= 0)
            return;
        if (GameManager.Items.GetCurrencyOfItem(itemId) is { } currency)
            currency.Spend(amount);
        else
            item.GetInventory()?.Spend(itemId, amount);
        EventManager.OnItemListRefresh.Invoke();
    }

    /// <summary>
    /// Null means that nothing is in the way. The login comes first, so a missing user is named
    /// before a missing guild.
    /// </summary>
    private static string? WhyNotMember() =>
        User == null ? "WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN" : Guilds.IsInGuild ? null : "ALERT_GUILD_PARTY_NOT_IN_GUILD";

    /// <summary>False, and the reason stands on the screen, when the server doesn't do it: others were faster, or nobody hears us.</summary>
    private static async Task<bool> Ask(Request request)
    {
        // The block around the request ends with the reply, so input is free again before an alert
        // appears. No reply counts as no connection, and a status other than Ok as a refusal.
        RequestResponse? reply;
        using (InputBlocker.While())
            reply = await request.AskAsync();
        if (reply is { Status: ResponseStatus.Ok })
            return true;
        AlertManager.Show(reply == null ? "WE_CANT_CONNECT_TO_SERVER" : "ALERT_GUILD_PARTY_REFUSED");
        return false;
    }
}
