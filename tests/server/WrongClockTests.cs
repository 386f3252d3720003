using TarvelLogic;
using Tarvello.Server.Tests.Live;

namespace Tarvello.Server.Tests;

/// <summary>The server inside a game goes by the device's clock, which may have been a year ahead for a moment.</summary>
public sealed class WrongClockTests : ServerOnAClock
{
    private const int Honey = 14;

    private protected override ServerOptions Prepare(ServerOptions options) => options with { ContentFolder = SharedContent.FindFolder(), MoreFeatures = [new Tiring()] };

    [Fact]
    public async Task NothingRestsForAYear()
    {
        var player = await GameClient.ConnectAsync(() => _http, "traveller");
        await player.SaveAsync("""{"Experience":1000000}""");
        var today = (await player.GetAsync("users/hellMineRefresh")).HellMine!;
        var slot = today.FieldSlots.First(static slot => slot is { IsActive: true, NumberOfActionsLeft: > 0 }).SlotId;
        Assert.Equal(1, (await player.GetAsync("users/hellMineAction", ("slotId", $"{slot}"), ("catalystDropModifier", "0"))).User!.MineFloor);

        var right = _clock.Now;
        _clock.Now = right.AddDays(365);
        await player.PostAsync("tire");
        await player.PostAsync("users/gluttony/insert", ("itemId", $"{Honey}"), ("amount", "10"));
        Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("users/gluttony/startWorking")).Status);
        await BecomeVipAsync(player, "vip.day");
        Assert.NotNull((await player.GetAsync("users/vipGift")).Reward);

        _clock.Now = right.AddMinutes(1);
        Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("users/gluttony/claim")).Status);
        // The mine of the day is as it was left, with its floor.
        var again = await player.GetAsync("users/hellMineRefresh");
        Assert.Equal((today.FinishTs, slot, 1), (again.HellMine!.FinishTs, again.HellMine.FieldSlots.Find(cell => cell.SlotId == slot)?.SlotId, again.User!.MineFloor));
        // One point was there at once.
        _clock.Now = right.AddMinutes(17);
        Assert.Equal(2, (await player.LogInAsync()).Stamina);
        // He stays VIP for three days.
        await BecomeVipAsync(player, "vip.day");
        await BecomeVipAsync(player, "vip.starter");
        // Going to and fro between the days brings no second gift, and a few days later they come as ever.
        for (var turn = 0; turn < 3; turn++)
        {
            Assert.Null((await player.GetAsync("users/vipGift")).Reward);
            _clock.Now = _clock.Now.AddDays(turn % 2 == 0 ? 1 : -1);
        }

        _clock.Now = right.AddDays(3);
        Assert.NotNull((await player.GetAsync("users/vipGift")).Reward);
    }

    /// <summary>What he had bought before, each for a day, and by how many days the clock ran ahead when he bought one more.</summary>
    [Theory]
    [InlineData(365)]
    [InlineData(365, "vip.day")]
    [InlineData(1.5, "vip.day", "vip.starter")]
    public async Task VipLastsAsLongAsWasBought(double ahead, params string[] before)
    {
        var player = await GameClient.ConnectAsync(() => _http, "traveller");
        var right = _clock.Now;
        foreach (var product in before)
            await BecomeVipAsync(player, product);
        _clock.Now = right.AddDays(ahead);
        await BecomeVipAsync(player, "vip.day");
        for (var visit = 0; visit < 2; visit++)
        {
            _clock.Now = right;
            await player.PostAsync("tire");
            Assert.Equal(before.Length + 1, ((await player.LogInAsync()).VipValidity - right.ToUnixTimeSeconds()) / 86400, 0.01);
        }
    }

    private static async Task BecomeVipAsync(GameClient player, string product)
    {
        Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("store/buy", ("productId", product))).Status);
        Assert.Equal(ResponseStatus.Ok, (await player.GetAsync("users/setVip2")).Status);
    }

    /// <summary>Thirty blows at once.</summary>
    private sealed class Tiring : IFeature
    {
        public void Map(Api api) => api.Post("tire", static call =>
        {
            (call.Player.User.Stamina, call.Player.User.StaminaIncomeTs) = (0, call.Now);
            return new Reply();
        });
    }
}
