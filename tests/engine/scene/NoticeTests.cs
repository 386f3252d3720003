/*
 * Checks who hears a Notice, in which order, and how long a component's listening lasts.
 */
using Engine;

namespace Tarvello.Engine.Tests.Scene;

public class NoticeTests
{
    /// <summary>
    /// Static, so it outlives each test; the constructor clears what earlier listeners may have
    /// left. Adding and removing assign to it, so it can't be readonly.
    /// </summary>
    private static Notice<int> Found = new();

    private readonly List<string> _heard = [];

    public NoticeTests()
    {
        Runtime.Start();
        Notices.Clear();
    }

    [Fact]
    public void OneThatFailsSilencesNobodyAndWhoLeftHearsNoMore()
    {
        Found += _ => _heard.Add("before");
        // Late is taken out during the call, before its turn, and must already stay silent. A
        // named function lets both places mean the same listener.
        Found += _ => Found -= Late;
        Found += _ => throw new InvalidOperationException("broken");
        Found += Late;
        Found += number => _heard.Add($"after {number}");
        Found.AddFirst(_ => _heard.Add("first"));
        Found.Invoke(3);
        Assert.Equal(["first", "before", "after 3"], _heard);

        void Late(int number) => _heard.Add("late");
    }

    [Fact]
    public void ComponentsListenWhileTheyAreOnOrForLife()
    {
        var sceneObject = new SceneObject("ear", new Ear(_heard));
        Scenes.Keep(sceneObject);
        Found.Invoke(1);
        sceneObject.SetActive(false);
        Found.Invoke(2);
        sceneObject.SetActive(true);
        Found.Invoke(3);
        sceneObject.Destroy();
        Found.Invoke(4);
        // Switching on again listens once, not twice, and Destroy silences both without waiting
        // for a frame.
        Assert.Equal(["life 1", "on 1", "life 2", "life 3", "on 3"], _heard);
    }

    private sealed class Ear(List<string> heard) : Component
    {
        protected internal override void OnCreate() => Listen(Found, number => heard.Add($"life {number}"));

        protected internal override void OnEnable() => Listen(Found, number => heard.Add($"on {number}"));
    }
}
