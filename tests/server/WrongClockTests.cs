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
        await player.PostAsync("store/buy", ("productId", "vip.day"));
        await player.GetAsync("users/setVip2");
        Assert.NotNull((await player.GetAsync("users/vipGift")).Reward);

        _clock.Now = right.AddMinutes(1);
        Assert.Equal(ResponseStatus.Ok, (await player.PostAsync("users/gluttony/claim")).Status);
        // The mine of the day is as it was left, with its floor.
        var again = await player.GetAsync("users/hellMineRefresh");
        Assert.Equal((today.FinishTs, slot, 1), (again.HellMine!.FinishTs, again.HellMine.FieldSlots.Find(cell => cell.SlotId == slot)?.SlotId, again.User!.MineFloor));
        // One point was there at once.
        _clock.Now = right.AddMinutes(17);
        Assert.Equal(2, (await player.LogInAsync()).Stamina);
        // Going to and fro between the days brings no second gift, and a few days later they come as ever.
        for (var turn = 0; turn < 3; turn++)
        {
            Assert.Null((await player.GetAsync("users/vipGift")).Reward);
            _clock.Now = _clock.Now.AddDays(turn % 2 == 0 ? 1 : -1);
        }

        _clock.Now = right.AddDays(3);
        Assert.NotNull((await player.GetAsync("users/vipGift")).Reward);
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
