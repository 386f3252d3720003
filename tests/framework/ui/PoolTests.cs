/*
 * Checks how pooled copies are lent, reused, returned and rescued, through `PoolManager`,
 * `PooledList` and the named pools of `PoolsManager`. Copies are spawned from templates, mostly
 * under the shared `_parent`, whose deactivation or destruction sends the copies registered under
 * it back to their pool. `Slot` is the pooled component and keeps a number, so `Shown` can tell
 * from the child order which slot was filled with what. `_game` supplies the scene, the frames and
 * the log that failures are read from.
 */
using System.Numerics;
using Engine;
using OrrisKit.PoolingSystem;

namespace OrrisKit.Tests.Ui;

public sealed class PoolTests : IDisposable
{
    private static readonly Template SlotTemplate = static () => new SceneObject("slot", new Slot());
    private static readonly Template OtherTemplate = static () => new SceneObject("other", new Slot());

    private readonly TestGame _game = new();
    /// <summary>
    /// Field initializers run in order of declaration, so this has to stay below `_game` for the
    /// game to exist first.
    /// </summary>
    private readonly SceneObject _parent = Scenes.Keep(new SceneObject("parent"));

    [Fact]
    public void ACopyIsUsedAgainAtItsTemplatesSizeAndNeverByTwo()
    {
        var first = SlotTemplate.SpawnFromPool<Slot>(_parent)!;
        first.Box.Scale = new Vector2(3);
        Assert.True(first.SceneObject.IsActive);
        // Registers the copy under the parent, so that switching the parent off returns it as
        // well.
        PoolManager.Instance.SpawnUnderParent(first, _parent);
        // The copy is now returned twice, by hand and through its parent. If it were parked twice,
        // two of the six spawns below would receive the same object.
        first.ReturnToPool();
        _parent.SetActive(false);
        Assert.False(first.SceneObject.IsActiveSelf);
        _parent.SetActive(true);
        var copies = Enumerable.Range(0, 6).Select(_ => SlotTemplate.SpawnFromPool<Slot>(_parent)).ToArray();
        Assert.Equal(6, copies.Distinct().Count());
        Assert.Contains(first, copies);
        // The scale of 3 set before the return must not reach the next user.
        Assert.Equal(Vector2.One, first.Box.Scale);
        // What can't be used is not left lying about.
        Assert.Null(SlotTemplate.SpawnFromPool<Label>(_parent));
        // Only the six copies are children: the spawn that asked for a component the template
        // lacks left nothing behind.
        Assert.Equal(6, _parent.Children.Count);
    }

    [Fact]
    public void CopiesReturnWithTheParentThatTheyWereRegisteredUnder()
    {
        var copy = SlotTemplate.SpawnFromPool<Slot>(_parent)!;
        PoolManager.Instance.SpawnUnderParent(copy, _parent);
        copy.ReturnToPool();
        var other = Scenes.Keep(new SceneObject("other"));
        // Several copies are taken so that the returned one is sure to be among them, now under
        // another parent.
        Assert.Contains(copy, Enumerable.Range(0, 9).Select(_ => SlotTemplate.SpawnFromPool<Slot>(other)!));
        // The copy left this parent when it was returned, so switching the old parent off must no
        // longer touch it.
        _parent.SetActive(false);
        Assert.True(copy.SceneObject.IsActive);
        _parent.SetActive(true);
        PoolManager.Instance.SpawnUnderParent(copy, _parent);
        _parent.Destroy();
        // The rescue is complete after a frame: the copy has survived its parent's end and waits,
        // inactive, in the pool.
        _game.Frame();
        Assert.False(copy.IsDestroyed);
        Assert.False(copy.SceneObject.IsActive);
        var next = SlotTemplate.SpawnFromPool<Slot>()!;
        Assert.False(next.IsDestroyed);
        Assert.True(next.SceneObject.IsActive);
        _game.TakeLog();
        // Returning an object that no pool made is logged as an exception and does not reach the
        // caller.
        _game.Add(new Slot()).ReturnToPool();
        Assert.StartsWith("Exception: This is not pooled object Slot\n", _game.TakeLog());
    }

    [Fact]
    public void PooledObjectsAreWarnedBeforeTheyEndWithTheirParent()
    {
        var slot = new Slot();
        _parent.Add(new PoolObjectsSaver());
        _parent.Add(new SceneObject("row") { new SceneObject("slot", slot) });
        _parent.Destroy();
        // The flag is set only if the slot was still alive when the call came, so a warning after
        // destruction would fail here.
        Assert.True(slot.WasWarned);
    }

    [Fact]
    public void ATemplateThatIsMadeAnewForEachCallHasOnePool()
    {
        var list = new PooledList<Slot, int>();
        for (var i = 0; i < 10; i++)
        {
            var name = "slot " + (i % 2);
            // The lambda captures `name`, so every round passes a new delegate. Pools told apart
            // by delegate instance would pile up 10 * 3 = 30 slots; six are expected, with three
            // shown.
            list.SetupSlots(() => new SceneObject(name, new Slot()), _parent, [1, 2, 3]);
        }

        Assert.Equal((6, 3), (_parent.Children.Count, Shown().Length));
        _game.TakeLog();
        ((Template)(() => new SceneObject("first use", new Slot()))).SpawnFromPool<Slot>();
        var filling = PoolManager.Instance.Initialize(new PoolConfigs { Configs = [new PoolConfig(OtherTemplate, 3, 1)] });
        // Filling is a routine and does nothing until it is started and given time; afterwards
        // three copies are parked.
        Routine.Start(filling);
        _game.Wait(0.2);
        Assert.Equal(3, PoolManager.Instance.GetPool(OtherTemplate).ParkedCount);
    }

