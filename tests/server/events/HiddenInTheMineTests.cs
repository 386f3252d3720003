
/*
 * Empties the active slots of the mine twice, once during a run of the dig and once twelve hours
 * after its end, and looks for pickaxes. The server gets a Random whose NextDouble gives 0, so the
 * find doesn't hang on chance.
 */
namespace Tarvello.Server.Tests.Events;

public sealed class HiddenInTheMineTests : EventWorld
{
    private const int Dig = 3;
    private const int Pickaxe = 603;

    private protected override Random Luck { get; } = new Lucky();

    [Fact]
    public async Task WhatAnEventHasLeftInTheMineIsFoundWhileItRuns()
    {
        var player = await JoinAsync("miner");
        var run = BeginRun(Dig);
        Assert.True(await FindAsync() > 0);
        Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)run.EndTs).AddHours(12);
        var before = (await player.LogInAsync()).Inventory.ItemIdToAmount[Pickaxe];
        // FindAsync returns the whole amount owned, not the gain, so an equal number means nothing
        // was found.
        Assert.Equal(before, await FindAsync());

        async Task<double> FindAsync()
        {
            foreach (var slot in (await player.GetAsync("users/hellMineRefresh")).HellMine!.FieldSlots.Where(static slot => slot.IsActive))
                for (var hits = slot.NumberOfActionsLeft; hits > 0; hits--)
                    await player.GetAsync("users/hellMineAction", ("slotId", $"{slot.SlotId}"), ("catalystDropModifier", "0"));
            return (await player.LogInAsync()).Inventory.ItemIdToAmount.GetValueOrDefault(Pickaxe);
        }
    }

    private sealed class Lucky : Random
    {
        public override double NextDouble() => 0;
    }
}
