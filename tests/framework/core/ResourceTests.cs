/*
 * Tests how resources are looked up by name, delivered to an owner, instantiated once per key and
 * cached by id. The constructor registers a source that knows a text, a template with a Slot and a
 * template without one; other names give null. The tests then check both the returned objects and
 * the exact log lines, since failed lookups answer with null and a message instead of an
 * exception.
 */
using Engine;

namespace OrrisKit.Tests;

public class ResourceTests : IDisposable
{
    private readonly TestGame _game = new();

    public ResourceTests() => ResourceLoader.AddSource(static name => name switch
    {
        "text" => "a text",
        "slot" => (Template)(() => new SceneObject("Slot", new Slot())),
        "empty" => (Template)(() => new SceneObject("Empty")),
        _ => null,
    });

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ResourcesAreFoundByNameAndKind()
    {
        Assert.Equal("a text", ResourceLoader.Load<string>("text"));
        Assert.Null(ResourceLoader.Load<string>("nowhere"));
        // The name exists here but holds a string, so the log tells a wrong kind apart from a
        // missing name.
        Assert.Null(ResourceLoader.Load<Slot>("text"));
        Assert.Equal(
            "Couldn't load object with the name : nowhere\nLoaded object with name : text cannot be converted to type:  Slot",
            _game.TakeLog());
    }

    [Fact]
    public void WhoeverIsGoneHearsNothing()
    {
        var (stays, goes) = (_game.Add(new Slot()), _game.Add(new Slot()));
        var loaded = new List<string?>();
        ResourceLoader.Load<string>("text", loaded.Add, stays);
        ResourceLoader.Load<string>("text", loaded.Add, goes);
        ResourceLoader.Load<string>("text", loaded.Add, null);
        // Nothing arrives within the call itself, which leaves time to destroy an owner. Of the
        // three requests one is answered: a destroyed owner and a null owner both count as gone.
        Assert.Empty(loaded);
        goes.SceneObject.Destroy();
        _game.Wait(0.1);
        Assert.Equal(["a text"], loaded);
    }

    [Fact]
    public void OneObjectForEachKey()
    {
        var parent = _game.Add(new Slot()).SceneObject;
        var slots = new Dictionary<int, Slot>();
        var first = ResourceLoader.Instantiate("slot", parent, 1, slots);
        Assert.Same(first, ResourceLoader.Instantiate("slot", parent, 1, slots));
        Assert.NotSame(first, ResourceLoader.Instantiate("slot", parent, 2, slots));
        // A destroyed object no longer satisfies its key, so the next request builds a new one.
        first!.SceneObject.Destroy();
        var second = ResourceLoader.Instantiate("slot", parent, 1, slots);
        Assert.NotSame(first, second);
        // With dontCache the object under the key is destroyed and replaced, even though it was
        // still alive.
        Assert.NotSame(second, ResourceLoader.Instantiate(ResourceLoader.Load<Template>("slot"), parent, 1, slots, dontCache: true));
        Assert.True(second!.IsDestroyed);

        Assert.Null(ResourceLoader.Instantiate("empty", parent, 3, slots));
        Assert.Null(ResourceLoader.Instantiate<Slot, int>("slot", parent, 3, null));
        Assert.Equal("Can't instantiate game object for type Slot\nGiven dictionary is null", _game.TakeLog());
    }

    /// <summary>
    /// With room for two, loading 3 drops 2, because 1 was asked for again in between. The last
    /// request therefore loads 2 once more. Dropping by age of loading would give 1, 2, 3, 1, 2
    /// instead.
    /// </summary>
    [Fact]
    public void ACacheDropsWhatWasNotAskedForTheLongest()
    {
        var loads = new List<int>();
        var cache = new UniversalCache<string>(2, Load, "Icons");
        foreach (var id in new[] { 1, 2, 1, 3, 1, 2 })
            Assert.Equal($"icon {id}", cache.Load(id));
        Assert.Equal([1, 2, 3, 2], loads);
        Assert.Null(cache.Load(0));
        Assert.Null(cache.Load(0));
        Assert.Equal(2, _game.Log.Count(line => line == "Cannot load by id: 0 from cache name: Icons"));

        // Notes the ids that reach the loader, so requests answered from the cache leave no trace
        // in the list.
        string? Load(int id)
        {
            loads.Add(id);
            return id == 0 ? null : $"icon {id}";
        }
    }

    private sealed class Slot : Component;
}
