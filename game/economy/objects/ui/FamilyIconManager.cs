/*
 * Looks up icon names by family through one manager kept in a static field. A second manager
 * destroys its own scene object in OnCreate, while a destroyed one counts as absent, so that a new
 * one can take its place.
 */
namespace Tarvello;

/// <summary>Hands out the pictures by which players know the six families.</summary>
public sealed class FamilyIconManager : Component
{
    private static FamilyIconManager? _instance;

    /// <summary>In the order of <see cref="Family"/>.</summary>
    internal List<string> _familiesIcon = ["archeans", "bacteria", "animals", "plants", "fungi", "protists"];

    public static FamilyIconManager? Instance => _instance is { IsDestroyed: false } manager ? manager : null;

    public static SceneObject Create() => new("Family Icons", new FamilyIconManager());

    public static string? GetIcon(Family family)
    {
        // Family values count from 1: 1 gives "archeans", 6 gives "protists". Anything outside, or
        // no living manager, is logged and gives null.
        if (Instance is { } manager && (int)family - 1 is var index && index >= 0 && index < manager._familiesIcon.Count)
            return manager._familiesIcon[index];
        Log.Error("Wrong family icon index");
        return null;
    }

    protected override void OnCreate()
    {
        if (Instance != null)
            SceneObject.Destroy();
        else
            _instance = this;
    }
}