    [Fact]
    public void AListShowsItsElementsInTheSameSlotsAgain()
    {
        var list = new PooledList<Slot, int>();
        list.SetupSlots(SlotTemplate, _parent, [1, 2, 3, 4, 5], static (slot, element) => slot.Shown = element);
        var first = list.BehavioursObjectsList.ToArray();
        list.SetupSlots(SlotTemplate, _parent, [7, 8, 9], static (slot, element) => slot.Shown = element);
        // A shorter list keeps the first three slots in their order and gives back the rest.
        Assert.Equal(first[..3], list.BehavioursObjectsList);
        Assert.Equal([7, 8, 9], Shown());
        list.SetupSlots(static element => element % 2 == 0 ? OtherTemplate : SlotTemplate, _parent, [1, 2, 3], static (slot, element) => slot.Shown = element);
        // Shown in child order: the slots for 1 and 3 already existed, while the one for 2 comes
        // from the other template and stands after them.
        Assert.Equal([1, 3, 2], Shown());
        list.SetupSlots(OtherTemplate, _parent, [4], static (slot, element) => slot.Shown = element);
        Assert.Equal([4], Shown());
        list.Clear();
        Assert.Empty(Shown());
        list.SetupSlots(SlotTemplate, _parent, [3, 1, 2], static (slot, element) => slot.Shown = element, sort: true);
        // The elements are sorted, but slots taken back from the pool keep their places among the
        // children, so the two orders differ.
        Assert.Equal([1, 2, 3], list.LogicObjectsList);
        Assert.Equal([3, 2, 1], Shown());
        _game.TakeLog();
        list.SetupSlots(static element => element == 2 ? null : SlotTemplate, _parent, [9, 2, 9], static (slot, element) => slot.Shown = element);
        // The missing template for 2 ends the setup there with one log entry. The first slot,
        // which is the last child, has already gone from 1 to 9; the other two keep their 3 and 2.
        Assert.Equal([3, 2, 9], Shown());
        Assert.Single(_game.Log);
    }

    [Fact]
    public void ANamedPoolLendsExtraObjectsAndEndsThemWhenTheyComeBack()
    {
        var pools = new PoolsManager(_parent);
        Assert.True(pools.InitializePool<Slot>("slots", SlotTemplate, 3));
        var pool = pools.GetPool<Slot>("slots")!;
        var taken = Enumerable.Range(0, 4).Select(_ => pools.GetTemplate<Slot>("slots")!).ToArray();
        // The pool holds three, so the fourth request is met by an extra object that counts as
        // part of the whole.
        Assert.Equal((0, 4), (pool.FreeObjectsCount(), pool.WholeCount()));
        Assert.All(taken, slot => Assert.True(pools.ReturnToPool<Slot>("slots", slot)));
        // Objects come back in the order they were taken. The first three fill the pool, so the
        // fourth finds no room and is destroyed.
        Assert.True(taken[3].IsDestroyed);
        Assert.Equal((3, 3), (pool.FreeObjectsCount(), pool.WholeCount()));
        // This one is already in the pool; accepting it again would lend it to two users.
        Assert.False(pool.Return(taken[0]));
        // Nobody gets what ended with its parent, and nothing is counted off twice.
        Assert.False(pool.Return(taken[3]));
        var lost = pools.GetTemplate<Slot>("slots")!;
        lost.SceneObject.Destroy();
        Assert.False(pool.Return(lost));
        // An object destroyed while on loan is refused, yet the pool must read three and three
        // again and lend only live objects.
        Assert.Equal((3, 3), (pool.FreeObjectsCount(), pool.WholeCount()));
        Assert.All(Enumerable.Range(0, 3).Select(_ => pools.GetTemplate<Slot>("slots")!), static slot => Assert.False(slot.IsDestroyed));
        Assert.Null(pools.GetTemplate<Slot>("unknown"));
        Assert.Contains("POOL MANAGER: Can't get objects pool it's need to be registered first, pool type: Slot", _game.TakeLog());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Reads active slots only, in child order and not in the order of any list.
    /// </summary>
    private int[] Shown() => [.. _parent.GetInChildren<Slot>(includeInactive: false).Select(static slot => slot.Shown)];

    private sealed class Slot : Component, IPoolObject
    {
        /// <summary>
        /// Neither pool callback resets this, so an old number shows that a slot was not set up
        /// again.
        /// </summary>
        public int Shown { get; set; }

        public bool WasWarned { get; private set; }

        public void OnReturnedToPool()
        {
        }

        public void OnTakenFromPool()
        {
        }

        public void OnParentIsAboutToDestroy() => WasWarned = !IsDestroyed;

        public int GetInstanceID() => SceneObject.Id;
    }
}
