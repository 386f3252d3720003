/*
 * Checks an inventory's amounts, timed items, moves between inventories and limits on slots. Bag
 * builds an inventory from id and amount pairs, and Make is the factory that the inventory calls
 * for its items; it returns null for an id that does not exist. Of the ids used here, only Potion
 * is bound to time, which the tests move through the manual clock. Both inventory events are
 * gathered as text in _changes, so their order can be checked too.
 */
using OrrisKit.DataModels;
using OrrisKit.InventoryModule;

namespace OrrisKit.Tests;

public class InventoryTests : IDisposable
{
    private const int Egg = 1;
    private const int Stone = 2;
    private const int Potion = 3;
    private const int Unknown = 99;

    private readonly TestGame _game = new();
    private readonly List<string> _changes = [];

    public InventoryTests()
    {
        // Lines the server's time up with the test clock before a test begins, as the validity of
        // timed items is measured in seconds.
        Timer.UpdateServerTimestamp(Timer.CleanTimestamp());
        EventManager.OnInventoryStateChanged += name => _changes.Add(name);
        EventManager.OnItemStateChanged += (id, amount) => _changes.Add($"{id}={amount}");
    }

    public void Dispose()
    {
        _game.Dispose();
    }

    [Theory]
    [InlineData(2.5, 2)]
    [InlineData(3.5, 4)]
    [InlineData(0, 0)]
    public void AmountsAreRoundedForReading(double stored, double amount)
    {
        // Halves go to the even neighbour: 2.5 reads as 2, but 3.5 as 4.
        var bag = Bag((Egg, stored));
        Assert.Equal(amount, bag.GetAmount(Egg));
        Assert.Equal(0, bag.GetAmount(Stone));
        Assert.False(bag.IsEnough(Egg, amount + 1));
    }

    [Fact]
    public void WholeItemsComeAndGo()
    {
        var bag = Bag();
        // Adding cuts off the fraction, so 2.7 becomes 2, unlike reading, which rounds.
        Assert.True(bag.AddItem(Egg, 2.7, 0));
        Assert.True(bag.AddItem(Egg, 1, 0));
        bag.Spend(Egg, 3);
        // Each change names the inventory first and then the item with its new total.
        Assert.Equal(["Bag", "1=2", "Bag", "1=3", "Bag", "1=0"], _changes);
        // An item that reaches 0 loses its entry altogether.
        Assert.Empty(bag.Data.ItemIdToAmount!);
        Assert.False(bag.AddItem(Unknown, 1, 0));
        Assert.Equal("Tried to add not existing item", _game.TakeLog());

        bag.AddItem(Egg, 3, 0);
        // Spending does not stop at 0: 3 less 5 leaves -2. Listing the items then drops the entry
        // and logs it, after which the amount is 0.
        bag.Spend(Egg, 5);
        Assert.Equal(-2, bag.GetAmount(Egg));
        Assert.Empty(bag.GetItems(true));
        Assert.Equal("Somehow item in inventory has got no amount", _game.TakeLog());
        Assert.Equal(0, bag.GetAmount(Egg));
    }

    [Fact]
    public void TimeAddsUpUntilItRunsOut()
    {
        var bag = Bag();
        bag.AddItem(Potion, 1, 100);
        _game.Clock.Advance(10);
        bag.AddItem(Potion, 1, 100);
        // The second potion adds its 100 seconds to the 90 that are left.
        Assert.Equal(190, bag.SecondsLeft(Potion));
        _game.Clock.Advance(189);
        bag.Refresh();
        Assert.Equal(2, bag.GetAmount(Potion));
        // After 189 seconds one second remained and both potions were still there; this last one
        // removes them together.
        _game.Clock.Advance(1);
        bag.Refresh();
        Assert.Equal((0, 0), (bag.GetAmount(Potion), bag.SecondsLeft(Potion)));
        // Time that ran out leaves no debt, so the new potion has its full 100 seconds.
        bag.AddItem(Potion, 1, 100);
        Assert.Equal(100, bag.SecondsLeft(Potion));
    }

    [Fact]
    public void ItemsMoveWithTheirTimeOrNotAtAll()
    {
        var bag = Bag();
        bag.AddItem(Potion, 3, 100);
        var chest = new Inventory<Thing>("Chest", new InventoryModel(), Make);
        // The moved potions take the remaining time along, and the one left behind stays in the
        // bag.
        Assert.True(bag.MoveTo(Potion, chest, 2));
        Assert.Equal((1, 2, 100), (bag.GetAmount(Potion), chest.GetAmount(Potion), chest.SecondsLeft(Potion)));
        Assert.False(bag.MoveTo(Potion, chest, 2));

        // An inventory without a factory cannot take the item, and the refused move must leave the
        // bag's amount as it was.
        var closed = new Inventory<Thing>("Closed", new InventoryModel(), null);
        Assert.False(bag.MoveTo(Potion, closed));
        Assert.Equal(1, bag.GetAmount(Potion));
    }

    [Fact]
    public void SlotsForKinds()
    {
        // With no stack size given, each kind fills one slot whatever its amount, so 1000 more
        // eggs fit but a third kind does not.
        var bag = new Inventory<Thing>("Bag", [], Make, () => 2);
        Assert.True(bag.AddItem(Egg, 1, 0));
        Assert.True(bag.AddItem(Stone, 1, 0));
        Assert.False(bag.AddItem(Potion, 1, 0));
        Assert.True(bag.AddItem(Egg, 1000, 0));
    }

    [Fact]
    public void SlotsForStacks()
    {
        // With stacks of 10, 25 eggs fill three slots and 20 stones two, which leaves one of six
        // free.
        var bag = new Inventory<Thing>("Bag", [new ItemAmountModel { Id = Egg, Amount = 25 }, new ItemAmountModel { Id = Stone, Amount = 20 }], Make, () => 6, 10);
        Assert.Equal([10, 10, 5, 10, 10], bag.GetItems(true).Select(item => item.Amount));
        Assert.All(bag.GetItems(true), item => Assert.Equal("Bag", item.InventoryOrigin));
        Assert.Equal(2, bag.GetItems(false).Count);
        // Eggs have room for 5 in the broken stack and 10 in the free slot; potions have just the
        // free slot.
        Assert.Equal((1, 15, 10), (bag.GetNumberOfFreeSlots(), bag.GetMaximumAmountAbleToBeInserted(Egg), bag.GetMaximumAmountAbleToBeInserted(Potion)));
        // Counts additional slots: 5 eggs complete the broken stack, the sixth opens a new one,
        // and the sixteenth a second.
        Assert.Equal([0, 1, 1, 2], new[] { 5, 6, 15, 16 }.Select(amount => bag.GetNumberOfSlotsThatGivenAmountOfItemsWillOccupy(Egg, amount)));
        Assert.False(bag.AddItem(Egg, 16, 0));
        // These 15 eggs use up the last slot, so not even one potion fits afterwards.
        Assert.True(bag.AddItem(Egg, 15, 0));
        Assert.False(bag.AddItem(Potion, 1, 0));
    }

    private static Inventory<Thing> Bag(params (int Id, double Amount)[] items) =>
        new("Bag", [.. items.Select(item => new ItemAmountModel { Id = item.Id, Amount = item.Amount })], Make);

    private static Thing? Make(int id, double amount, double validity) => id == Unknown ? null : new Thing(id, amount, id == Potion, validity);

    private sealed record Thing(int Id, double Amount, bool IsTimeValid, double ValiditySeconds) : IItem
    {
        public string Name => $"Thing {Id}";

        public string? InventoryOrigin { get; set; }

        public bool IgnoreAnalytics { get; set; }
    }
}
