using Engine;
using Tarvello.Play;
using Tarvello.Server;
using TarvelLogic;

namespace Tarvello.Keeping;

/// <summary>What he does with others, and they with him.</summary>
internal sealed partial class Life
{
    private const double DonatedWatts = 200_000;
    private const double PriceOfAllReceivers = 25;
    private const double PriceOfAllLetters = 2;
    private const int GuildCoin = 47;

    /// <summary>The server answers within this, or the line is broken.</summary>
    private const double Answer = 0.3;

    private Friend? _friend;

    private Friend Friend => _friend ??= new Friend(_line.Server.Address);

    private static string Id => GameManager.Settings.UserId!;

    private bool MayAsk => GameManager.Backend.IsLoggedIn && Ledger.MayAsk();

    private void LiveInGuild()
    {
        if (!MayAsk)
            return;
        var guilds = GameManager.Backend.Guilds;
        if (!guilds.IsInGuild)
            guilds.JoinGuild(new MiniGuild(new MiniGuildModel { GuildId = Friend.GuildId, Settings = new GuildSettingsModel { IsFreeToJoin = true } }), null);
        else if (_chance.Next(8) == 0)
            guilds.LeaveGuild(null);
        else if (_chance.Next(8) == 0)
            Friend.Kick(Id);
        else if (_chance.Next(2) == 0)
            Cook();
        else
            Donate();
        Wait(Answer);
    }

    /// <summary>Watts, and gems for more of the guild's coins.</summary>
    private void Donate() => BringRecord(() =>
    {
        var isExtra = _chance.Next(3) == 0;
        var (watts, gems, coins) = isExtra ? (2 * DonatedWatts, 25, 25) : (DonatedWatts, 0, 5);
        Ledger.Ask("a donation", (mine, _, _, _) =>
        {
            // When the answer comes late there may be less.
            mine["watts"] = Math.Max(0, mine["watts"] - watts);
            mine["gems"] = Math.Max(0, mine["gems"] - gems);
            mine[$"item {GuildCoin}"] += coins;
            return 0;
        });
        GameManager.Backend.Guilds.DonateGuild(isExtra, null);
        Wait(Answer);
    });

    /// <summary>Something out of the bag into the guild's pot.</summary>
    private void Cook()
    {
        Friend.OpenParty();
        Wait(Answer);
        var party = GameManager.Backend.GuildParty;
        if (party.WhyNotCooking() != null || party.GetAllPossibleItemsToInsertFromInventory().Find(item => Ledger.Last.Things[$"item {item.Id}"] > 0) is not { } ingredient)
            return;
        BringRecord(() =>
        {
            var amount = _chance.Next(1, (int)ingredient.Amount + 1);
            Ledger.Ask("an ingredient", (mine, _, _, _) =>
            {
                mine[$"item {ingredient.Id}"] = Math.Max(0, mine[$"item {ingredient.Id}"] - amount);
                return 0;
            });
            party.InsertIngredient(ingredient.Id, amount, null);
            Wait(Answer);
        });
    }

    private void Give()
    {
        var gift = Authored.Gifts.Keys.FirstOrDefault(gift => Ledger.Last.Things[$"item {gift}"] > 0);
        if (gift == 0 || !MayAsk || !GameManager.Backend.Guilds.IsInGuild)
            return;
        var isToAll = _chance.Next(2) == 0 && Ledger.Last.Things["gems"] >= PriceOfAllReceivers;
        BringRecord(() =>
        {
            Ledger.Ask("a gift for others", (mine, _, _, _) =>
            {
                mine[$"item {gift}"] = Math.Max(0, mine[$"item {gift}"] - 1);
                mine["gems"] = Math.Max(0, mine["gems"] - (isToAll ? PriceOfAllReceivers : 0));
                return 0;
            });
            if (isToAll)
                GameManager.Backend.Mailbox.SendGift(Item.Create(1, gift)!, [new SafeUser(new SafeUserModel { UserId = Friend.Id })], null);
            else
                GameManager.Backend.Mailbox.SendGift(Item.Create(1, gift)!, Friend.Id, null);
            Wait(Answer);
        });
    }

