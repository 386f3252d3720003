/*
 * Tests the mine through the server's own calls: digging in the cells of a field, going down a
 * floor and using stamina potions. Each test joins as a new player, then checks statuses, stamina,
 * floor and field in the answers. Time is the _clock of the base class, which the tests move by
 * hand, so that a day passes without waiting.
 */
using Newtonsoft.Json;
using TarvelLogic;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>The mine as a game sees it, and as somebody sees it who forges, repeats or hurries his calls.</summary>
public sealed class MinesTests : ServerOnAClock
{
    /// <summary>
    /// What a new player starts with, and what his stamina refills to.
    /// </summary>
    private const int Stamina = 30;

    private protected override ServerOptions Prepare(ServerOptions options) => options with { ContentFolder = SharedContent.FindFolder() };

    [Fact]
    public async Task CallsSideBySideBringNoMoreThanTheyCost()
    {
        var player = await JoinAsync();
        var mine = (await player.GetAsync("users/hellMineRefresh")).HellMine!;
        // How many digs each cell can still take; an inactive one counts as 0, whatever its
        // NumberOfActionsLeft says.
        var most = mine.FieldSlots.ToDictionary(static slot => slot.SlotId, static slot => slot.IsActive ? slot.NumberOfActionsLeft : 0);
        // Every cell is hit five times at once, whether there is anything in it or not.
        var answers = await Task.WhenAll(mine.FieldSlots.SelectMany(static slot => Enumerable.Repeat(slot.SlotId, 5)).Select(async slot =>
            (Slot: slot, Reply: await DigAsync(player, slot, "1e9"))));
        var hits = answers.Where(static answer => answer.Reply.Status == ResponseStatus.Ok).ToList();
        // Five calls on a cell bring no more than is left in it: cells with 3 and 7 left give 3 +
        // 5 = 8 hits. Stamina caps the sum at 30.
        Assert.Equal(Math.Min(Stamina, most.Values.Sum(static left => Math.Min(5, left))), hits.Count);
        // For an inactive cell the upper bound is 0, below the lower bound of 1, so a single hit
        // there fails the test.
        Assert.All(hits.GroupBy(static hit => hit.Slot), cell => Assert.InRange(cell.Count(), 1, most[cell.Key]));
        Assert.All(answers, static answer => Assert.Null(answer.Reply.Reward));
        var user = await player.LogInAsync();
        Assert.Equal((Stamina - hits.Count, 1), (user.Stamina, user.MineFloor));
    }

