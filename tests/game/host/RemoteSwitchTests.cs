/*
 * Checks which scene objects a FirebaseRemoteConfigSwitcher leaves active for one remote value. A
 * table pairs configurations with the expected outcome, and its objects become children of the
 * screen that carries the switcher. Frames are stepped before and after GameManager.EnableUpdate,
 * because objects may be hidden only once updates are enabled.
 */
using Engine;
using static Tarvello.FirebaseRemoteConfigSwitcher;

namespace Tarvello.Tests;

public sealed class RemoteSwitchTests
{
    [Fact]
    public void OnlyWhatTheRemoteValueNamesIsShown()
    {
        using var game = new ModelGame();
        // The last entry carries the number and text of entries that are shown, yet stays hidden
        // because its type is Undefined. Text has to match exactly, so "1" is shown and "1.0" is
        // not.
        var switches = new (SceneObject? Object, FirebaseValueType Type, long Number, string Text, bool Truth, bool IsShown)[]
        {
            (new SceneObject("1"), FirebaseValueType.Number, 1, "", false, true),
            (new SceneObject("2"), FirebaseValueType.Number, 2, "", false, false),
            (null, FirebaseValueType.Number, 1, "", false, false),
            (new SceneObject("text"), FirebaseValueType.String, 0, "1", false, true),
            (new SceneObject("other text"), FirebaseValueType.String, 0, "1.0", false, false),
            (new SceneObject("undefined"), FirebaseValueType.Undefined, 1, "1", true, false),
        };
        var screen = new SceneObject("Screen", new FirebaseRemoteConfigSwitcher
        {
            _firebaseRemoteConfigTag = FirebaseRemoteDefaultConfig.TOP_BAR_ICON_TEST,
            _configurations = [.. switches.Select(static entry => new Configuration(entry.Object, entry.Type, entry.Number, entry.Text, entry.Truth))],
        });
        foreach (var entry in switches)
            if (entry.Object != null)
                screen.Add(entry.Object);
        Scenes.Keep(screen);

        Runtime.Step(0.2);
        // An entry without an object yields null here, which is not false and so passes.
        Assert.All(switches, static entry => Assert.NotEqual(false, entry.Object?.IsActive));
        GameManager.EnableUpdate();
        for (var i = 0; i < 5; i++)
            Runtime.Step(0.1);

        Assert.All(switches, static entry => Assert.Equal(entry.IsShown, entry.Object?.IsActive ?? false));
    }
}