    /// <summary>
    /// One of them, or all gifts at once for some gems. The game's own first letter lies there for everybody. The trophies of a season
    /// stay in theirs: they raise more than Jules, and the ledger does not reckon with that.
    /// </summary>
    private void OpenLetters()
    {
        if (!MayAsk)
            return;
        for (var gifts = _chance.Next(3); gifts > 0 && GameManager.Backend.Guilds.IsInGuild; gifts--)
            Friend.Give(Id, Authored.Gifts.Values.ElementAt(_chance.Next(Authored.Gifts.Count)));
        List<MailboxMessage>? letters = null;
        GameManager.Backend.Mailbox.GetAndRefreshIfNeeded(found => letters = found?.FindAll(static letter =>
            !letter.IsGuildInvitation() && !letter.IsFriendInvitation() && !letter.ItemIds.Exists(Authored.Trophies.ContainsKey)), true);
        Wait(Answer);
        if (letters is not { Count: > 0 })
            return;
        var isAll = _chance.Next(2) == 0 && Ledger.Last.Things["gems"] >= PriceOfAllLetters;
        var opened = isAll ? letters.FindAll(static letter => letter.IsRegularGiftMessage()) : [letters[_chance.Next(letters.Count)]];
        if (opened.Count == 0)
            return;
        Ledger.Ask(isAll ? "all letters" : "a letter", (mine, seen, _, now) =>
        {
            mine["gems"] = Math.Max(0, mine["gems"] - (isAll ? PriceOfAllLetters : 0));
            foreach (var same in opened.SelectMany(static letter => letter.ItemIds.Zip(letter.ItemAmounts)).GroupBy(static thing => thing.First))
                mine.Receive(same.Key, same.Sum(static thing => thing.Second), seen, now);
            return 0;
        });
        if (isAll)
            GameManager.Backend.Mailbox.ClaimAllRegularGifts(null);
        else
            GameManager.Backend.Mailbox.ClaimMessage(opened[0].Number, null);
        Wait(Answer);
    }

    /// <summary>The server looks at the player's record before it agrees, and keeps it.</summary>
    private void BringRecord(Action act)
    {
        var noted = Ledger.Note();
        try
        {
            act();
        }
        finally
        {
            MayBeHeld(noted);
        }
    }

    /// <summary>
    /// He wants to be forgotten. Once the server has done it, the game forgets who he was there, at the latest when it starts again. What he has
    /// played stays on his own computer.
    /// </summary>
    private void Vanish()
    {
        Diary.Add("vanish");
        var id = Id;
        _line.LosesAnswerTo = _chance.Next(2) == 0 ? "users/delete" : null;
        GameManager.Backend.Users.DeleteAccount(false);
        PlayOut();
        _line.LosesAnswerTo = null;
        _line.SwallowsAnswers = false;
        if (IsKnown())
        {
            _game = new Game(new Arguments { Data = _device.Folder, Clock = _now, Seed = 1 });
            PlayOut();
        }

        if (_line.Server.Database.Read(store => store.Value<long>("select count(*) from users where id = $1", id)) > 0)
            return;
        Ledger.Count("an end");
        if (IsKnown())
            throw new Difference("The player is deleted, and his game still takes him for the same.");
        if (_device.IsEmpty)
            throw new Difference("The server has forgotten him, and all that he has played on his own computer is gone.");

        bool IsKnown() => _device.Get($"ffuid@{_line.Address.Authority}")?.Contains(id, StringComparison.Ordinal) == true;
    }

    private void PlayOut()
    {
        for (var frames = 0; frames < 900 && !Runtime.IsQuitting; frames++)
            _game!.Frame();
        _game!.Quit();
        _game = null;
    }
}
