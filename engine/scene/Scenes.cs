using System.Numerics;

namespace Engine;

/// <summary>A load or unload under way. It can be waited for in a routine, but not taken back.</summary>
public sealed class SceneOperation
{
    public bool IsDone { get; internal set; }

    public float Progress => IsDone ? 1 : 0;

    /// <summary>The top object of the loaded scene.</summary>
    public SceneObject? Root { get; internal set; }
}

/// <summary>The running tree: scenes loaded side by side under one root, and objects that outlive them.</summary>
public static class Scenes
{
    private static readonly Dictionary<string, Template> Templates = [];
    private static readonly Dictionary<string, SceneObject> Loaded = [];

    /// <summary>Everything that lives hangs below this object.</summary>
    public static SceneObject Root { get; private set; } = NewRoot();

    public static IReadOnlyCollection<string> LoadedNames => Loaded.Keys;

    public static void Register(string name, Template template) => Templates[name] = template;

    public static bool IsLoaded(string name) => Get(name) != null;

    public static SceneObject? Get(string name) => Loaded.TryGetValue(name, out var scene) && !scene.IsDestroyed ? scene : null;

    /// <summary>Attaches an object that belongs to no scene and so outlives them all.</summary>
    public static T Keep<T>(T sceneObject) where T : SceneObject
    {
        Root.Add(sceneObject);
        return sceneObject;
    }

    /// <summary>Loads a registered scene beside the others; it is there in the next frame.</summary>
    /// <param name="place">Where it is to stand, such as a part of a popup; it ends with that place.</param>
    public static SceneOperation Load(string name, SceneObject? place = null)
    {
        if (!Templates.TryGetValue(name, out var template))
            throw new ArgumentException($"There is no scene named '{name}'. Known: {string.Join(", ", Templates.Keys)}.");
        var operation = new SceneOperation();
        MainThread.Post(() =>
        {
            try
            {
                if (Loaded.Remove(name, out var old))
                    old.Destroy();
                if (place is { IsDestroyed: true })
                    return;
                operation.Root = Loaded[name] = template();
                (place ?? Root).Add(operation.Root);
            }
            finally
            {
                operation.IsDone = true;
            }
        });
        return operation;
    }

    /// <summary>Removes a scene with all its objects; nothing happens when it is not loaded.</summary>
    public static SceneOperation Unload(string name)
    {
        var operation = new SceneOperation();
        MainThread.Post(() =>
        {
            if (Loaded.Remove(name, out var scene))
                scene.Destroy();
            operation.IsDone = true;
        });
        return operation;
    }

    internal static void Reset()
    {
        foreach (var child in Root.Children.ToArray())
        {
            child.Destroy();
            child.Leave();
        }

        Loaded.Clear();
        Templates.Clear();
        Root = NewRoot();
    }

    private static SceneObject NewRoot()
    {
        var root = new SceneObject("Root") { IsRoot = true };
        root.Box.Pivot = Vector2.Zero;
        root.Box.Size = Screen.Size;
        root.Awaken();
        return root;
    }
}