    [Fact]
    public async Task ARepeatedCallCountsOnce()
    {
        var player = await JoinAsync();
        var slot = (await player.GetAsync("users/hellMineRefresh")).HellMine!.FieldSlots.First(static slot => slot.IsActive).SlotId;
        // Four calls with one RequestId have to count as one dig: the same answer four times, one
        // stamina spent. The id is cleared before the logins, which are calls of their own.
        player.RequestId = "the same";
        var answers = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => DigAsync(player, slot)));
        player.RequestId = null;
        Assert.Single(answers.Select(static answer => answer.RawData).Distinct());
        Assert.Equal(Stamina - 1, (await player.LogInAsync()).Stamina);
        // The hours before at the maximum were not saved up.
        _clock.Now = _clock.Now.AddSeconds(899);
        Assert.Equal(Stamina - 1, (await player.LogInAsync()).Stamina);
        // The 900th second after the dig gives the point back: 29 up to 899, then 30.
        _clock.Now = _clock.Now.AddSeconds(1);
        Assert.Equal(Stamina, (await player.LogInAsync()).Stamina);
    }

    [Fact]
    public async Task WhoStillSeesYesterdaysFieldGetsTodays()
    {
        var player = await JoinAsync();
        var yesterday = (await player.GetAsync("users/hellMineRefresh")).HellMine!;
        var slot = yesterday.FieldSlots.First(static slot => slot.IsActive).SlotId;
        Assert.Equal(ResponseStatus.Ok, (await DigAsync(player, slot)).Status);
        // An hour before FinishTs a dig is already refused. The two hours added below put the
        // clock one hour past the end.
        _clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)yesterday.FinishTs - 3600);
        Assert.Equal(409, (int)(await DigAsync(player, slot)).Status);

        _clock.Now = _clock.Now.AddHours(2);
        Assert.Equal(0, (await player.LogInAsync()).MineFloor);
        // Any call brings it, also one about something else.
        var today = (await player.PostAsync("users/changeNick", ("nick", "Miner"))).HellMine!;
        // The next field ends exactly a day later, and the types go round in four: after 3 comes
        // 0.
        Assert.Equal((yesterday.FinishTs + 86400, (yesterday.MineType + 1) % 4), (today.FinishTs, today.MineType));
        var late = await DigAsync(player, slot);
        Assert.Equal((409, today.FinishTs), ((int)late.Status, late.HellMine!.FinishTs));
        // Compared as text, so that a difference anywhere in the field shows.
        Assert.Equal(JsonConvert.SerializeObject(today), JsonConvert.SerializeObject(late.HellMine));
        // Full again: the first dig's point has come back, and the refused one cost nothing.
        Assert.Equal(Stamina, late.User!.Stamina);
    }

    [Fact]
    public async Task OnlyAnUncoveredEntranceLeadsDownAlsoWithoutStamina()
    {
        var player = await JoinAsync();
        var mine = (await player.GetAsync("users/hellMineRefresh")).HellMine!;
        Assert.All(await Task.WhenAll(mine.FieldSlots.Select(slot => GoDownAsync(player, slot.SlotId))), static answer => Assert.Equal(409, (int)answer.Status));
        // 0 stands for no entrance found yet.
        var entrance = 0;
        foreach (var slot in mine.FieldSlots.Where(static slot => slot.IsActive))
        {
            for (var left = slot.NumberOfActionsLeft; left > 0; left--)
            {
                var reply = await DigAsync(player, slot.SlotId);
                // The reply still shows the stamina from before the potion, so the next check sees
                // 0 too. Once an entrance is known, that check leaves this cell before the reply
                // is read as a dig's result; the outer loop goes on with the next cell.
                if (reply.User!.Stamina == 0)
                    await player.PostAsync("users/useStaminaPotion");
                if (reply.User.Stamina == 0 && entrance > 0)
                    break;
                if (JsonConvert.DeserializeObject<FieldSlotPerformedActionResultModel>(reply.RawData!)!.FieldSlot!.IsEntrance)
                    entrance = slot.SlotId;
            }
        }

        var down = await GoDownAsync(player, entrance);
        Assert.Equal((ResponseStatus.Ok, 2), (down.Status, down.User!.MineFloor));
        Assert.NotEqual(mine.FieldSlots[0].SlotId, down.HellMine!.FieldSlots[0].SlotId);
        Assert.Equal(409, (int)(await GoDownAsync(player, entrance)).Status);
    }

    [Fact]
    public async Task PotionsBeyondTheSaveAreBelievedThreeTimes()
    {
        var player = await JoinAsync();
        await player.SaveAsync("""{"SaveNumber":5,"SaveAbleInventory":{"ItemIdToAmount":{"119":2}}}""");
        var answers = new List<int>();
        for (var i = 0; i < 7; i++)
            answers.Add((int)(await player.PostAsync("users/useStaminaPotion")).Status);
        // The save holds 2 of item 119 and three uses beyond it are believed: 2 + 3 = 5 succeed,
        // then come refusals until a newer save arrives.
        Assert.Equal([200, 200, 200, 200, 200, 409, 409], answers);
        await player.SaveAsync("""{"SaveNumber":6}""");
        Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("users/useStaminaPotion")).Status);
    }

    [Fact]
    public async Task WhoClaimsABillionPotionsUsesThirtyADay()
    {
        var player = await JoinAsync();
        // Item 119 stands in three places, and the amount that counts is the 1e9 directly under
        // SaveAbleInventory. Taking one of the zeros instead would end far below 30 uses.
        await player.SaveAsync("""{"Other":{"ItemIdToAmount":{"119":0}},"SaveAbleInventory":{"Slots":[{"119":0}],"ItemIdToAmount":{"7":null,"119":1e9}}}""");
        for (var day = 0; day < 2; day++)
        {
            var answers = new List<ResponseStatus>();
            for (var i = 0; i < 35; i++)
                answers.Add((await player.PostAsync("users/useStaminaPotion")).Status);
            Assert.Equal(30, answers.Count(static answer => answer == ResponseStatus.Ok));
            _clock.Now = _clock.Now.AddDays(1);
        }
    }

    private static Task<RequestResponse> DigAsync(GameClient player, int slot, string modifier = "0") =>
        player.GetAsync("users/hellMineAction", ("slotId", $"{slot}"), ("catalystDropModifier", modifier));

    private static Task<RequestResponse> GoDownAsync(GameClient player, int slot) =>
        player.GetAsync("users/hellMineGoDown", ("slotId", $"{slot}"), ("catalystDropModifier", "0"));

    /// <summary>
    /// The Guid gives each call a player of its own, so no test meets what another has left behind.
    /// </summary>
    private Task<GameClient> JoinAsync() => GameClient.ConnectAsync(() => _http, "miner " + Guid.NewGuid());
}
