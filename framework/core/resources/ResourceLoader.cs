using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>
/// Finds by name what ships with the game: pictures, templates, texts. The game says where they come from with
/// <see cref="AddSource"/>; the sources are asked in the order in which they were added.
/// </summary>
public static class ResourceLoader
{
    private static readonly List<Func<string, object?>> Sources = [];

    /// <summary>Adds a source that answers a name with its resource, or with none.</summary>
    public static void AddSource(Func<string, object?> source) => Sources.Add(source);

    public static T? Load<T>(string name) where T : class
    {
        var found = Find(name);
        if (found == null)
        {
            Log.Warning("Couldn't load object with the name : " + name);
            return null;
        }

        if (found.GetType() == typeof(T))
            return (T)found;
        Log.Warning("Loaded object with name : " + name + " cannot be converted to type:  " + typeof(T).Name);
        return null;
    }

    /// <summary>Loads in a later frame. Whoever is gone by then hears nothing.</summary>
    public static void Load<T>(string name, Action<T?> onLoad, Component? requester) where T : class
    {
        if (requester is { IsDestroyed: false })
            RoutineInvoker.Run(LoadInNextFrame(name, onLoad, requester));
    }

    /// <summary>One object for each key: the one already made, or a new copy of the template under the parent.</summary>
    /// <param name="dontCache">Replaces the object already made.</param>
    public static T? Instantiate<T, TKey>(Template? template, SceneObject parent, TKey key, Dictionary<TKey, T>? dictionary, bool dontCache = false)
        where T : Component
        where TKey : notnull
    {
        if (template == null)
        {
            Log.Error($"There is no template to make the {typeof(T).Name} '{key}' from.");
            return null;
        }

        if (dictionary == null)
        {
            Log.Error("Given dictionary is null");
            return null;
        }

        if (dictionary.TryGetValue(key, out var known))
        {
            if (!known.IsDestroyed && !dontCache)
                return known;
            if (!known.IsDestroyed)
                known.SceneObject.Destroy();
            dictionary.Remove(key);
        }

        var copy = template();
        if (copy.Get<T>() is not { } made)
        {
            Log.Error("Can't instantiate game object for type " + typeof(T).Name);
            return null;
        }

        parent.Add(copy);
        return dictionary[key] = made;
    }

    public static T? Instantiate<T, TKey>(string path, SceneObject parent, TKey key, Dictionary<TKey, T>? dictionary)
        where T : Component
        where TKey : notnull
    {
        return Instantiate(Load<Template>(path), parent, key, dictionary);
    }

    private static IEnumerator LoadInNextFrame<T>(string name, Action<T?> onLoad, Component requester) where T : class
    {
        yield return null;
        if (!requester.IsDestroyed)
            onLoad(Load<T>(name));
    }

    private static object? Find(string name)
    {
        foreach (var source in Sources)
        {
            if (source(name) is { } found)
                return found;
        }

        return null;
    }
}
